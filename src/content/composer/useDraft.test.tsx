/*
 * Checks that half-written text survives whatever closes its form: a new menu, a logout, a step
 * back, a failed load or the end of the app. The tests run the whole app against a simulated site,
 * whose requests can be held or made to fail, and they find the text again by opening the same
 * form as a member would. One more test follows a refused report to its alert. Each test opens the
 * app first and moves on only when the expected screen has appeared.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { useReport } from '@/activity/reporting';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { go, press } from '@/app/testing/person';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { menuSettingsLoadingSuccess } from '@/navigation/menuSettings';
import { playPhone, waitForAlert } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { AppStorage } from '@/store/persistence/storage';
import { restoreDrafts } from './drafts';

const app = setUpApp();
const open = setUpOpening(app);

/**
 * A small screen whose one text opens the report sheet for item 3. The tests put it in the place
 * of `SettingsAboutScreen`, so they need no real topic.
 */
const Topic = () => {
  const report = useReport('forum');
  return <Text onPress={() => report(3, {})}>Flag</Text>;
};
const openReport = async () => {
  await go('SettingsAboutScreen');
  await fireEvent.press(await screen.findByText('Flag'));
};

/**
 * Logs out and in again. It waits for the login field and then for the menu, since a form opened
 * earlier could be swept away with the old screens.
 */
const logInAgain = async () => {
  await act(async () => void app.store.dispatch(makeAction(ActionTypes.LOGOUT)));
  await screen.findByPlaceholderText('Username or email');
  await app.logIn();
  await waitFor(() => screen.getAllByLabelText('Forums'));
};

/**
 * The order matters: the test of failed loads takes the first two entries by index.
 */
const forms: [what: string, openForm: () => Promise<unknown>, find: () => Promise<{ props: any }>][] = [
  [
    'a group’s description',
    () => go('GroupManageDetails', { groupId: 13 }),
    () => screen.findByLabelText('Group Description'),
  ],
  ['a long text of a profile', () => go('EditXprofile'), () => screen.findByPlaceholderText('Write here...')],
  ['the note of a report', openReport, () => screen.findByPlaceholderText('Write your report content')],
];
test.each(forms)('%s outlasts a new menu, the end of the session and a step back', async (_what, openForm, find) => {
  getExternalCodeSetup().navigationApi.replaceScreenComponent('SettingsAboutScreen', Topic);
  await open();
  await openForm();
  // The note is written under this choice. Later visits don't press it again and still expect the
  // field.
  if (openForm === openReport) await fireEvent.press(await screen.findByText('Other'));
  await fireEvent.changeText((await find()) as any, 'Half written');

  // The site's new menu takes all screens away. The sheet of a report lies over them.
  const { menu } = app.store.getState().menuSettings;
  await act(async () => void app.store.dispatch(menuSettingsLoadingSuccess({ ...menu, more: [] })));
  // The sheet stays open through the new menu, so it isn't opened a second time here.
  if (openForm !== openReport) {
    await waitFor(() => screen.getAllByLabelText('Forums'));
    await openForm();
  }
  expect((await find()).props.value).toContain('Half written');

  await logInAgain();
  await openForm();
  expect((await find()).props.value).toContain('Half written');

  // The report has no screen of its own to step back from, so its case ends here.
  if (openForm === openReport) return;
  await act(async () => getNavigationService().getNavigator()?.goBack());
  await openForm();
  expect((await find()).props.value).toContain('Half written');
});

// A form that hasn't loaded gives back the draft it was opened with, so closing it then must not
// wipe the text. The site fails once, and the second visit loads.
test.each([
  [...forms[0]!, 'GET tessarine/v1/groups/:id/settings'],
  [...forms[1]!, 'GET tessarine/v1/xprofile/groups'],
] as const)('%s outlasts a visit to its form while that does not load', async (_what, openForm, find, route) => {
  await open();
  await openForm();
  await fireEvent.changeText((await find()) as any, 'Half written');
  await logInAgain();
  app.site.fail(route, { status: 500 }, 1);
  await openForm();
  await screen.findByText('Sorry, something went wrong.');
  await act(async () => getNavigationService().getNavigator()?.goBack());
  await openForm();
  expect((await find()).props.value).toContain('Half written');
});

test('a refusal is told over the screen that covers a sheet', async () => {
  const REPORT = 'POST tessarine/v1/moderation/report';
  getExternalCodeSetup().navigationApi.replaceScreenComponent('SettingsAboutScreen', Topic);
  await open();
  await openReport();
  await fireEvent.press(await screen.findByText('Other'));
  await fireEvent.changeText(await screen.findByPlaceholderText('Write your report content'), 'Sells weeds');
  app.site.fail(REPORT, { status: 403, message: 'The shed is locked.' }, 1);
  // Holding the request leaves time to open another screen over the sheet before the refusal comes
  // in.
  const held = app.site.hold(REPORT, 1);
  await press('Submit');
  await held.arrived;
  await go('SendFeedbackScreen');
  await act(held.release);
  expect((await waitForAlert()).title).toBe('The shed is locked.');
  // The refusal is an alert of the phone and not text within the app, so no screen shows it.
  expect(screen.queryByText('The shed is locked.')).toBeNull();
});

// In the first case closing the form stores the draft while its request is pending; in the second,
// leaving the foreground does.
test.each([
  ['left while it is being sent', true],
  ['still open among the open apps', false],
])('a comment is there again if the app ends before the site has it: %s', async (_how, isSent) => {
  const editor = () => screen.findByPlaceholderText('Write a comment...');
  const leave = async () => {
    await act(async () => getNavigationService().getNavigator()?.goBack());
    await waitFor(() => expect(screen.queryByPlaceholderText('Write a comment...')).toBeNull());
  };
  await open();
  await go('ActivitySingleScreen', { id: 2001 });
  await fireEvent.changeText(await editor(), 'Half written');
  const held = app.site.hold('POST tessarine/v1/activity/:id/comment', 1);
  if (isSent) {
    await press('Send');
    await held.arrived;
    await leave();
  } else await act(async () => playPhone.setAppState('inactive'));
  // Taken at the moment when the app would end. Coming back to the front removes the stored draft
  // again, because the open form holds the text itself.
  const stored = await AppStorage.getItem('drafts');
  await act(async () => playPhone.setAppState('active'));
  if (!isSent) await leave();

  // Puts that snapshot back and reads it as a fresh start would, so the text found below comes
  // from storage and not from the form that was left.
  await AppStorage.setItem('drafts', stored!);
  await restoreDrafts();
  await go('ActivitySingleScreen', { id: 2001 });
  expect((await editor()).props.value).toContain('Half written');
  // Lets the held request finish, so that it isn't left pending after the test.
  await act(held.release);
});
