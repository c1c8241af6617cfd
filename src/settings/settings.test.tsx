/*
 * Runs the settings screens inside the whole app against a simulated site, and checks both what
 * the member sees and what the site received or stored. Most tests start with `open`, which
 * launches the app, logs in and navigates; its `close` is kept in a variable that `afterEach`
 * shares. `app.site.fail` puts a given answer in place of a route's own until the function it
 * returns is called, and `hold` keeps an answer back until `release`. With these two a test
 * decides in which order requests, answers and presses happen.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { viewAsSwitchSuccess } from '@/auth/viewAs/actions';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService, type PlainRouteName } from '@/navigation';
import { playPhone, pressAlert, waitForAlert } from '@/platform/testing';
import { deletionActions } from './account/actions';

const app = setUpApp();
/**
 * Its message is what the tests look for later, in an alert or in the store, to see that the
 * site's own words get through.
 */
const refused = { status: 500, code: 'broken', message: 'Not today' };
/**
 * Alone it lists the forms that are offered; with a name from `AccountSettingsTabs` behind it,
 * such as `/general`, it is one form.
 */
const FORMS = 'tessarine-app/v1/account-settings';

let close: (() => Promise<void>) | undefined;
// Forgetting the function matters for tests that don't call `open`: without the reset, an app that
// is already closed would be closed again after them.
afterEach(async () => {
  await close?.();
  close = undefined;
});

const go = (route: PlainRouteName) => act(async () => getNavigationService().navigate(route));
/**
 * The store of the opened app is put into `app`, where the assertions read it. Navigation waits
 * for the start screen of the logged-in member, which the label "Forums" announces.
 */
const open = async (route: PlainRouteName) => {
  ({ store: app.store, close } = await openApp(app.site));
  await app.logIn();
  await waitFor(() => screen.getAllByLabelText('Forums'));
  await go(route);
};
/**
 * Waits until the text is there and takes the last match, as the same text can occur more than
 * once, for instance on a row and on a button.
 */
const press = async (text: string) => fireEvent.press((await screen.findAllByText(text)).at(-1)!);
/**
 * Replaces the whole text of the field, so typing '' empties it. With several fields of one label
 * the last is meant.
 */
const type = async (label: string, text: string) =>
  fireEvent.changeText((await screen.findAllByLabelText(label)).at(-1)!, text);

test('the rows follow the site and custom code, and logging out stays in reach when the site fails', async () => {
  const { settingsScreenApi } = getExternalCodeSetup();
  settingsScreenApi.setAfterListComponent(() => <Text>Our shop</Text>);
  settingsScreenApi.setSettingsListFilter((entries) => entries.filter(({ title }) => title !== 'About'));
  app.site.db.settings.bugs_email.enabled = false;
  const mend = app.site.fail(`GET ${FORMS}`, refused);
  await open('SettingsScreen');
  // The list of forms has failed, yet the rows that don't depend on it are there, including the
  // one from custom code.
  await screen.findByText('Retry');
  for (const text of ['Our shop', 'Send Feedback', 'Logout']) screen.getByText(text);

  mend();
  // Given only a `body`, `fail` makes the request succeed with that content. The failure is lifted
  // first, and `Retry` then fetches this list.
  app.site.fail(`GET ${FORMS}`, { body: [{ slug: 'export', name: 'Export' }] });
  await press('Retry');
  await screen.findByText('Export Data');
  // Each is absent for its own reason: "About" through the custom filter, "Report a Bug" through
  // the `bugs_email` switch, and the last two because the answer names only `export`.
  for (const text of ['About', 'Report a Bug', 'Login Information', 'Delete Account']) {
    expect(screen.queryByText(text)).toBeNull();
  }

  app.site.fail('POST tessarine-app/auth/v2/jwt/logout', refused);
  await press('Logout');
  expect((await waitForAlert()).message).toBe('Not today');
  pressAlert('OK');
});

