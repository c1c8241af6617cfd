/*
 * Drives the sign-up form in an opened app against a site server started for each test, and checks
 * what the person sees, what the site was sent and what the store holds. Phone, custom code hooks
 * and storage are reset beforehand, but each test opens the app itself, because some must first
 * change the site or the hooks. Shared helpers then find fields and buttons by their labels. The
 * second group takes the member type field off the site, so that five typed texts and the
 * agreement are enough to submit.
 */
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { openApp } from '@/app/testing/openApp';
import { aMomentLater, go } from '@/app/testing/person';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { isAndroid } from '@/platform/os';
import { playPhone, pressAlert, shownAlert, waitForAlert } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { AppStorage } from '@/store/persistence/storage';
import { startSite, type Site } from '../../../site/server';
import type { Trouble } from '../../../site/server/troubles';

/**
 * One key serves both to read the requests that the site has received and to choose which request
 * is made to fail or is held back.
 */
const SIGNUP = 'POST tessarine-app/v1/signup';
const PAGES = 'GET wp/v2/pages';
const VERIFY = 'POST tessarine-app/v1/signup/verify';

let site: Site;
/**
 * Whichever test runs has to assign it, since the clean-up afterwards closes it.
 */
let app: Awaited<ReturnType<typeof openApp>>;

beforeEach(async () => {
  playPhone.reset();
  resetExternalCodeSetup();
  // Storage is emptied between tests only: a test that closes and reopens the app finds again what
  // the first opening had stored.
  await AppStorage.clear();
  site = await startSite();
});
afterEach(async () => {
  jest.restoreAllMocks();
  // The app goes before the site it talks to.
  await app.close();
  await site.stop();
});

/**
 * Reads the store through `app` at each call, so it also follows an app that was opened again.
 */
const state = () => app.store.getState();
const open = async () => {
  app = await openApp(site);
  await go('SignupScreen');
  // Nickname is the last of the default fields; once it is found, the form is there to be typed
  // into.
  await screen.findByLabelText('Nickname');
};
/** The eye beside a password bears the name of its field. */
const field = (label: string) => screen.getAllByLabelText(label)[0]!;
const type = (label: string, text: string) => fireEvent.changeText(field(label), text);
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
/**
 * Inside `act`, so that what the alert's button sets off has been rendered before the test goes
 * on. The button's text must match exactly: the alert of the form's own check has 'OK', the others
 * here 'Ok'.
 */
const answer = (button = 'Ok') => act(async () => pressAlert(button));

const rosa = {
  Email: 'rosa@garden.example',
  Password: 'long enough',
  'First Name': 'Rosa',
  'Last Name': 'Marín',
  Nickname: 'rosa',
};
/** What lies over the form slides away first. */
const windowGone = () => waitFor(() => expect(screen.queryByLabelText('Close')).toBeNull());
/**
 * The order counts: a name's place in this list decides how far the wheel is turned to reach it.
 */
const memberTypes = ['', 'Gardener', 'Beekeeper'] as const;
/**
 * `label` is that of the button as it stands now. After a choice it contains the chosen option, so
 * a second call needs 'Member type, Beekeeper' and not 'Member type'.
 */
const choose = async (label: string, option: (typeof memberTypes)[number]) => {
  await press(label);
  // Android offers radio buttons, and one press chooses. Elsewhere a wheel is turned and the
  // choice confirmed with Done.
  if (isAndroid) await fireEvent.press(screen.getByRole('radio', { name: option }));
  else {
    // Each row counts for 40 points: 'Gardener' has index 1 and lies at 40, 'Beekeeper' has index
    // 2 and lies at 80, and the empty choice is at 0.
    const turned = { contentOffset: { x: 0, y: 40 * memberTypes.indexOf(option) } };
    await fireEvent.scroll(screen.getByTestId('wheel'), { nativeEvent: turned });
    await press('Done');
  }
  await windowGone();
};
/**
 * `typed` replaces single texts of `rosa` by label, and an empty text leaves that field empty. The
 * member type, the date and the agreement are left to the test.
 */
const fillIn = async (typed: Partial<typeof rosa> = {}) => {
  for (const [label, text] of Object.entries({ ...rosa, ...typed })) await type(label, text);
};
const agree = () => fireEvent.press(screen.getByLabelText('User Agreement'));

