/*
 * Takes one list of targets through the states that the app can be in when a link or a push
 * message comes: guest, logged out, locked behind a purchase, busy with unsaved work, viewing as
 * somebody else, offline, or with an ended session. Tests call start first, which opens the app on
 * the site in `app` and replaces app.store and close; the other helpers work on that run, and
 * afterEach ends it. A test then follows a path, waits with arrival and compares the route, mostly
 * paired with the target's name so that a failure in a loop tells which target it was.
 */
import { CommonActions, StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { DeviceEventEmitter, Keyboard } from 'react-native';
import { openApp } from '@/app/testing/openApp';
import { go, press } from '@/app/testing/person';
import { login } from '@/auth/session/login';
import { logoutSuccess } from '@/auth/session/logout';
import { viewAsSwitchRequest } from '@/auth/viewAs/actions';
import { getNavigationService } from '@/navigation';
import { setUpPush, until } from '@/notifications/testing';
import { select } from '@/platform/os';
import { closeAlerts, playPhone, pressAlert, waitForAlert } from '@/platform/testing';
import { buildConfig, settingsRequested } from '@/store/config';
import { sitesWillChange } from '@/store/slices/sites';
import { lookUpLink } from './siteLinks';

const app = setUpPush();
/**
 * Ends the run that start opened last. A test that closes the app itself has to call start again,
 * as the one for a push message that starts the app does, or afterEach would close the same run
 * twice.
 */
let close: () => Promise<void>;
afterEach(async () => {
  closeAlerts();
  await close();
});

/** Where a link leads, and whether a guest gets there too. */
const targets: [what: string, path: string, route: string, forGuests: boolean][] = [
  ['an article', '/journal/journal-2/', 'BlogSingleDeeplink', true],
  ['a closed article', '/journal/journal-3/', 'BlogSingleDeeplink', false],
  ['a discussion', '/forums/discussion/1001/', 'TopicsSingleScreen', true],
  ['a group', '/groups/balcony-growers/', 'GroupsSingleScreen', true],
  ['a product', '/tqapp/product/1/', 'ProductSingleScreen', true],
  ['a web page', '/about/', 'PageScreen', true],
  ['a member', '/members/jonas/', 'ProfileScreen', true],
  ['one’s own profile', '/tqapp/profile/view/', 'ProfileXprofile', false],
  ['a conversation', '/members/mara/messages/view/2/', 'MessagesCreatePostScreen', false],
  ['one’s notifications', '/members/mara/notifications/', 'NotificationsScreen', false],
  ['the settings', '/tqapp/settings/login-information/', 'LoginInfoScreen', false],
  ['an invitation to a group', '/groups/balcony-growers/invite/', 'GroupInvite', false],
];

/**
 * Undefined while there is no current route, so an expectation that waits goes on trying instead
 * of stopping at a type error.
 */
const routeName = () => getNavigationService().getCurrentRoute()?.name;
/** The screen that is open once the expected one had time to come. */
const arrival = async (route: string) => {
  // The timeout is swallowed on purpose. The caller then compares the route that did open, and
  // reads for example ['a group', 'ProfileScreen'] instead of a bare timeout.
  await waitFor(() => expect(routeName()).toBe(route)).catch(() => undefined);
  return routeName();
};
const follow = (path: string) => act(async () => playPhone.openLink(`${app.site.url}${path}`));
/**
 * Without a path the message carries no link at all, only its title and body.
 */
const tapPush = async (path?: string, notification_id = '') => {
  const link = path && `${app.site.url}${path}`;
  await act(async () => {
    // The message comes while the app is in the background, and the tap follows once it is active
    // again. 'Hello' is the body of the message just pushed, so both texts have to stay the same.
    playPhone.setAppState('background');
    await playPhone.push({
      notification: { title: 'News', body: 'Hello' },
      data: link ? { link, notification_id } : {},
    });
    playPhone.setAppState('active');
    playPhone.pressNotification('Hello');
  });
};
/**
 * Both functions take the path first, so a loop can call either one as come(path). The keys go
 * into test names and failure texts, such as 'push message to a group'.
 */
const ways = { link: follow, 'push message': tapPush };
const closeScreens = () => act(async () => getNavigationService().dispatch(StackActions.popToTop()));
const accountLink = (kind: string) => {
  // The scheme is the platform's app id without its dots: 'com.example.app' would give
  // 'comexampleapp'. replaceAll is needed because replace with a string removes just the first
  // dot.
  const scheme = select({ ios: buildConfig.bundleid, android: buildConfig.package_name }).replaceAll('.', '');
  return act(async () => playPhone.openLink(`${scheme}://${kind}/rosa@garden.example:123`));
};

const start = async () => {
  // The last run of the app has ended with its process, and hears of no tap.
  app.store?.dispatch(sitesWillChange());
  // Set before the app opens, so the app never gets to know this article as open to everybody. The
  // target 'a closed article' depends on it.
  app.site.db.posts.find(({ slug }) => slug === 'journal-3')!.isRestricted = true;
  // The parentheses make this an assignment to app.store and the outer close rather than a block,
  // so the helpers and afterEach work on the new run.
  ({ store: app.store, close } = await openApp(app.site));
};
/**
 * The label of a tab serves as the sign that the main screens are there. It may occur more than
 * once, hence getAll.
 */
const seeTabs = () => waitFor(() => screen.getAllByLabelText('Forums'));
const logIn = async () => {
  await act(() => app.logIn());
  await seeTabs();
};
const logOut = async () => {
  // Dispatches the action of a completed logout directly, so no answer of the site is needed for
  // the login form to come back.
  await act(async () => void app.store.dispatch(logoutSuccess()));
  await screen.findByText('Forgot Password?');
};
const enterAsGuest = async () => {
  await fireEvent.press(await screen.findByText('Continue without logging in'));
  await seeTabs();
};

test('a guest gets to what is for everybody, and to the rest after a login over what they look at', async () => {
  await start();
  await enterAsGuest();
  for (const [what, path, route, forGuests] of targets) {
    await follow(path);
    // A guest who follows one of these meets the login form first. The target must then open by
    // itself, without being followed a second time.
    if (!forGuests) {
      await screen.findByLabelText('login_username_input');
      await act(() => app.logIn());
    }
    expect([what, await arrival(route)]).toEqual([what, route]);
    // The next target has to start from a guest again. After a login, closing the screens isn't
    // enough for that, since the session would let the guest into everything that follows.
    if (forGuests) await closeScreens();
    else {
      await logOut();
      await enterAsGuest();
    }
  }
});

test('whoever declines the login doesn’t get the link later', async () => {
  await start();
  await enterAsGuest();
  const path = '/journal/journal-3/';
  await follow(path);
  // Several screens can have a Close button. The last one belongs to the login form, which lies on
  // top.
  await fireEvent.press((await screen.findAllByLabelText('Close')).at(-1)!);
  // The form has to be gone before the login, or this would be the usual login that opens the
  // link.
  await waitFor(() => expect(screen.queryByLabelText('login_username_input')).toBeNull());
  await logIn();

  await logOut();
  // The second way to decline: the link is followed on the login screen, and the person goes on as
  // a guest instead of logging in.
  await follow(path);
  await enterAsGuest();
  await logIn();
  // A link that was kept in spite of this would open over the settings, and would be noticed by
  // its route or by the text of the closed article.
  await go('SettingsScreen');
  expect(routeName()).toBe('SettingsScreen');
  expect(screen.queryByText('For the committee')).toBeNull();
});

test('before the login and before a purchase, what is followed opens after it', async () => {
  await start();
  for (const [what, path, route] of targets) {
    await follow(path);
    await screen.findByText('Forgot Password?');
    await act(() => app.logIn());
    expect([what, await arrival(route)]).toEqual([what, route]);
    await logOut();
  }
  const { iap } = app.site.db.settings;
  // The site now locks the app for a member without a purchase, so a login leads to the offer and
  // not to the tabs. That is why app.logIn is called next: logIn would wait for tabs that don't
  // come.
  Object.assign(iap, { lock_app: true, has_access: false });
  await act(() => app.logIn());
  for (const [what, path, route] of targets)
    for (const [way, come] of Object.entries(ways)) {
      // The round before ended with access, so it is withdrawn first. The app learns of either
      // change when it asks for the settings again, which is why a request follows both
      // assignments.
      Object.assign(iap, { has_access: false });
      await act(async () => void app.store.dispatch(settingsRequested()));
      await screen.findByText('Patron of the garden');
      // Followed while the offer is showing. The target must open after access is granted, with no
      // further tap.
      await come(path);
      Object.assign(iap, { has_access: true });
      await act(async () => void app.store.dispatch(settingsRequested()));
      expect([`${way} to ${what}`, await arrival(route)]).toEqual([`${way} to ${what}`, route]);
    }
});

test('whatever is under way stays below what a link or a push message opens', async () => {
  // Puts a link into the question itself, so that a tap inside the running quiz can be tested as
  // well as links from outside. It has to be there before the app loads the quiz.
  app.site.db.quizzes.find(({ id }) => id === 6006)!.questions[0]!.title +=
    ` <a href="${app.site.url}/courses/3018/">More</a>`;
  await start();
  await logIn();
  const goBack = () => act(async () => getNavigationService().dispatch(CommonActions.goBack()));
  const back = async (route: string) => {
    // Stops as soon as the route is reached, and after five steps at the latest, so a screen that
    // was lost can't make the loop endless. The expectation after it then reports where it ended.
    for (let steps = 0; steps < 5 && routeName() !== route; steps++) await goBack();
  };
  // Builds the stack from the bottom: a discussion, an editor with text, a quiz with an answer. A
  // link to a discussion that went back to this lowest screen would close the two above it.
  await go('TopicsSingleScreen', { topic: app.site.db.topics[0] });
  await go('AddTopicScreen', {});
  await fireEvent.changeText(await screen.findByPlaceholderText('Discussion title'), 'Leeks');
  await go('QuizSingleScreen', { quizId: 6006, courseId: 3018, parentId: null });
  await press('Start Quiz');
  await fireEvent.press(await screen.findByText('Air'));
  // Reads the answer afresh from the store with each call, and gives undefined if the quiz or the
  // question isn't there.
  const answer = () => app.store.getState().singleQuizQuestions.questionsState.get(6006)?.get(1)?.apiAnswer;
  const given = answer();
  await fireEvent.press(await screen.findByText('More'));
  expect(await arrival('CoursesSingleScreen')).toBe('CoursesSingleScreen');
  await back('QuizSingleScreen');

  for (const [what, path, route] of targets)
    for (const [way, come] of Object.entries(ways)) {
      await come(path);
      expect([`${way} to ${what}`, await arrival(route)]).toEqual([`${way} to ${what}`, route]);
      await back('QuizSingleScreen');
      expect([what, routeName()]).toEqual([what, 'QuizSingleScreen']);
    }
  // Without this check, the comparison below would also pass with no answer at all, since
  // undefined equals undefined.
  expect(given).toBeTruthy();
  expect(answer()).toBe(given);
  // The quiz was opened from the editor, so one step back has to show the editor with its text.
  await goBack();
  screen.getByDisplayValue('Leeks');
});

test('a second record opens above the first one, and Back leads to it', async () => {
  await start();
  await logIn();
  for (const [first, second] of [
    ['/forums/discussion/1001/', '/forums/discussion/1002/'],
    ['/forums/forum/vegetables/', '/groups/swap-table/forum/'],
    ['/groups/balcony-growers/', '/groups/bee-friends/'],
    ['/tqapp/product/1/', '/tqapp/product/2/'],
    ['/category/soil/', '/2025/'],
    ['/activity/2002/', '/activity/2001/'],
  ] as const) {
    const open = async (path: string) => {
      // Two records of one kind share the route name, so the name can't tell whether a second
      // screen opened. The key belongs to one screen in the stack, so a new key means a new
      // screen.
      const before = getNavigationService().getCurrentRoute()?.key;
      await follow(path);
      // The screen that is open may still get new parameters.
      await waitFor(() => expect(getNavigationService().getCurrentRoute()?.key).not.toBe(before));
      return getNavigationService().getCurrentRoute();
    };
    const one = await open(first);
    const other = await open(second);
    expect(other?.name).toBe(one?.name);
    await act(async () => getNavigationService().dispatch(CommonActions.goBack()));
    // The same key as before proves that Back leads to the first screen itself and not to another
    // one of its name.
    expect([first, getNavigationService().getCurrentRoute()?.key]).toEqual([first, one?.key]);
    await closeScreens();
  }
});

test('an administrator who views as a member gets there as that member, and to their own messages as themselves', async () => {
  await start();
  await act(async () => app.store.dispatch(login(app.site.logins.administrator))?.request);
  await seeTabs();
  const viewAs = async () => {
    // Viewing as a member is complete once the store holds the id and no longer loads. The tabs
    // are awaited after that.
    await act(async () => void app.store.dispatch(viewAsSwitchRequest({ id: 1, name: 'Mara', profile_name: 'Mara' })));
    await waitFor(() =>
      expect(app.store.getState().user).toMatchObject({ isViewingAsUserId: 1, viewAsLoading: false }),
    );
    await seeTabs();
  };
  await viewAs();
  for (const [what, path, route] of targets) {
    await follow(path);
    expect([what, await arrival(route)]).toEqual([what, route]);
    await closeScreens();
  }
  // A push message belongs to the administrator's own account, so it first asks to switch back.
  // Having done so ends the viewing, which is why viewAs runs again before the next target.
  for (const [what, path, route] of targets) {
    await tapPush(path);
    expect((await waitForAlert()).message).toBe('This notification is for Jonas Weber. Switch back to open it.');
    await act(async () => pressAlert('Switch Back'));
    expect([what, await arrival(route)]).toEqual([what, route]);
    expect(app.store.getState().user.isViewingAsUserId).toBeUndefined();
    await viewAs();
  }
});

test('without a network, what the app knows opens, and a plain word stands in for the rest', async () => {
  await start();
  await logIn();
  // These look-ups need the network, so they come before it fails. They are what lets the app open
  // the targets afterwards.
  for (const [, path] of targets) await lookUpLink(app.store, `${app.site.url}${path}`);
  // The predicate is true for every request, so the site fails them all, and the phone reports
  // that it is offline besides.
  app.site.fail(() => true, 'dropped connection');
  await act(async () => playPhone.setOffline());
  for (const [what, path, route] of targets)
    for (const [way, come] of Object.entries(ways)) {
      await come(path);
      expect([`${way} to ${what}`, await arrival(route)]).toEqual([`${way} to ${what}`, route]);
      await closeScreens();
    }
  // This member isn't among the targets and was never looked up. A link to it gets an alert, while
  // a push message leads to the list of notifications.
  await follow('/members/rosa/');
  expect((await waitForAlert()).title).toBe('No Connection');
  closeAlerts();
  await tapPush('/members/rosa/');
  expect(await arrival('HomeNotificationsScreen')).toBe('HomeNotificationsScreen');
});

test.each(Object.entries(ways))(
  'a %s opens after the next login where it meets a session that has ended',
  async (_way, come) => {
    await start();
    await logIn();
    // Refusing the access token alone could still be mended with the refresh token. With both
    // refused, the session is over and the login form has to appear.
    for (const kind of ['access', 'refresh'] as const) app.site.sessions.refuse(kind);
    await come('/members/mara/messages/view/2/');
    await screen.findByText('Forgot Password?');
    await act(() => app.logIn());
    expect(await arrival('MessagesCreatePostScreen')).toBe('MessagesCreatePostScreen');
  },
);

test('a push message that started the app opens without a network too', async () => {
  const [[, path, route]] = targets as [(typeof targets)[0]];
  const link = `${app.site.url}${path}`;
  await start();
  await logIn();
  // Done while the network is there, so that the next run can open the link from what this one
  // stored.
  await lookUpLink(app.store, link);
  await close();
  playPhone.setOffline();
  // The message that starts the app is handed over as JSON text. It and the missing network have
  // to be set before start, since the app reads them as it opens.
  playPhone.setTraits({ push: JSON.stringify({ notification: { title: 'News', body: 'Hello' }, data: { link } }) });
  await start();
  expect(await arrival(route)).toBe(route);
});

test.each([
  ['opens', 'another screen'],
  ['opens', 'an editor that takes the keyboard by itself'],
  ['opens nothing, and stays unread,', 'somebody who is writing'],
])('a push message that the site takes long to look up %s over %s', async (what, over) => {
  // The flags come from the words of the table: 'opens' has to match exactly, so the row with
  // 'opens nothing, and stays unread,' gives false. Rewording a row can change its test.
  const [seesEditor, opens] = [over !== 'another screen', what === 'opens'];
  // The keyboard's events set what isVisible returns, so the app sees a keyboard that comes and
  // goes with the focus.
  const keyboard = jest.spyOn(Keyboard, 'isVisible');
  const moves = ['keyboardDidShow', 'keyboardDidHide'].map((move) =>
    DeviceEventEmitter.addListener(move, () => keyboard.mockReturnValue(move === 'keyboardDidShow')),
  );
  await start();
  await logIn();
  if (seesEditor) await go('ActivitiesCreatePostScreen');
  const held = app.site.hold('POST tessarine-app/core/v1/bulk-url-details', 1);
  await tapPush('/members/rosa/', '1001');
  // The look-up has reached the site and waits there. What the person does next therefore falls
  // between the tap and the answer.
  await held.arrived;
  if (seesEditor) await until(() => Keyboard.isVisible());
  else await go('ForumsScreen');
  // The editor and its keyboard are the same in the last two rows. What differs is the typed text,
  // so that is what keeps the message from opening.
  if (!opens) await fireEvent.changeText(screen.getByTestId('rich-text-editor'), 'Hi');
  const before = routeName();
  const route = opens ? 'ProfileScreen' : before;
  await act(held.release);
  // This action comes whether or not a screen opens. Waiting for it first gives the check for a
  // missing NOTIFICATION_MARK its meaning, since the tap has been dealt with by then.
  await waitFor(() => expect(app.types).toContain('ON_LOAD_NOTIFICATION_AFTER_CLICK'));
  expect([await arrival(route!), app.types.includes('NOTIFICATION_MARK')]).toEqual([route, opens]);
  moves.forEach((move) => move.remove());
  keyboard.mockRestore();
});

test.each(['activation', 'invitation'])(
  'a link to an account opens also after a logout, and says what to do to a member: %s',
  async (kind) => {
    const shows = () =>
      kind === 'activation' ? screen.findByText('Verification Code') : screen.findByPlaceholderText('Enter email');
    await start();
    await logIn();
    await accountLink(kind);
    expect((await waitForAlert()).message).toMatch(/log out first/);
    closeAlerts();

    await logOut();
    await accountLink(kind);
    await shows();
    // Leaves the account screen, so that the button for guests can be reached again.
    await act(async () => getNavigationService().dispatch(CommonActions.goBack()));
    await enterAsGuest();
    await go('ForumsScreen');
    await accountLink(kind);
    await shows();
    // The form shows while the current route is still ForumsScreen, so it lies over the guest's
    // screens and doesn't replace them.
    expect(routeName()).toBe('ForumsScreen');
  },
);

test('what belongs in the browser opens there in any state', async () => {
  await start();
  // Grows over all three states and is compared as a whole, so an address that is handed to the
  // phone twice fails as well. After the last round it holds six entries.
  const opened: string[] = [];
  const opensOutside = async () => {
    for (const url of [`${app.site.url}/shop/seeds/`, 'mailto:mara@garden.example']) {
      await act(async () => playPhone.openLink(url));
      opened.push(url);
      await waitFor(() => expect(playPhone.openedUrls).toEqual(opened));
    }
  };
  await opensOutside();
  await enterAsGuest();
  await opensOutside();
  await logIn();
  await opensOutside();
});