test('the account rows keep their places from the start, and those that the site offers are known without network', async () => {
  app.site.fail(`GET ${FORMS}`, { body: [{ slug: 'export', name: 'Export' }] });
  const held = app.site.hold(`GET ${FORMS}`);
  await open('SettingsScreen');
  // The request is now under way but unanswered, so the next line sees the rows as they are before
  // the site has said anything. Only the answer takes "Login Information" away.
  await held.arrived;
  for (const text of ['Login Information', 'Export Data']) screen.getByText(text);
  await held.release();
  await waitFor(() => expect(screen.queryByText('Login Information')).toBeNull());

  // The second launch is offline and without `logIn`, so the login and the list of forms must come
  // from what the first launch left on the phone. `app.store` isn't reassigned here and still
  // belongs to the closed app.
  await close?.();
  playPhone.setOffline();
  ({ close } = await openApp(app.site));
  await go('SettingsScreen');
  await screen.findByText('Export Data');
  expect(screen.queryByText('Login Information')).toBeNull();
});

test('login information is checked, kept when refused, and its passwords are stored nowhere', async () => {
  const { password } = app.site.logins.member;
  await open('LoginInfoScreen');
  await type('Account Email', 'no address');
  await type('New Password', 'runner-beans');
  await press('Save Changes');
  // One press reports all three mistakes together: the malformed address, the empty current
  // password and the repetition that is still empty. Nothing is sent until they are corrected.
  for (const text of [/valid email/, /your current password/, /do not match/]) screen.getByText(text);
  expect(app.site.sent(`POST ${FORMS}/general`)).toEqual([]);

  // The space at the end is deliberate: the site's record must hold the address without it.
  await type('Account Email', 'new@example.com ');
  await type('Repeat New Password', 'runner-beans');
  await type('Current Password', 'wrong');
  await press('Save Changes');
  await screen.findByText('Your current password is invalid.');
  expect(screen.queryByText('Successfully updated')).toBeNull();

  await type('Current Password', password);
  await press('Save Changes');
  await screen.findByText('Successfully updated');
  expect(app.site.db.members[0]).toMatchObject({ email: 'new@example.com', password: 'runner-beans' });
  // After a successful save the password may remain neither in a field nor anywhere in the
  // serialized state.
  expect(screen.queryByDisplayValue('runner-beans')).toBeNull();
  expect(JSON.stringify(app.store.getState())).not.toContain('runner-beans');

  // Feedback carries the member's address, so this shows that the app has taken over the new one
  // without another login.
  await go('SendFeedbackScreen');
  await type('Your Feedback', 'Answer me');
  await press('Send');
  await waitFor(() => expect(app.site.db.feedback).toMatchObject([{ email: 'new@example.com' }]));
});

test('an address that waits for its confirmation is told in the site’s own words', async () => {
  const { email, password } = app.site.db.members[0]!;
  await open('LoginInfoScreen');
  await type('Account Email', 'new@example.com');
  await type('Current Password', password);
  // The answer still has the old address as the field's value, because the new one isn't in force
  // yet. The notice is shown without its markup and replaces the usual success text.
  const data = [{ name: 'account_email', type: 'email', label: 'Account Email', value: email }];
  app.site.fail(`POST ${FORMS}/general`, { body: { notices: '<p>Please confirm new@example.com</p>', data } });
  await press('Save Changes');
  await screen.findByText('Please confirm new@example.com');
  expect(screen.queryByText('Successfully updated')).toBeNull();
});

test('a choice follows the site where it was changed elsewhere meanwhile', async () => {
  await open('PrivacySettingsScreen');
  await screen.findByLabelText('Location, Public');
  // Written straight into the site's record of member 1, as if changed on another device. The app
  // learns of it only when it becomes active again, and shows `friends` as "My Connections".
  app.site.db.accountChoices[1] = { field_4: 'friends' };
  playPhone.setAppState('background');
  await act(async () => playPhone.setAppState('active'));
  expect(await screen.findByLabelText('Location, My Connections')).toBeTruthy();
});

test('whoever is viewed as doesn’t get the login information of the administrator', async () => {
  const { email } = app.site.db.members[0]!;
  await open('LoginInfoScreen');
  await screen.findByDisplayValue(email);
  // Leaves the screen first, so that the later visit has to build it anew.
  await act(async () => getNavigationService().dispatch({ type: 'GO_BACK' }));
  // With the forms refused from here on, an address that appears later could only be a remembered
  // one. "Retry" is then the right thing to see.
  app.site.fail(`GET ${FORMS}/:tab`, refused);
  // The launch has already recorded an `APP_INITIALISATION_FINISHED`; only one after this mark
  // belongs to the switch.
  const before = app.types.length;
  await act(async () => app.store.dispatch(viewAsSwitchSuccess({ id: 3, name: 'Amina' })));
  await waitFor(() => expect(app.types.slice(before)).toContain('APP_INITIALISATION_FINISHED'));
  await go('LoginInfoScreen');
  await screen.findByText('Retry');
  expect(screen.queryByDisplayValue(email)).toBeNull();
});