test('asks what the site wants of each member type, and sends it as the site takes it', async () => {
  await open();
  await fillIn();
  expect(screen.queryByLabelText('Number of hives')).toBeNull();
  await choose('Member type', 'Beekeeper');
  await type('Number of hives', '3');
  await choose('Member type, Beekeeper', 'Gardener');
  expect(screen.queryByLabelText('Number of hives')).toBeNull();
  await choose('Member type, Gardener', 'Beekeeper');
  // A hidden field keeps its value: the 3 typed as a beekeeper is back after the detour over
  // Gardener.
  expect(field('Number of hives').props.value).toBe('3');

  // On Android the picker has to be opened by its button first; elsewhere it is already on the
  // screen.
  if (isAndroid) await press('Gardening since');
  await fireEvent(screen.getByTestId('date-picker'), 'pick', new Date());
  await press('Create Account');
  // Everything is filled in but the agreement, and that alone keeps the request from being sent.
  expect(site.sent(SIGNUP)).toEqual([]);
  await agree();
  await press('Create Account');
  expect(await waitForAlert()).toMatchObject({ title: 'Check Your Email To Activate Your Account.' });
  // The site gets values and not labels: 'beekeeper' for Beekeeper, and the text 'true' for the
  // agreement. The one picked date is split into three entries: a day of two digits such as '05',
  // a capitalised month name and a year of four digits.
  expect(site.sent(SIGNUP)[0]!.body).toMatchObject({
    signup_email: rosa.Email,
    signup_password: rosa.Password,
    field_2: 'Marín',
    field_10: 'beekeeper',
    field_11: '3',
    field_13_day: expect.stringMatching(/^\d\d$/),
    field_13_month: expect.stringMatching(/^[A-Z][a-z]+$/),
    field_13_year: expect.stringMatching(/^\d{4}$/),
    legal_agreement: 'true',
  });

  await answer();
  // The code screen follows the answered alert after a while, so the route is polled.
  await waitFor(() =>
    expect(getNavigationService().getCurrentRoute()).toMatchObject({
      name: 'CodeVerificationScreen',
      params: { email: rosa.Email, code: '', password: rosa.Password },
    }),
  );
});

test('asks for what belongs to the member type that custom code has set', async () => {
  const { authApi } = getExternalCodeSetup();
  // Set before the app opens, so that the form is drawn with it from the start. It replaces only
  // the member type and writes the value 'beekeeper' straight into the form; the hives field must
  // follow that value, whichever component has set it.
  authApi.setSignUpInputComponent(({ field: { type: kind, id }, setValue, DefaultComponent }: any) =>
    kind === 'membertypes' ? (
      <Text onPress={() => setValue(String(id), 'beekeeper')}>I keep bees</Text>
    ) : (
      <DefaultComponent />
    ),
  );
  await open();
  expect(screen.queryByLabelText('Number of hives')).toBeNull();
  await fireEvent.press(screen.getByText('I keep bees'));
  expect(field('Number of hives')).toBeTruthy();
});

test('says beside each field what is wrong with it', async () => {
  await open();
  // Three things are wrong: an address without a domain, an empty password and a member type that
  // was never chosen. The alert names only the first, while the form shows all three.
  await fillIn({ Email: 'rosa', Password: '' });
  await agree();
  await press('Create Account');
  expect(await waitForAlert()).toMatchObject({ title: 'Error', message: 'Enter a valid email' });
  await answer('OK');
  for (const problem of ['Enter a valid email', 'Password is required', 'Member type is required']) {
    expect(screen.getByText(problem)).toBeTruthy();
  }
  // Typing a valid address removes the message at once, without another try to submit.
  await type('Email', rosa.Email);
  expect(screen.queryByText('Enter a valid email')).toBeNull();
  expect(site.sent(SIGNUP)).toEqual([]);
});

