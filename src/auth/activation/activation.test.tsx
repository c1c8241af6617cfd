/*
 * Drives the code screen of a whole running app against a site started for each test, and judges
 * by the requests that reached the site and by the store. The setup gives mara an activation code
 * before the app opens; open then brings up the screen, and the sixth digit or a press of the
 * button sends what was typed. A test waits either for the session or for the alert, which it also
 * closes. The site stops last, so that the app still has its server while it ends.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { openApp } from '@/app/testing/openApp';
import { getNavigationService } from '@/navigation';
import { select } from '@/platform/os';
import { playPhone, pressAlert, waitForAlert } from '@/platform/testing';
import { buildConfig } from '@/store/config';
import { AppStorage } from '@/store/persistence/storage';
import { startSite, type Site } from '../../../site/server';
import type { Trouble } from '../../../site/server/troubles';

const CHECK = 'POST tessarine-app/auth/v2/verify';
const LOGIN = 'POST tessarine-app/auth/v2/jwt/login';
const CODE = '123456';

let site: Site;
let app: Awaited<ReturnType<typeof openApp>>;

/**
 * Looked up anew at each call, so that a change to the record is one to the site of the current
 * test.
 */
const mara = () => site.db.members.find(({ username }) => username === 'mara')!;

beforeEach(async () => {
  playPhone.reset();
  await AppStorage.clear();
  site = await startSite();
  mara().activationCode = CODE;
  app = await openApp(site);
});
afterEach(async () => {
  jest.restoreAllMocks();
  await app.close();
  await site.stop();
});

/**
 * Waits for the field, since submit and type look things up at once and throw if the screen isn't
 * there yet.
 */
const open = async (params: object) => {
  await act(async () => getNavigationService().navigate('CodeVerificationScreen', params));
  await screen.findByLabelText('Verification Code');
};
const submit = () => fireEvent.press(screen.getByRole('button', { name: 'Submit' }));
const type = (code: string) => fireEvent.changeText(screen.getByLabelText('Verification Code'), code);
const isIn = () => waitFor(() => expect(app.store.getState().auth.isLoggedIn).toBe(true));
const failed = async (message: string) => {
  expect(await waitForAlert()).toMatchObject({ title: 'Confirmation Failed', message });
  await act(async () => pressAlert('OK'));
};

test('the sixth digit sends the code, and the member is in', async () => {
  await open({ email: 'mara', code: '' });
  await type('12345');
  // Five digits are one short of CODE_LENGTH, so CodeInput keeps them to itself.
  expect(site.sent(CHECK)).toEqual([]);
  // From an Arabic keyboard.
  await type('١٢٣ ٤٥٦');
  // The digits become Latin ones and the space goes, which leaves 123456: six long and different
  // from 12345, so it is sent without a press.
  await isIn();
  // A name that is no email address goes out as username.
  expect(site.sent(CHECK).map(({ body }) => body)).toEqual([expect.objectContaining({ code: CODE, username: 'mara' })]);
  expect(app.store.getState().user.userObject).toMatchObject({ slug: 'mara' });
  // Nobody typed a password, so no login was tried.
  expect(site.sent(LOGIN)).toEqual([]);
});

const refusals: [what: string, trouble: Trouble, message: string][] = [
  ['an expired code', { status: 400, code: 'expired', message: 'The code has expired.' }, 'The code has expired.'],
  ['a page of the web server', 'HTML page', 'Server request failed'],
  ['broken JSON', 'broken JSON', 'Server request failed'],
  ['an answer without a session', { body: {} }, 'Server request failed'],
  ['no answer', 'dropped connection', 'Network Error'],
];
test.each(refusals)('after %s it can be sent again', async (_what, trouble, message) => {
  site.fail(CHECK, trouble, 1);
  await open({ email: mara().email, code: '' });
  await type(CODE);
  await failed(message);
  // The refused code stays in the field. Typing it again would send nothing, as CodeInput passes
  // over a code equal to the one it holds, so the retry goes by the button.
  expect(screen.getByLabelText('Verification Code').props.value).toBe(CODE);
  await submit();
  await isIn();
});

test('a code that was good is not asked for again when the login after it failed', async () => {
  // Fails the login that follows the check, not the check itself.
  site.fail('POST tessarine-app/v1/batch', { status: 500, message: 'Try later.' }, 1);
  await open({ email: mara().email, code: '' });
  await type(CODE);
  await failed('Try later.');
  await submit();
  await isIn();
  // The activation keeps the granted code with its answer, so the second press goes straight on to
  // the login.
  expect(site.sent(CHECK)).toHaveLength(1);
});

