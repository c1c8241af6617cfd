/*
 * Checks the profile fields from the opened screen down to the link that reaches the phone. Most
 * tests open a screen on a simulated site, wait for its text, and then press links or dispatch
 * requests for members. Site answers are made to fail or wait where a test is about loading, and
 * the link functions are replaced where it is about a cancelled call. The first two tests call the
 * social link functions directly, without a screen.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { aMomentLater } from '@/app/testing/person';
import { getExternalCodeSetup } from '@/hooks';
import * as links from '@/platform/links';
import { playPhone, shownAlert, waitForAlert } from '@/platform/testing';
import { setUpScreens } from '../../testing';
import { getAnyUserRequested } from '../../users/actions';
import { xProfileActions } from '../actions';
import { getXProfileInfo } from '../selectors';
import { createSocialAppLink, handleSocialLinkPress } from './socialLinks';

const { app, open } = setUpScreens();
/**
 * The request whose answer is made to fail or held back in the loading tests below.
 */
const GROUPS = 'GET tessarine/v1/xprofile/groups';

// Each row gives the platform, the member's address and the link expected first. The last three
// rows come back unchanged: one path names a page, one ends in a slash, and one platform has no
// builder.
test.each([
  ['twitter', 'https://twitter.example/mara?lang=sv', 'twitter://user?screen_name=mara'],
  ['instagram', 'mara', 'instagram://user?username=mara'],
  ['facebook', 'https://facebook.example/mara', 'fb://facewebmodal/f?href=https://www.facebook.com/mara'],
  ['facebook', 'https://facebook.example/profile.php?id=7', 'https://facebook.example/profile.php?id=7'],
  ['telegram', 'https://telegram.example/mara/', 'https://telegram.example/mara/'],
  ['other', 'https://other.example/mara', 'https://other.example/mara'],
])('%s: %s is first tried as %s', (platform, address, link) => {
  expect(createSocialAppLink(platform, address)).toBe(link);
});

// Neither the app link built from "mara" nor the address, which has no scheme, can be opened, so
// the last branch of handleSocialLinkPress is reached.
test('an address that nothing opens ends in an alert', async () => {
  await handleSocialLinkPress('twitter', 'twitter.example/mara');
  expect(await waitForAlert()).toMatchObject({ title: 'Invalid link' });
});

test('the own tab shows every kind of field, with links that open', async () => {
  await open('ProfileXprofile', { isOwnAccount: true });
  for (const text of ['Vegetables, Herbs', 'March 14, 2024', 'Female', 'Spade, Ladder', 'School garden', 'Edit']) {
    await screen.findByText(text);
  }
  expect(screen.getAllByText('What I learned there')).toHaveLength(2);
  expect(screen.queryByText('Social Networks')).toBeNull();

  for (const name of ['mara@garden.example', '+46 70 555 01 23', 'Instagram']) {
    await fireEvent.press(screen.getByRole('link', { name }));
  }
  // The links open after asynchronous checks, hence the wait. The list is compared in the order of
  // the presses. Instagram ends at its web address, since the phone here doesn't open the app
  // link.
  await waitFor(() =>
    expect(playPhone.openedUrls).toEqual([
      'mailto:mara@garden.example',
      'tel:+46 70 555 01 23',
      'https://instagram.example/mara',
    ]),
  );
});

test('who cancels a call hears of no invalid link, which one is only where nothing can call', async () => {
  // Being able to open the link while opening it fails is how a cancelled call looks to the
  // component.
  const canOpen = jest.spyOn(links, 'canOpenUrl').mockResolvedValue(true);
  jest.spyOn(links, 'openUrl').mockRejectedValue(new Error('Unable to open URL'));
  await open('ProfileXprofile', { isOwnAccount: true });
  const call = async () => fireEvent.press(await screen.findByRole('link', { name: '+46 70 555 01 23' }));
  await call();
  // Waits until the failed opening has led to the question whether the link can be opened at all.
  // The empty act below lets the remaining promises settle, so that an alert would have shown by
  // the time its absence is checked.
  await waitFor(() => expect(canOpen).toHaveBeenCalledWith('tel:+46 70 555 01 23'));
  await act(async () => {});
  expect(shownAlert()).toBeUndefined();

  aMomentLater();
  // Only this answer changes for the second press. Opening still fails, but now nothing can handle
  // the link, and the alert is due.
  canOpen.mockResolvedValue(false);
  await call();
  expect(await waitForAlert()).toMatchObject({ title: 'Invalid link' });
  // Puts the real link functions back for the tests that follow.
  jest.restoreAllMocks();
});

