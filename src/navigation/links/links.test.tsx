/*
 * Checks how links to the site are looked up ahead and what a tap on one opens, using the app's
 * store while the tests hold back, delay or fail the site's answers. A look-up leaves its result
 * in `urls`, where a later tap finds it, and `asked` shows how many requests that took.
 * `openScreen` renders the hook and puts a new list in `opened`, so names count from the latest
 * screen on. Answers come in their own time, so a test awaits `isIdle`, the promise of the tap or
 * `waitFor` before it judges.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Keyboard } from 'react-native';
import { Provider } from 'react-redux';
import type { BlogPost } from '@/api/records';
import { activityActions } from '@/activity/actions';
import { topicsActions } from '@/forums/topic/actions';
import {
  bulkRecourcesByUrlRequest,
  getNavigationService,
  lookUpLinks,
  navigateToProfile,
  useDeeplinkClickHandler,
} from '@/navigation';
import type { ScreenInputs } from '@/navigation';
import { createContainer, type Opened } from '@/navigation/testing';
import { isAndroid } from '@/platform/os';
import { playPhone } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { ModalContext, ModalType, type ModalControls } from '@/ui/modals';
import { setUpApp } from '@/app/testing';
import { aMomentLater } from '@/app/testing/person';

const app = setUpApp();
const LOOK_UP = 'POST tessarine-app/core/v1/bulk-url-details';
const urls = () => app.store.getState().urls;
/**
 * One list of addresses per request, so the length counts requests, not links.
 */
const asked = () => app.site.sent(LOOK_UP).map(({ body }) => (body as { urls: string[] }).urls);
const page = (path: string) => `${app.site.url}${path}`;
/**
 * Belongs after the dispatch that starts a look-up. Where no address is left to ask about,
 * `loading` isn't raised at all and this is over at once.
 */
const isIdle = () => waitFor(() => expect(urls().loading).toBe(false));

const openLogin = jest.fn();
let opened: Opened[];
let screens: object;
const openedNames = () => opened.map(({ name }) => name);

/** What a screen with links in it is given. */
const openScreen = async () => {
  const { container, ...notes } = createContainer();
  opened = notes.opened;
  // Kept for the test that hands the same screens to the navigation service as well.
  screens = container;
  const modal = { type: ModalType.auth, showModal: openLogin } as unknown as ModalControls;
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={app.store}>
      <ModalContext value={modal}>{children}</ModalContext>
    </Provider>
  );
  const navigation = container as unknown as ScreenInputs['navigation'];
  return renderHook(() => useDeeplinkClickHandler(navigation), { wrapper });
};

// The site answers when it likes, not within the steps of a test.
beforeAll(() => void Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false }));
beforeEach(async () => {
  openLogin.mockClear();
  await app.launch();
  await app.start();
  await app.logIn();
});