describe('a form without choices', () => {
  // Runs after the outer `beforeEach`, so it changes the newly started site, and before the test
  // opens the app, which then loads the shortened list.
  beforeEach(() => {
    site.db.signupFields = site.db.signupFields.filter(({ type: kind }) => kind !== 'membertypes');
  });

  const taken = 'Sorry, that email address is already used!';
  // Without a trouble the site itself has to refuse what was typed. `as never` lets a message for
  // each field pass the type of `Trouble`. Where two fields are refused, the alert is expected to
  // show the first message only.
  const refusals: [what: string, trouble: Trouble | undefined, typed: Partial<typeof rosa>, message: string][] = [
    ['a taken address', undefined, { Email: 'mara@orvane.example' }, taken],
    ['a refusal of one field', { status: 400, message: { signup_email: taken } as never }, {}, taken],
    [
      'a refusal of two fields',
      { status: 400, message: { signup_email: taken, field_3: 'Nickname is taken' } as never },
      {},
      taken,
    ],
    [
      'an answer with any code',
      { body: { code: 'spam', message: 'You look like a robot.' } },
      {},
      'You look like a robot.',
    ],
    ['a page of the web server', 'HTML page', {}, 'Server request failed'],
    ['broken JSON', 'broken JSON', {}, 'Server request failed'],
    ['no answer', 'dropped connection', {}, 'Network Error'],
  ];
  test.each(refusals)('after %s the form is kept for the next try', async (_what, trouble, typed, message) => {
    // The table is built before any site runs, so its address only marks the row; the one that
    // mara really has on this site is put in here.
    if (typed.Email) typed.Email = site.db.members.find(({ username }) => username === 'mara')!.email;
    await open();
    await fillIn(typed);
    await agree();
    // The trouble lasts for one request, so the second press below reaches a site that works.
    if (trouble) site.fail(SIGNUP, trouble, 1);
    await press('Create Account');
    const alert = await waitForAlert();
    expect([alert.title, alert.message?.trim()]).toEqual(['Sign Up Failed', message]);
    await answer();
    // The alert is closed by now, so what is counted stands in the form: one message where the
    // site refused the address, none where the failure belongs to no field.
    expect(screen.queryAllByText(taken)).toHaveLength(message.startsWith(taken) ? 1 : 0);
    expect(field('Nickname').props.value).toBe(rosa.Nickname);

    await type('Email', rosa.Email);
    aMomentLater();
    await press('Create Account');
    expect((await waitForAlert()).title).toBe('Check Your Email To Activate Your Account.');
  });

  test('a refusal is gone when the form is opened anew', async () => {
    await open();
    await fillIn();
    await agree();
    site.fail(SIGNUP, { status: 400, message: { signup_email: taken } as never }, 1);
    await press('Create Account');
    await waitForAlert();
    await answer();
    // `getByText` throws if the message is missing, which proves that there was something to lose
    // before the form is left.
    screen.getByText(taken);
    await act(async () => getNavigationService().getNavigator()?.goBack());
    // The old form must be gone first, or the search for Nickname below could find it instead of
    // the new one.
    await waitFor(() => expect(screen.queryByLabelText('Nickname')).toBeNull());
    await go('SignupScreen');
    await screen.findByLabelText('Nickname');
    expect(screen.queryByText(taken)).toBeNull();
  });

  test('a sign-up that was given up stands in nobody’s way', async () => {
    await open();
    await fillIn();
    await agree();
    const held = site.hold(SIGNUP);
    await press('Create Account');
    // From here the site has the request but has not answered, so the sign-up is surely under way
    // when the screen is left.
    await held.arrived;
    expect(state().signup.isFetching).toBe(true);
    await go('LoginScreen');
    // Leaving ends the waiting in the store while the request itself is still open.
    expect(state().signup.isFetching).toBe(false);
    // The answer arrives only now, and must neither raise an alert nor put a user into the store.
    await act(held.release);
    expect(shownAlert()).toBeUndefined();
    expect(state().signup.user).toBeNull();
  });

  test('without a network nothing is sent, and the person is told why', async () => {
    await open();
    await fillIn();
    await agree();
    // The network goes only after the form has been loaded and filled in, so nothing but the
    // sending is affected.
    await act(async () => playPhone.setOffline());
    await press('Create Account');
    expect(await waitForAlert()).toMatchObject({ title: 'No Connection', message: 'Kindly go online to sign up.' });
    expect(state().signup.isFetching).toBe(false);
  });

  test('custom code adds to the fields, in the words and colours of the screen', async () => {
    getExternalCodeSetup().authApi.setRenderSignUpScreenAfterInputs(({ t, global, signup, signupFields }) => (
      <Text style={global.text}>{`${t('signup:pageTitle')}: ${signupFields.length}, ${signup.isFetching}`}</Text>
    ));
    await open();
    // The number of fields is the site's affair, so any number passes; the title and `false` show
    // that words and state reach custom code.
    expect(screen.getByText(/^Create account: \d+, false$/)).toBeTruthy();
  });

  test('the site’s rules are loaded when an app that was opened without a network needs them', async () => {
    // One opening with the network comes first, so that the next one, without it, can start from
    // what was stored.
    app = await openApp(site);
    await app.close();
    playPhone.setOffline();
    app = await openApp(site);
    await go('SignupScreen');
    expect(screen.queryByLabelText('User Agreement')).toBeNull();
    await act(async () => playPhone.setOnline());
    // Coming online is enough: the screen is neither left nor opened again.
    expect(await screen.findByLabelText('User Agreement')).toBeTruthy();
  });

  test('rules that failed to load are there after the site has refused to do without them', async () => {
    app = await openApp(site);
    await app.close();
    playPhone.setOffline();
    app = await openApp(site);
    await go('SignupScreen');
    // Without a count the failure lasts until `mend` is called, however often the pages are asked
    // for.
    const mend = site.fail(PAGES, { status: 500 });
    await act(async () => playPhone.setOnline());
    // Only after the pages have been asked for may `mend` be called; otherwise the first load
    // could succeed and the refusal would prove nothing.
    await waitFor(() => expect(site.sent(PAGES)).not.toHaveLength(0));
    await screen.findByLabelText('Nickname');
    await fillIn();
    mend();
    // The form goes out without an agreement, as there was no box to tick. A refusal that names
    // `legal_agreement` has to bring the box.
    site.fail(SIGNUP, { status: 400, message: { legal_agreement: 'Please agree to our rules.' } as never }, 1);
    await press('Create Account');
    expect((await waitForAlert()).title).toBe('Sign Up Failed');
    await answer();
    expect(await screen.findByLabelText('User Agreement')).toBeTruthy();
  });

  test('a form whose fields failed to load has them after a refusal', async () => {
    const mend = site.fail('GET tessarine-app/v1/signup/form', { status: 500 });
    // The new label is not among the default fields, so finding it later proves that the site's
    // own list has arrived.
    site.db.signupFields[2]!.label = 'Favourite tool';
    await open();
    await fillIn();
    await agree();
    mend();
    site.fail(SIGNUP, { status: 400, message: 'Something is missing.' }, 1);
    await press('Create Account');
    await waitForAlert();
    await answer();
    expect(await screen.findByLabelText('Favourite tool')).toBeTruthy();
    // The exchange of the fields must not cost the person what was typed.
    expect(field('Nickname').props.value).toBe(rosa.Nickname);
  });

  test('rules are agreed to only where there is a page to read', async () => {
    const { platform } = site.db.settings._embedded.tq_settings[0]!;
    // 0 for both pages means that there is nothing to read: no box is shown, and the sign-up
    // passes without one.
    Object.assign(platform, { bp_page_terms: 0, bp_page_privacy: 0 });
    await open();
    await fillIn();
    expect(screen.queryByLabelText('User Agreement')).toBeNull();
    await press('Create Account');
    expect((await waitForAlert()).title).toBe('Check Your Email To Activate Your Account.');
  });

  test('what was paid for waits until there is an account, also while the app is closed', async () => {
    Object.assign(site.db.settings.iap, { registration_products_available: true });
    await open();
    await fillIn();
    await agree();
    // With products to buy at registration the form's button reads Continue and leads to the
    // products, before any account is made.
    await press('Continue');
    const getPlace = () => getNavigationService().getCurrentRoute();
    await waitFor(() => expect(getPlace()).toMatchObject({ name: 'RegisterProductsScreen' }));
    // Leaves the form and the products, so the failure below has to bring the form back on a new
    // screen.
    await act(async () => getNavigationService().dispatch(StackActions.popToTop()));

    site.fail(SIGNUP, { status: 500, message: 'The garden gate is stuck.' }, 1);
    const purchase = { purchase: { order_id: 77 }, withSignup: true };
    // Reports the purchase straight to the store; `withSignup` makes it go on to the sign-up that
    // was put off.
    await act(async () => app.store.dispatch(makeAction(ActionTypes.PURCHASE_SUCCESS, purchase)));
    expect(await waitForAlert()).toMatchObject({ title: 'Sign Up Failed', message: 'The garden gate is stuck.' });
    await answer();
    // The text was typed on a screen that is gone, so it must have been kept outside it.
    expect(field('Nickname').props.value).toBe(rosa.Nickname);

    await app.close();
    await open();
    await fillIn();
    await agree();
    await press('Create Account');
    expect((await waitForAlert()).title).toBe('Check Your Email To Activate Your Account.');
    // The one check comes from the first Continue. After the restart the form goes directly to the
    // sign-up, as the purchase is already made.
    expect(site.sent(VERIFY)).toHaveLength(1);
    // The failed try and the later one carry the same order, with the number 77 sent as text.
    expect(site.sent(SIGNUP).map(({ body }) => (body as Record<string, string>).iap_order_id)).toEqual(['77', '77']);
  });
});
