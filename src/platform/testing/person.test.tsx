import { fireEvent, render, screen } from '@testing-library/react-native';
import { onBackPress } from '@/platform/backButton';
import { authenticate, isBiometricEnrolled } from '@/platform/biometrics';
import { getInitialUrl, onUrl, openUrl } from '@/platform/links';
import { onNotificationPress, showNotification } from '@/platform/localNotifications';
import { pickMedia } from '@/platform/mediaPicker';
import { Pager } from '@/platform/pager';
import { requestPermission } from '@/platform/permissions';
import { purchaseClient } from '@/platform/purchases';
import { onPushMessage, onPushOpened } from '@/platform/push';
import { QrScanner } from '@/platform/qrScanner';
import { signInWith } from '@/platform/socialLogin';
import { playPhone, pressAlert, shownAlert, waitForAlert } from '@/platform/testing';
import { WebView } from '@/platform/webView';

afterEach(playPhone.reset);

it('lets a person accept, refuse or lack biometrics', async () => {
  const accepted = authenticate('Unlock', 'Passcode');
  await waitForAlert();
  pressAlert('Accept');
  expect(await accepted).toEqual({ success: true });

  playPhone.setTraits({ biometrics: 'unused' });
  expect(await isBiometricEnrolled()).toBe(false);
  playPhone.setTraits({ biometrics: 'passcode_not_set' });
  expect(await authenticate('Unlock', 'Passcode')).toEqual({ success: false, error: 'passcode_not_set' });
});

it('remembers a refused permission', async () => {
  expect(await requestPermission('camera')).toBe('granted');
  // Without this trait the permission was granted with no dialog to press; from here on a request
  // asks first.
  playPhone.setTraits({ permissions: 'ask' });
  const answer = requestPermission('camera');
  await waitForAlert();
  pressAlert("Don't allow");
  // The array is filled from left to right, so the second request starts after the refusal is
  // known. It answers without a press, and no alert is left open afterwards.
  expect([await answer, await requestPermission('camera')]).toEqual(['blocked', 'blocked']);
  expect(shownAlert()).toBeUndefined();
});

it('delivers a purchase again until it is finished', async () => {
  const delivered: string[] = [];
  purchaseClient.onPurchase(({ productId }) => delivered.push(productId));
  const request = purchaseClient.requestPurchase('course', 'product');
  pressAlert('Buy');
  await request;
  // The purchase is not finished yet, so connecting delivers it a second time. After
  // `finishTransaction` the next connection adds nothing, which makes two deliveries and not
  // three.
  await purchaseClient.connect();
  const [owned] = await purchaseClient.getAvailablePurchases();
  await purchaseClient.finishTransaction(owned!);
  await purchaseClient.connect();
  expect(delivered).toEqual(['course', 'course']);
});

it('tells apart a closed sign-in and a refused one', async () => {
  // Both calls resolve and tell the outcome by `status`; neither rejects. The first dialog is
  // answered before the second call opens its own.
  const closed = signInWith('google', {});
  pressAlert('Cancel');
  const refused = signInWith('google', {});
  pressAlert('Refuse');
  expect([(await closed).status, (await refused).status]).toEqual(['cancelled', 'failed']);
});

it('brings push messages into the app, or to the top of the screen', async () => {
  const inFront = jest.fn();
  const opened = jest.fn();
  onPushMessage(inFront);
  onPushOpened(opened);
  const message = { notification: { title: 'Ada', body: 'Hello' }, data: { link: '/' } };
  await playPhone.push(message);
  expect(inFront).toHaveBeenCalledWith(message);

  playPhone.setAppState('background');
  // In the background the same message becomes a notification and passes `inFront` by, whose count
  // stays at 1. Pressing it hands over the whole message, with the `data` that the notification
  // list doesn't show.
  await playPhone.push(message);
  expect(playPhone.notifications()).toEqual([{ title: 'Ada', message: 'Hello' }]);
  playPhone.pressNotification('Hello');
  expect(opened).toHaveBeenCalledWith(message);
  expect(inFront).toHaveBeenCalledTimes(1);
});

it('gives back what a local notification carries', async () => {
  const onPress = jest.fn();
  onNotificationPress(onPress);
  await showNotification({ message: 'Hello', data: { id: 1 }, badge: 4 });
  playPhone.pressNotification('Hello');
  expect(onPress).toHaveBeenCalledWith(expect.objectContaining({ data: { id: 1 } }));
  expect(playPhone.badgeNumber()).toBe(4);
});

it('opens links both ways', async () => {
  const onLink = jest.fn();
  onUrl(onLink);
  playPhone.openLink('https://site.example/a');
  expect(onLink).toHaveBeenCalledWith('https://site.example/a');
  await openUrl('mailto:ada@example.com');
  // A refused address rejects and isn't recorded, so `openedUrls` holds the mail address alone.
  await expect(openUrl('javascript:alert(1)')).rejects.toThrow('Could not open');
  expect(playPhone.openedUrls).toEqual(['mailto:ada@example.com']);
  // The link that the app was started with comes from a trait, while `openLink` tells the
  // listeners of a running app.
  playPhone.setTraits({ link: 'https://site.example/start' });
  expect(await getInitialUrl()).toBe('https://site.example/start');
});

it('picks once what the test laid out', async () => {
  const photo = { path: 'file:///a.jpg', mime: 'image/jpeg', size: 1, width: 2, height: 2 };
  playPhone.willPick([photo]);
  expect(await pickMedia({ maxFiles: 3 })).toEqual([photo]);
  expect(playPhone.asked.picks).toEqual([{ maxFiles: 3 }]);
  // The first pick used up what was laid out and put the closed picker back in its place, so a
  // second one without preparation rejects.
  await expect(pickMedia()).rejects.toMatchObject({ code: 'E_PICKER_CANCELLED' });
});

it('draws web pages, pagers and the scanner in component tests', async () => {
  const onMessage = jest.fn();
  await render(
    <Pager>
      <WebView source={{ html: 'a' }} onMessage={onMessage} />
      <QrScanner onRead={() => {}} />
    </Pager>,
  );
  await fireEvent(screen.getByTestId('web-view'), 'message', { nativeEvent: { data: 'hi' } });
  expect(onMessage).toHaveBeenCalled();
});

it('asks the newest back handler first', () => {
  const calls: string[] = [];
  // `push` returns the new length, which decides whether a handler takes the press. The sheet is
  // asked first and gives 1 < 0, so the press goes on; the screen then gives 2 > 0 and takes it.
  const end = [onBackPress(() => calls.push('screen') > 0), onBackPress(() => calls.push('sheet') < 0)];
  expect(playPhone.pressBack()).toBe(true);
  expect(calls).toEqual(['sheet', 'screen']);
  end.forEach((stop) => stop());
  expect(playPhone.pressBack()).toBe(false);
});