describe('links in what a screen shows', () => {
  // Five links of which two get asked about: the journal post is there twice, and the activity and
  // the picture are left out. The sizes 2 and 3 further down rest on this.
  const content = () =>
    ['/journal/journal-1/', '/forums/discussion/1', '/journal/journal-1/', '/activity/3/', '/roses.jpg']
      .map((path) => `<a href="${page(path)}">…</a>`)
      .join(' ');

  test('are looked up once, so that a tap asks the site nothing, also after a restart', async () => {
    // Adds three addresses to the five links. The one elsewhere lacks the site's host and drops
    // out, `&#038;` is read as `&`, and `plan.JPG` stays because the endings of pictures are
    // compared in lower case only. The bracket and full stop behind it are not part of the
    // address. That leaves four.
    const text = `${content()} https://elsewhere.example/ ${page('/?a=1&#038;b=2')} (see ${page('/plan.JPG')}).`;
    // The second pass finds all four addresses in `byUrl` and so sends nothing, which is why one
    // request is expected after two dispatches.
    for (let time = 0; time < 2; time += 1) {
      app.store.dispatch(bulkRecourcesByUrlRequest(text));
      await isIdle();
    }
    const wanted = ['/journal/journal-1/', '/forums/discussion/1', '/?a=1&b=2', '/plan.JPG'];
    expect(asked()).toEqual([wanted.map(page)]);

    // After this launch the tap can only be answered from what was saved, as the count of requests
    // stays at one.
    await app.launch();
    const { result } = await openScreen();
    await result.current.attemptDeepLink()(undefined, page('/journal/journal-1/'));
    expect(openedNames()).toEqual(['BlogSingleDeeplink']);
    expect(asked()).toHaveLength(1);
  });

  test('are looked up in the blocks of app pages too, and forgotten on logout', async () => {
    const quickLinks = {
      type: 'tqapp/qlinks',
      data: { quick_links: [{ data: { url: page('/groups/bee-friends/') } }] },
    };
    const blocks = [quickLinks, { type: 'core/html', render: content() }];
    app.store.dispatch(makeAction(ActionTypes.BLOCK_DATA_REQUEST_SUCCESS, { id: 1, data: { content: blocks } }));
    await isIdle();
    // The group from the quick links, the post and the discussion: addresses are taken from the
    // data of a native block as well as from rendered HTML.
    expect([...urls().byUrl.keys()]).toHaveLength(3);

    // The answer is held so that the logout surely falls between request and answer. The look-up
    // ends with the logout, and an answer released afterwards must not fill the emptied `byUrl`
    // with what the former member could see.
    const held = app.site.hold(LOOK_UP);
    app.store.dispatch(bulkRecourcesByUrlRequest(page('/courses/1')));
    await held.arrived;
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    await held.release();
    expect(urls()).toMatchObject({ loading: false, errorMessage: '', byUrl: { size: 0 } });
  });

  test('stay as they are when the site can’t tell', async () => {
    app.site.fail(LOOK_UP, { status: 500, code: 'broken', message: 'Out of order' });
    app.store.dispatch(bulkRecourcesByUrlRequest(content()));
    await isIdle();
    // With nothing stored for them, these links count as unknown and will be asked about in the
    // next look-up.
    expect(urls()).toMatchObject({ errorMessage: 'Out of order', byUrl: { size: 0 } });
  });

  test('are looked up for lists, unless the list is given up', async () => {
    const lookUpTexts = lookUpLinks((item: { text: string }) => item.text);
    // Subscribes by hand, as the loader of a list would, so that the test can also unsubscribe.
    const lookUp = (text: string) => lookUpTexts([{ text }], app.store.getState()).subscribe(app.store.dispatch);
    lookUp('no links');
    // Without addresses the look-up still emits its loading action, but an empty success follows
    // in the same step, so there is nothing to wait for.
    expect(urls().loading).toBe(false);
    lookUp(content());
    expect(urls().loading).toBe(true);
    await isIdle();
    expect(urls().byUrl.size).toBe(2);

    // Unsubscribing cuts off the action that would end the loading. The `bulkResources` epic hears
    // of it and sends an empty success instead: `loading` falls, and the two known records stay.
    lookUp(page('/courses/1')).unsubscribe();
    expect(urls()).toMatchObject({ loading: false, byUrl: { size: 2 } });
  });
});