test('a form whose saving is never answered can be saved again on the next visit', async () => {
  // The 1 limits the hold to the first request, so the second save is answered while the first
  // still hangs.
  const held = app.site.hold(`POST ${FORMS}/invites`, 1);
  const tickAndSave = async () => {
    await press('Only my connections may invite me to groups');
    await press('Save Changes');
  };
  await open('GroupInviteSettingsScreen');
  await tickAndSave();
  await held.arrived;
  await fireEvent.press(screen.getByLabelText('Back'));
  await waitFor(() => expect(screen.queryByText('Save Changes')).toBeNull());

  await go('GroupInviteSettingsScreen');
  // The form must start unticked again. Had the first tick been kept, this press would clear it
  // and the site wouldn't end up with `nav_group_invites: true`.
  await tickAndSave();
  await screen.findByText('Successfully updated');
  expect(app.site.db.accountChoices[1]).toEqual({ nav_group_invites: true });
  await held.release();
});

test('an export is asked for, and the refusal of a second one is no success', async () => {
  await open('ExportDataScreen');
  await press('Request Data Export');
  await screen.findByText('Please check your email to confirm your request.');
  await press('Request Data Export');
  await screen.findByText('You have asked for your data already.');
  // This refusal arrives as a successful response with an `error` inside. The entity is decoded
  // and the tags are dropped before the text is shown.
  app.site.fail(`POST ${FORMS}/export`, { body: { error: { export: ['You can&#8217;t <b>yet</b>.'] } } });
  await press('Request Data Export');
  await screen.findByText('You can’t yet.');
  // Three presses, one stored request, made by member 1.
  expect(app.site.db.exportRequests).toEqual([1]);
});

test('a bug report stays in its form until the site has it', async () => {
  const mend = app.site.fail('POST tessarine-app/core/v1/feedback', refused);
  await open('ReportBugScreen');
  await type('What Went Wrong?', 'It rained');
  await press('Send');
  await waitFor(() => expect(app.store.getState().appFeedback.error).toBe('Not today'));
  // The error reaches the store before the button is ready again; pressing too early would send
  // nothing.
  await waitFor(() => expect(screen.getByRole('button', { name: 'Send' })).toBeEnabled());
  mend();
  await press('Send');
  await waitFor(() => expect(screen.queryByText('What Went Wrong?')).toBeNull());
  expect(app.site.db.feedback).toMatchObject([{ type: 'bug', message: 'It rained', from: 1 }]);
});

test('what is added to a bug report while it is being sent is still in its form then', async () => {
  await open('ReportBugScreen');
  await type('What Went Wrong?', 'It rained');
  const held = app.site.hold('POST tessarine-app/core/v1/feedback', 1);
  await press('Send');
  await held.arrived;
  // The first message is already on its way, so the form now differs from what the site is about
  // to confirm. It therefore stays open with the longer text, whereas an unchanged form closes
  // once it is sent.
  await type('What Went Wrong?', 'It rained, and hailed');
  await act(held.release);
  await waitFor(() => expect(screen.getByRole('button', { name: 'Send' })).toBeEnabled());
  expect(screen.getByLabelText('What Went Wrong?')).toHaveDisplayValue('It rained, and hailed');
  await press('Send');
  await waitFor(() => expect(screen.queryByText('What Went Wrong?')).toBeNull());
  expect(app.site.db.feedback.map(({ message }) => message)).toEqual(['It rained', 'It rained, and hailed']);
});

test('an invitation’s own words are there again after its form was left', async () => {
  await open('EmailInvitesSendScreen');
  await press('Customize Message');
  await type('Message', 'Bring gloves');
  // Each text belongs to one of the two screens, the message first and then the form. Waiting for
  // it to vanish makes sure that the next "Back" is pressed on the screen below. The message is
  // left without "Done" and must be kept all the same.
  for (const text of ['Done', 'Customize Message']) {
    await waitFor(() => screen.getByText(text));
    await fireEvent.press(screen.getAllByLabelText('Back').at(-1)!);
    await waitFor(() => expect(screen.queryByText(text)).toBeNull());
  }
  await go('EmailInvitesSendScreen');
  await press('Customize Message');
  expect(screen.getByLabelText('Message')).toHaveDisplayValue('Bring gloves');
});