test('fields that fail to load say so, and can be tried again', async () => {
  // Only one request fails, so the later ones, for member 2 and from Retry, get a proper answer.
  app.site.fail(GROUPS, { status: 500 }, 1);
  await open('ProfileXprofile', { user: { id: 3 } });
  await screen.findByText('Retry');
  // Those of a member who is looked at meanwhile don't make this one's look empty.
  await act(async () => app.store.dispatch(xProfileActions.loadRequest(2)));
  await waitFor(() => expect(getXProfileInfo(app.store.getState(), 2)).toBeDefined());
  await fireEvent.press(screen.getByText('Retry'));
  await screen.findByText('amina@garden.example');
  // Retry goes away because hasFailed is false once there is info for the member.
  expect(screen.queryByText('Retry')).toBeNull();
});

test('a stranger’s tab has no Edit and nothing private, and custom code may draw its values', async () => {
  // The custom component draws number fields itself, so a raw 30 becomes "30 m²", and hands the
  // other types back to the default that it gets as a prop.
  getExternalCodeSetup().profileScreenHooksApi.setProfileItemValue(({ ProfileItemValue, ...props }) =>
    props.type === 'number' ? <Text>{`${props.data.value.raw} m²`}</Text> : <ProfileItemValue {...props} />,
  );
  await open('ProfileXprofile', { user: { id: 3 } });
  await screen.findByText('30 m²');
  await screen.findByText('amina@garden.example');
  // Absence is checked after the awaited texts have appeared; before the fields load it would hold
  // for any text.
  for (const text of ['Edit', 'Phone', 'Plots I have looked after']) expect(screen.queryByText(text)).toBeNull();
});

test('the badges of the card lead to what that member has earned', async () => {
  await open('ProfileXprofile', { user: { id: 3 } });
  await act(async () => app.store.dispatch(getAnyUserRequested(3)));
  await fireEvent.press(await screen.findByText('Good neighbour'));
  await screen.findByText('Ten answers that helped somebody.');
  // The member is asked for as the number 3, and the query carries it as the text '3'.
  expect(app.site.sent('GET tessarine-app/gamipress/v1/achievements')[0]?.query.user_id).toBe('3');
});

test('custom code opens the fields alone, below a part of its own', async () => {
  // ViewXprofile doesn't load anything by itself, so the test dispatches the request. The screen
  // has the id as text and the request as a number, and both must lead to the same stored fields.
  await open('ViewXprofile', { userId: '3', Before: () => <Text>Our guest</Text> });
  await act(async () => app.store.dispatch(xProfileActions.loadRequest(3)));
  for (const text of ['Our guest', 'amina@garden.example']) expect(await screen.findByText(text)).toBeTruthy();
});

test('a request for another member’s fields leaves the pending one alone', async () => {
  const held = app.site.hold(GROUPS, 1);
  await open('ProfileXprofile', { user: { id: 3 } });
  // The request for member 3 must have reached the site before the one for member 2 is sent.
  // Otherwise the wrong one could be held, and the two would not overlap.
  await held.arrived;
  await act(async () => app.store.dispatch(xProfileActions.loadRequest('2')));
  await waitFor(() => expect(getXProfileInfo(app.store.getState(), 2)).toBeDefined());
  // Member 3's answer is let through last. If the second request had cancelled the first, the
  // awaited address would never appear.
  await act(held.release);
  await screen.findByText('amina@garden.example');
});