describe('a tap on a link', () => {
  type Access = { can_access?: boolean };
  const tap = ({ result }: Awaited<ReturnType<typeof openScreen>>, url: string, noExternal = false, access?: Access) =>
    result.current.attemptDeepLink(noExternal)(undefined, url, access);
  const post = () => page('/journal/journal-1/');
  const topic = () => page(`/forums/discussion/${app.site.db.topics[0]!.id}`);

  test('that the site has to be asked about waits for its own answer, whatever else is looked up', async () => {
    const screen = await openScreen();
    const held = app.site.hold(LOOK_UP, 1);
    const answer = tap(screen, post());
    const shown = (waiting: object) => waitFor(() => expect(screen.result.current).toMatchObject(waiting));
    await shown({ loadingDeepLink: post(), queuedLinkClickEvent: { url: post() } });
    await held.arrived;
    // Only the request of the tap is held, so this second look-up finishes and `loading` falls to
    // false. A tap that merely waited for `loading` would go on here, without its own answer.
    app.store.dispatch(bulkRecourcesByUrlRequest(topic()));
    await isIdle();
    expect(openedNames()).toEqual([]);
    await held.release();
    expect(await answer).toBe(true);
    expect(openedNames()).toEqual(['BlogSingleDeeplink']);
    await shown({ loadingDeepLink: undefined, queuedLinkClickEvent: undefined });
  });

  test('gives way to the next tap, and is forgotten with its screen', async () => {
    const screen = await openScreen();
    app.site.fail(LOOK_UP, { late: 100 });
    const first = tap(screen, post());
    await tap(screen, topic());
    // The first tap is awaited too, so that its late answer has had its chance to open something
    // before the list is read.
    await first;
    expect(openedNames()).toEqual(['TopicsSingleScreen']);

    const last = tap(screen, page('/courses/1'));
    await screen.unmount();
    // The promise still settles after the screen is gone; only then does an unchanged list prove
    // that the answer opened nothing.
    await last;
    expect(openedNames()).toEqual(['TopicsSingleScreen']);
  });

  test('opens it once where a second one follows at once', async () => {
    const screen = await openScreen();
    await tap(screen, post());
    await tap(screen, post());
    expect(openedNames()).toEqual(['BlogSingleDeeplink']);
    // A different link is not held back by the tap before it. Of the four taps only the second is
    // dropped, as it repeats the first at once.
    await tap(screen, topic());
    aMomentLater();
    await tap(screen, post());
    expect(openedNames()).toEqual(['BlogSingleDeeplink', 'TopicsSingleScreen', 'BlogSingleDeeplink']);
    jest.restoreAllMocks();
  });

  test('keeps to the app’s own screens where it was meant to, and leaves other pages to its caller', async () => {
    const screen = await openScreen();
    app.site.fail(LOOK_UP, 'dropped connection');
    expect(await tap(screen, post(), true)).toBe(false);
    expect(openedNames()).toEqual([]);
    // False means that no screen of the app was found for the link, not that nothing opens: the
    // page may follow after the answer, hence the wait below.
    expect(await tap(screen, post())).toBe(false);
    await waitFor(() => expect(openedNames()).toEqual(['PageScreen']));
  });

  test('on another site waits while links are looked up, which one of them may turn out to be', async () => {
    const screen = await openScreen();
    app.site.fail(LOOK_UP, { late: 50 });
    app.store.dispatch(bulkRecourcesByUrlRequest(topic()));
    const answer = tap(screen, 'https://elsewhere.example/');
    // Looked at before the tap is awaited, while the late answer is still on its way.
    expect(openedNames()).toEqual([]);
    await answer;
    await waitFor(() => expect(opened).toMatchObject([{ params: { url: 'https://elsewhere.example/' } }]));
  });

  test('asks again about what was closed or missing, and what the app knows stands in for a lost answer', async () => {
    const { posts } = app.site.db;
    const [closed, missing] = posts;
    Object.assign(closed!, { isRestricted: true });
    app.site.db.posts = posts.filter((one) => one !== missing);
    const links = [closed!, missing!].map(({ slug }) => page(`/journal/${slug}/`));
    // Renders a new screen for each round, so the result holds the two taps of that round only.
    // The second value is undefined where the screen was given no post.
    const tapBoth = async () => {
      const screen = await openScreen();
      for (const link of links) await tap(screen, link);
      return opened.map(({ name, params }) => [name, (params as { blog?: BlogPost })?.blog?.tq_access?.can_access]);
    };
    const refusals = [['BlogSingleDeeplink', false], ['ContentUnavailableScreen']];
    expect(await tapBoth()).toMatchObject(refusals);
    // With the connection gone the refusals from the first round are repeated, instead of both
    // links ending as plain web pages.
    const mend = app.site.fail(LOOK_UP, 'dropped connection');
    expect(await tapBoth()).toMatchObject(refusals);
    mend();

    await app.launch();
    Object.assign(closed!, { isRestricted: false });
    app.site.db.posts = posts;
    const opens = [
      ['BlogSingleDeeplink', true],
      ['BlogSingleDeeplink', true],
    ];
    expect(await tapBoth()).toEqual(opens);
    // Both links are known to be open by now, so another round must leave this count as it is.
    // Refused links, in contrast, were asked about again after the launch.
    const count = asked().length;
    expect(await tapBoth()).toEqual(opens);
    expect(asked()).toHaveLength(count);
  });

  test('to a post that was deleted since says that it is gone', async () => {
    const screen = await openScreen();
    const [mine, other] = app.site.db.activity.filter(({ author }) => author === 1);
    for (const { id } of [mine!, other!]) await tap(screen, page(`/activity/${id}/`));
    app.store.dispatch(activityActions.deleteActivityRequest(mine!.id));
    await waitFor(() => expect(app.types).toContain('ACTIVITY_DELETE_SUCCESS'));
    // The same two links are tapped again, and without a pause they could be taken for repeated
    // taps.
    aMomentLater();
    for (const { id } of [mine!, other!]) await tap(screen, page(`/activity/${id}/`));
    const opens = 'ActivitySingleScreen';
    expect(openedNames()).toEqual([opens, opens, 'ContentUnavailableScreen', opens]);
    // Two requests in the first round and one in the second, for the deleted activity. The other
    // one opens from what is known.
    expect(asked()).toHaveLength(3);
    jest.restoreAllMocks();
  });

  test.each([
    ['link', 'another screen'],
    ['link', 'writing'],
    ['discussion', 'another screen'],
    ['profile', 'another screen'],
    ["discussion's editor", 'another screen'],
  ])('on a %s opens nothing over %s that somebody has gone on to', async (what, next) => {
    const screen = await openScreen();
    let key = 'feed';
    // Reads `key` at the time of the call, so changing the variable later is enough to move the
    // member to another screen.
    getNavigationService().setNavigator({ ...screens, getCurrentRoute: () => ({ key }) } as never);
    // Pairs the request to hold with the step that sends it. The hold must be in place before
    // `open` runs.
    const [route, open] = {
      link: [LOOK_UP, () => tap(screen, post())],
      discussion: [
        'GET tessarine/v1/topics/:id',
        () => app.store.dispatch(topicsActions.navigateToTopic(app.site.db.topics[0]!.id)),
      ],
      profile: [
        'GET tessarine/v1/members/:id',
        () => app.store.dispatch(navigateToProfile(undefined, undefined, { id: 9 })),
      ],
      "discussion's editor": [
        'GET tessarine/v1/topics/:id',
        () =>
          app.store.dispatch(topicsActions.navigateToAddTopic(app.site.db.topics[0]!.id, app.site.db.topics[0]!.forum)),
      ],
    }[what]! as [string, () => unknown];
    const held = app.site.hold(route, 1);
    const answer = open();
    await held.arrived;
    const keyboard = jest.spyOn(Keyboard, 'isVisible').mockReturnValue(next === 'writing');
    // Left alone in the case of writing, so that only the visible keyboard can keep the link from
    // opening.
    if (next !== 'writing') key = 'editor';
    await held.release();
    await answer;
    // Makes sure that the answer has reached the store. Before that, an empty list would prove
    // nothing.
    await waitFor(() => expect(app.types.at(-1)).toMatch(/SUCCESS/));
    expect(openedNames()).toEqual([]);
    keyboard.mockRestore();
    getNavigationService().setNavigator();
  });

  test('by a guest to their own profile opens the login', async () => {
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    const screen = await openScreen();
    expect(await tap(screen, page('/tqapp/profile/'))).toBe(true);
    await waitFor(() => expect(openLogin).toHaveBeenCalledTimes(1));
    // The login comes without asking the site, and no screen is opened beneath it.
    expect([asked(), opened]).toEqual([[], []]);
  });

  test('in a web view is told from what the page loads by itself', async () => {
    const screen = await openScreen();
    const loads = (url: string, navigationType: string, loading = false) =>
      screen.result.current.onShouldStartLoadWithRequest({ url, navigationType, loading });
    const url = 'https://elsewhere.example/';
    expect(loads('about:blank', 'other')).toBe(true);
    expect(loads(url, 'reload')).toBe(true);
    // Just drawn, or still loading: the phones tell it in different ways.
    expect(loads(url, 'click', true)).toBe(true);
    // A telephone link goes to the phone even from a page just drawn, and the web view is told not
    // to load it.
    expect(loads('tel:+49123', 'click')).toBe(false);
    await waitFor(() => expect(playPhone.openedUrls).toEqual(['tel:+49123']));

    const now = Date.now();
    // Moves the clock on by 2.5 seconds, so the page no longer counts as just drawn. A click then
    // goes to the app, unless the page is still loading. Hence two clicks, but one `PageScreen`.
    jest.spyOn(Date, 'now').mockReturnValue(now + 2500);
    expect(loads(url, 'click')).toBe(false);
    expect(loads(url, 'click', true)).toBe(true);
    jest.restoreAllMocks();
    await waitFor(() => expect(openedNames()).toEqual(['PageScreen']));
  });

  test('in a web view of custom code is known on Android by the press alone', async () => {
    const screen = await openScreen();
    const loads = (isAfterPress: boolean) =>
      screen.result.current.onShouldStartLoadWithRequest({
        url: 'https://elsewhere.example/',
        navigationType: 'other',
        isAfterPress,
      });
    // The type is `other` both times, so only the press differs. On Android the pressed link is
    // kept from the web view and opened by the app; elsewhere both load in place.
    expect([loads(false), loads(true)]).toEqual([true, !isAndroid]);
    await waitFor(() => expect(openedNames()).toEqual(isAndroid ? ['PageScreen'] : []));
  });
});