test('invitations speak as the site lays down', async () => {
  const platform = app.site.db.settings._embedded.tq_settings[0]!.platform!;
  // Despite "disable" in their names, `false` takes the subject field and the profile types away,
  // and a true value brings them.
  Object.assign(platform, { 'bp-disable-invite-member-email-subject': false, 'bp-disable-invite-member-type': false });
  await open('EmailInvitesSendScreen');
  await type('Recipient Name', 'Ada');
  await type('Recipient Email', 'ada@example.com');
  await press('Customize Message');
  const text = 'You have been invited to join Orvane Gardens.\n\nBring your own gloves & a warm hat.';
  expect(screen.getByLabelText('Message')).toHaveDisplayValue(text);
  expect(screen.queryByLabelText('Subject')).toBeNull();
  await press('Done');
  expect(screen.queryByText('Profile Type')).toBeNull();
  await press('Send Invite');
  await waitFor(() => expect(app.site.db.emailInvites).toHaveLength(1));
  // Unchanged, they are the site's to put in.
  const sent = app.site.sent('POST tessarine/v1/invites')[0]!.body;
  expect([sent.email_subject, sent.email_content]).toEqual([undefined, undefined]);
  // Where no type can be chosen, the list of types isn't even requested.
  expect(app.site.sent('GET tessarine/v1/invites/profile-type')).toEqual([]);
});

test('a site may say in any of PHP’s ways that invitations have no words of its own or that nobody may change them', async () => {
  const platform = app.site.db.settings._embedded.tq_settings[0]!.platform!;
  // '1' has to count as true and '0' as false, although both are truthy strings in JavaScript. A
  // subject of `false` means that there is none, and the field starts empty.
  Object.assign(platform, {
    'bp-disable-invite-member-email-subject': '1',
    'bp-disable-invite-member-type': '0',
    'bp-email-subject': false,
    'bp-email-content':
      '<h2>{{site.name}}</h2><ul><li>Gloves</li><li>Hat</li></ul><a class="b" href="{{invitee.url}}">Join</a>',
  });
  await open('EmailInvitesSendScreen');
  await press('Customize Message');
  expect(await screen.findByLabelText('Subject')).toHaveDisplayValue('');
  // The heading and each list item get a line of their own, and the link becomes its text followed
  // by its address. The placeholders in braces stay as they are.
  expect(screen.getByLabelText('Message')).toHaveDisplayValue('{{site.name}}\nGloves\nHat\nJoin {{invitee.url}}');
  await press('Done');
  expect(app.site.sent('GET tessarine/v1/invites/profile-type')).toEqual([]);
});

/** Sends the form with a member as one more recipient, whom the site skips, and with a subject. */
const inviteMemberToo = async (taken: string) => {
  // Adds a second row. As `type` fills the last field of a label, the recipient entered before is
  // left alone.
  await press('Add Recipient');
  await type('Recipient Name', 'A member');
  await type('Recipient Email', taken);
  await press('Customize Message');
  await type('Subject', 'Come and dig');
  await press('Done');
  await press('Send Invite');
  await screen.findByText(`Already a member or invited: ${taken}`);
};

test('invitations are sent with their message, listed and revoked; who was skipped stays in the form', async () => {
  const taken = app.site.db.members[1]!.email;
  await open('EmailInvitesSendScreen');
  await press('Send Invite');
  screen.getByText('Please enter a name');
  await type('Recipient Name', 'Ada');
  await type('Recipient Email', 'Ada@example.com');
  await inviteMemberToo(taken);
  expect(app.site.sent('POST tessarine/v1/invites')[0]?.body.email_subject).toBe('Come and dig');
  // `getByLabelText` throws on more than one match, so this also proves that Ada's row is gone and
  // only the skipped one is left.
  expect(screen.getByLabelText('Recipient Email')).toHaveDisplayValue(taken);

  // An answer without addresses doesn't say that anyone was skipped.
  app.site.fail('POST tessarine/v1/invites', { body: { data: [{ id: 1 }] } });
  await press('Send Invite');
  await waitFor(() => expect(screen.getByLabelText('Recipient Email')).toHaveDisplayValue(''));
  // What was written for them isn't mailed to whoever is invited next.
  await type('Recipient Name', 'Eva');
  await type('Recipient Email', 'eva@example.com');
  await press('Send Invite');
  await waitFor(() => expect(app.site.sent('POST tessarine/v1/invites')).toHaveLength(3));
  expect(app.site.sent('POST tessarine/v1/invites')[2]?.body.email_subject).toBeUndefined();

  const mend = app.site.fail('DELETE tessarine/v1/invites/:id', refused);
  await go('EmailInvitesSentScreen');
  await press('Revoke Invite');
  expect((await waitForAlert()).title).toBe('Could Not Revoke Invite');
  pressAlert('OK');
  mend();
  await press('Revoke Invite');
  await screen.findByText('You have not sent any invites yet.');
  // One revocation empties the list: the member was skipped, and the later two requests got the
  // prepared answer, so only Ada's invitation had been stored.
  expect(app.site.db.emailInvites).toEqual([]);
});

