/*
 * Runs the whole app against a test site and looks at what a lost network does to a row of
 * screens. The first test lets each screen settle, drops the line and restores it, then compares
 * texts, requests and web views with those from before. The second opens screens while there is no
 * network and expects their content once it returns. Findings are gathered under the screen's name
 * and checked at the end, so that one run can report several screens.
 */
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { go } from '@/app/testing/person';
import { getNavigationService, type RouteName } from '@/navigation';
import { playPhone } from '@/platform/testing';
import { reloads } from '@/platform/webView/index.fake';
import type { SiteRequest } from '../../../site/server/route';

const app = setUpApp();
const open = setUpOpening(app);

/**
 * This and `follow` return functions, because the table below is built before the tests run:
 * neither navigation nor the site's address is touched until a test calls them.
 */
const at = (name: RouteName, params?: object) => () => go(name, params);
const follow = (path: string) => () => act(async () => playPhone.openLink(`${app.site.url}${path}`));
const searchMembers = async () => {
  await go('MembersScreen');
  await fireEvent.changeText(await screen.findByPlaceholderText('Search'), 'Jonas');
  // Jonas may stand in the unfiltered list as well. That another member has gone is the sign that
  // the search took effect.
  await waitFor(() => expect(screen.queryByText('Hannah Schuster')).toBeNull());
};

/** What is opened, how, and the last of it to come. */
const screens: [what: string, open: () => Promise<unknown>, shows: string | RegExp][] = [
  ['a web page', () => go('PageScreen', { url: `${app.site.url}/handbook/`, title: 'Handbook' }), 'Handbook'],
  ['an article', at('BlogSingleScreen', { id: 7002 }), 'Related Posts'],
  ['a post with comments', at('ActivitySingleScreen', { id: 2002 }), 'Yuki Tanaka'],
  ['a discussion with replies', follow('/forums/discussion/1001/'), /^Radishes! Four/],
  ['a group', follow('/groups/balcony-growers/'), /^Nine floors up/],
  ['a member', follow('/members/jonas/'), 'Timeline'],
  ['a conversation', at('MessagesCreatePostScreen', { threadId: 2 }), /^Thank you for the bug report/],
  ['a course', at('CoursesSingleScreen', { id: 3001 }), 'Course Content'],
  ['a topic', at('LearnTopicSingleScreen', { courseId: 3001, lessonId: 4002, id: 4003 }), 'Mark Incomplete'],
  ['a quiz', at('QuizSingleScreen', { quizId: 6005, courseId: 3018, parentId: null }), 'Start Quiz'],
  ['a search', searchMembers, 'Jonas Weber'],
  ['the photos', at('GlobalPhotos'), 'My Photos'],
  ['an app page', at('BlockScreen', { id: 951 }), 'Talked about'],
];

/**
 * Takes just the string parts of each text element, leaving out elements nested in it.
 */
const read = () =>
  screen
    .getAllByText(/./)
    .flatMap(({ children }) => children.filter((part) => typeof part === 'string'))
    // "3 minutes ago" may become four meanwhile.
    .filter((text) => !text.endsWith(' ago'));
/**
 * Includes web views that are hidden, and gives an empty list where there are none.
 */
const pages = () => screen.queryAllByTestId('web-view', { includeHiddenElements: true });

/** Lists ask for their first page, in case somebody has written meanwhile, and the app asks who is there. */
const isForNews = ({ path }: SiteRequest) =>
  /\/(activity|members|members\/presence|media|media\/details|ping)$/.test(path);
/**
 * The tests note this list's length and later slice from there to get what was asked since.
 */
const asked = () =>
  app.site.requests.filter((request) => !isForNews(request)).map(({ method, url }) => `${method} ${url}`);

/** Until the site is asked for nothing more. */
const quiet = async () => {
  // Each round adds one request of its own, the ping. With a count of 12, a length of 13 means
  // that nobody else asked, while 14 sets `calm` back. Ten calm rounds in a row, or nine after a
  // reset, end the wait.
  for (let calm = 0, count = 0; calm < 10; calm++) {
    await act(() => fetch(`${app.site.url}/ping`));
    if (app.site.requests.length > count + 1) calm = 0;
    count = app.site.requests.length;
  }
};

test('where the line drops for a second, nothing is asked for again and nothing is gone', async () => {
  await open();
  const lost: Record<string, object> = {};
  for (const [what, openScreen, shows] of screens) {
    // Back to the first screen, so that texts and web views of the screen before do not mix with
    // the next.
    await act(async () => getNavigationService().dispatch(StackActions.popToTop()));
    const opened = asked().length;
    await openScreen();
    await screen.findAllByText(shows);
    await quiet();
    for (const page of pages()) await fireEvent(page, 'load');
    // The drop under the screen before may still be spoken of.
    await waitFor(() => expect(screen.queryByText('Back online')).toBeNull());
    // Taken after the quiet, or late first requests would look like consequences of the drop.
    const before = { texts: read(), pages: pages(), asked: asked().slice(opened) };

    // Two separate acts, so that the app renders its offline state before the line is back.
    await act(async () => playPhone.setOffline());
    await act(async () => playPhone.setOnline());
    await quiet();
    const texts = read();
    // Requests are counted from the snapshot on: with `opened` at 40 and 6 asked before the drop,
    // from index 46. Only a repeat of one of those 6 is held against the screen; a new address is
    // not. Web views are compared by identity, so a remounted one counts as made anew. `splice(0)`
    // also empties the shared list for the next screen.
    const found = {
      gone: before.texts.filter((text) => !texts.includes(text)),
      askedAgain: asked()
        .slice(opened + before.asked.length)
        .filter((request) => before.asked.includes(request)),
      pagesMadeAnew: before.pages.filter((page) => !pages().includes(page)).length,
      reloads: reloads.splice(0),
    };
    // Empty lists vanish when flattened and a count of 0 is falsy, so an untouched screen leaves
    // no entry.
    if (Object.values(found).flat().some(Boolean)) lost[what] = found;
  }
  expect(lost).toEqual({});
}, 300_000);

test('what is opened without a network comes with it', async () => {
  await open();
  // Leaves the screens that are opened by an id in the app, such as the article, the conversation
  // and the quiz.
  const byId = screens.filter(([what]) => !/web page|discussion|group|member|search|photos/.test(what));
  const missing: string[] = [];
  for (const [what, openScreen, shows] of byId) {
    await act(async () => getNavigationService().dispatch(StackActions.popToTop()));
    const heal = app.site.fail(({ method }) => method === 'GET', 'dropped connection');
    await act(async () => playPhone.setOffline());
    await openScreen();
    await quiet();
    // The name stands on both sides so that a failure tells which screen it was. The check itself
    // makes sure that the text was not already there before the network came back.
    expect([what, screen.queryAllByText(shows)]).toEqual([what, []]);
    // The site answers again before the phone is told that it is online, so that requests set off
    // by this news succeed.
    heal();
    await act(async () => playPhone.setOnline());
    // A text that does not come is noted, and the loop goes on to the next screen.
    await screen.findAllByText(shows).catch(() => missing.push(what));
  }
  expect(missing).toEqual([]);
}, 300_000);