describe('who has typed their password', () => {
  const fifteenSeconds = () => act(() => new Promise<void>((done) => void setTimeout(done, 100)));

  beforeEach(async () => {
    // Fifteen seconds pass in a tenth of one.
    const { setInterval } = globalThis;
    // The real setInterval is taken beforehand, as this function would otherwise call the mock,
    // and so itself, without end.
    const hurried = (run: () => void, time?: number) => setInterval(run, time === 15_000 ? 100 : time);
    // Has to be in place before the screen opens, because the activation sets its interval as soon
    // as it starts.
    jest.spyOn(globalThis, 'setInterval').mockImplementation(hurried as typeof setInterval);
    await open({ email: 'mara', code: '', password: 'garden' });
  });

  test('is logged in when the account is activated elsewhere', async () => {
    // One login is tried at the start and one at each interval, so more than two show that
    // refusals don't end the attempts.
    await waitFor(() => expect(site.sent(LOGIN).length).toBeGreaterThan(2));
    expect(app.store.getState().auth.isLoggedIn).toBe(false);
    delete mara().activationCode;
    await isIn();
  });

  test('sees that their code is on its way while a login in the background fails', async () => {
    // The order matters: the background login is held at the site first, then the code is typed
    // and held too, and only then is the login answered. A refused login doesn't reach
    // _completeVerification, so the button stays busy for the code.
    const login = site.hold(LOGIN);
    await act(() => login.arrived);
    const check = site.hold(CHECK);
    await type(CODE);
    await act(login.release);
    expect(screen.getByRole('button', { name: 'Submit', busy: true })).toBeTruthy();
    await act(check.release);
    await isIn();
  });

  test('is left alone in the background, and logged in on the way back', async () => {
    await act(async () => playPhone.setAppState('background'));
    // Requests are counted where they start: timers fire in order, but one may reach the site at any time.
    await fifteenSeconds();
    // The spy starts one interval late, which leaves out requests begun around the change to the
    // background.
    const started = jest.spyOn(XMLHttpRequest.prototype, 'open');
    await fifteenSeconds();
    await fifteenSeconds();
    // The stores of earlier tests may still be retrying at their own sites.
    expect(started.mock.calls.filter(([, url]) => String(url).startsWith(`${site.url}/`))).toEqual([]);
    delete mara().activationCode;
    // Coming back starts the interval anew, with a first login at once.
    await act(async () => playPhone.setAppState('active'));
    await isIn();
  });
});

test.each([
  ['that opens the screen', undefined],
  ['that is opened meanwhile', { email: 'somebody', code: '' }],
])('a link %s brings the code and says for whom, and the person sends it', async (_when, shown) => {
  // Here the screen is already open for somebody else and hears the link itself; otherwise the
  // link has to open it.
  if (shown) await open(shown);
  // The scheme is the app's identifier without its dots: a.b.c gives abc.
  const scheme = select({ ios: buildConfig.bundleid, android: buildConfig.package_name }).replaceAll('.', '');
  await act(async () => playPhone.openLink(`${scheme}://activation/${mara().email}:${CODE}`));
  expect((await screen.findByLabelText('Verification Code')).props.value).toBe(CODE);
  expect(screen.getByText(mara().email)).toBeTruthy();
  // Requests start at once, so one that needed no press would have been sent by the time that another is answered.
  await act(async () => {
    await fetch(`${site.url}/wp-json/`).catch(() => undefined);
  });
  expect(site.sent(CHECK)).toEqual([]);
  await submit();
  await isIn();
});

test('after a purchase the way back leads to the login, and from there not back to the code', async () => {
  // Puts the signup beneath the code, where an ordinary way back would lead.
  await act(async () => getNavigationService().navigate('SignupScreen'));
  await open({ email: 'mara', code: '', fromPurchase: true });
  await fireEvent.press(screen.getAllByRole('button', { name: 'Back' }).at(-1)!);
  await waitFor(() => expect(getNavigationService().getCurrentRoute()).toMatchObject({ name: 'LoginScreen' }));
  expect(getNavigationService().getNavigator()!.canGoBack()).toBe(false);
});