// The second value is typed over the skipped address and is also what the field must show on the
// next visit; '' means that nothing is typed. The third is the subject expected then, the site's
// own in the first case.
test.each([
  ['and was left as it is doesn’t come back, nor do the words for the others', '', 'Come and garden with us'],
  ['comes back once it was corrected, with its words', 'b@example.com', 'Come and dig'],
])('an address that the site skipped %s', async (_, corrected, subject) => {
  const taken = app.site.db.members[1]!.email;
  await open('EmailInvitesSendScreen');
  await type('Recipient Name', 'Ada');
  await type('Recipient Email', 'ada@example.com');
  await inviteMemberToo(taken);
  if (corrected) await type('Recipient Email', corrected);

  await fireEvent.press(screen.getAllByLabelText('Back').at(-1)!);
  await waitFor(() => expect(screen.queryByText('Send Invite')).toBeNull());
  await go('EmailInvitesSendScreen');
  expect(await screen.findByLabelText('Recipient Email')).toHaveDisplayValue(corrected);
  await press('Customize Message');
  expect(await screen.findByLabelText('Subject')).toHaveDisplayValue(subject);
});

test('a deletion that is never answered can be asked for again on the next visit', async () => {
  const held = app.site.hold('DELETE tessarine/v1/members/:id', 1);
  // Deleting asks twice, and the confirming button has the same name in both alerts.
  const confirmTwice = async () => {
    await press('Delete Account');
    for (let asked = 0; asked < 2; asked++) {
      await waitForAlert();
      await act(async () => pressAlert('Delete Account'));
    }
  };
  await open('SettingsScreen');
  await confirmTwice();
  await held.arrived;
  await fireEvent.press(screen.getByLabelText('Back'));
  await waitFor(() => expect(screen.queryByText('Delete Account')).toBeNull());

  // The first request is still unanswered here. The new visit must not take it for its own, or the
  // button would stay blocked.
  await go('SettingsScreen');
  await confirmTwice();
  await waitFor(() => expect(app.store.getState().auth.isLoggedIn).toBe(false));
  expect((await waitForAlert()).message).toBe('Your account has been deleted.');
});

test.each([
  ['DELETE tessarine/v1/members/:id', true],
  ['POST tessarine-app/core/v1/delete-account', false],
])('the account is deleted by one request at a time: %s', async (route, hasPlatform) => {
  // A record with a `code` in place of the settings makes `isPlatformDisabled` true, and the
  // deletion then goes to the other route. It is set before `launch`, so the app never sees the
  // platform as enabled.
  if (!hasPlatform) app.site.db.settings._embedded.tq_settings = [{ code: 'rest_no_route' }];
  await app.launch();
  await app.start();
  await app.logIn();
  const mend = app.site.fail(route, refused);
  app.store.dispatch(deletionActions.deleteAccount());
  // Comes while the first request is running and must not cause another.
  app.store.dispatch(deletionActions.deleteAccount());
  await waitFor(() => expect(app.types).toContain('DELETE_ACCOUNT_FAILURE'));
  expect(app.store.getState().auth.isLoggedIn).toBe(true);

  mend();
  app.store.dispatch(deletionActions.deleteAccount());
  await waitFor(() => expect(app.store.getState().auth.isLoggedIn).toBe(false));
  // Three actions, two requests: one for the pair above and one after the failure was lifted.
  expect(app.site.sent(route)).toHaveLength(2);
});
