/*
 * Runs the whole app against a simulated site and checks what a page built from blocks shows, in
 * particular the widgets that list topics, forums, groups and the like. `seed` puts a page into
 * the site's data, `open` brings the app to a member's session and goes to that page, and the
 * tests then read the screen, the current route or the store. The page is fetched when it is
 * opened, so the content has to be seeded before `open`, except where a missing page is the case
 * under test. Changes made to `app.site.db` later reach the screen only through a new request.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { isAndroid } from '@/platform/os';
import { playPhone } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { widget } from '../../../site/data/appPages';
import { block, group, paragraph, quote, type Block } from '../../../site/data/blocks';
import { pageActions } from '../actions';
import { styleOf } from '../testing';

const PAGE = 'GET wp/v2/app_pages/:id';

const app = setUpApp();
const openAsMember = setUpOpening(app);

/**
 * The id 9 is the one that `open` asks for by default. The page goes to the end of the list, which
 * is why later steps reach it with `appPages.at(-1)`.
 */
const seed = (content: Block[]) => app.site.db.appPages.push({ id: 9, title: 'Nine', content, isRestricted: false });
const open = async (params: object = { id: 9 }) => {
  await openAsMember();
  await act(async () => getNavigationService().navigate('BlockScreen', params));
};
const shownRoute = () => getNavigationService().getNavigator()?.getCurrentRoute()?.name;
const isOn = (name: string) => waitFor(() => expect(shownRoute()).toBe(name));
const goBack = () => act(async () => getNavigationService().getNavigator()?.goBack());

// A row holds the kind, a text that finds one item, the route of that item and the route of the
// full list. Texts that vary are patterns: `/\d Discussions?$/` fits both "1 Discussion" and "12
// Discussions".
test.each([
  ['topics', 'Do you really pinch out the side shoots?', 'TopicsSingleScreen', 'HomeTopicsScreen'],
  ['forums', /\d Discussions?$/, 'ForumsSingleScreen', 'HomeForumsScreen'],
  ['groups', 'Balcony Growers', 'GroupsSingleScreen', 'HomeGroupsScreen'],
  ['courses', 'Winter salads', 'CoursesSingleScreen', 'CoursesScreen'],
  ['posts', /^[A-Z]\S+ [A-Z]\S+$/, 'BlogSingleScreen', 'HomeBlogScreen'],
  ['activity', '2 hours ago', 'ActivitySingleScreen', 'HomeActivityScreen'],
] as const)('the %s widget opens its item and its list', async (kind, item, single, all) => {
  seed([widget(kind, 'Title', { per_page: 1 })]);
  await open();
  await fireEvent.press(await screen.findByText('See all'));
  await isOn(all);
  await goBack();
  await isOn('BlockScreen');
  // The same text may stand on the screen more than once, so the last match is pressed;
  // `findByText` would throw on a second one.
  await fireEvent.press((await screen.findAllByText(item)).at(-1)!);
  await waitFor(() => expect(shownRoute()).toBe(single));
});

test('empty and failed widgets show nothing, and custom code replaces parts of page and widgets', async () => {
  const { appPagesHooksApi, screenHooksApi, blockScreenHooksApi } = getExternalCodeSetup();
  appPagesHooksApi.setTopicsWidgetTitle(({ title, topics }) => <Text>{`${topics.length} in ${title}`}</Text>);
  screenHooksApi.usersWidgetIconRenderer = () => <Text>An icon</Text>;
  blockScreenHooksApi.setBeforeBlockList(() => <Text>First of all</Text>);
  // The spread keeps the shape of a real widget and swaps its data for a route that leads nowhere,
  // so this one fails while the groups widget, searching for "zzzz", gets an empty answer.
  const lost = { ...widget('forums', ''), data: { title: 'Lost', data_source: { route: '/nowhere/v1/at-all' } } };
  seed([lost, widget('groups', 'Empty', { search: 'zzzz' }), widget('topics', 'Talk'), widget('members', 'People')]);
  await open();

  for (const text of ['3 in Talk', 'An icon', 'First of all']) await screen.findByText(text);
  // `queryByText` looks just once, so the absence means something only after the texts of the
  // other widgets have been awaited.
  expect(screen.queryByText(/^(Lost|Empty)$/)).toBeNull();
});

test('widgets that got no answer come back with the network', async () => {
  seed([widget('groups', 'Groups', { per_page: 1 })]);
  await openAsMember();
  // The failure is set up after the member's session has opened and before the page is visited, so
  // `open`, which does both in one go, can't be used here.
  const mend = app.site.fail('POST tessarine-app/v1/batch', { status: 502 });
  await act(async () => getNavigationService().navigate('BlockScreen', { id: 9 }));
  // The failed load must be in the store before the network changes, or the test would not show
  // that a failed widget is loaded again.
  await waitFor(() => expect(app.store.getState().blockLoadableDataError.size).toBe(1));
  await act(async () => playPhone.setOffline());
  // The site is mended while the phone is still offline, so that what follows tests the return of
  // the network.
  mend();
  await act(async () => playPhone.setOnline());
  expect(await screen.findByText('Balcony Growers')).toBeTruthy();
});

test('a page that was seen before comes with new lists, also those within columns, quotes and covers', async () => {
  // Each column is a list of blocks, and the second one hides a widget one level deeper, in a
  // group. With the quote and the cover that makes four widgets, hence four times "See all".
  const columns = [[paragraph('Left')], [widget('groups', 'Groups'), group([widget('members', 'Members')])]];
  seed([
    block('core/columns', { data: columns }),
    quote([widget('topics', 'Topics', { per_page: 1 })], ''),
    block('core/cover', { coverData: [widget('forums', 'Forums')] }),
  ]);
  await open();
  await waitFor(() => expect(screen.getAllByText('See all')).toHaveLength(4));
  await goBack();

  // The title changes at the site between the two visits, so "Fresh today" can't come from what
  // the first visit has stored.
  app.site.db.topics.find(({ title }) => title.startsWith('Do you really pinch'))!.title = 'Fresh today';
  await act(async () => getNavigationService().navigate('BlockScreen', { id: 9 }));
  expect(await screen.findByText('Fresh today')).toBeTruthy();
});

test('in a dark group, the texts of a widget are light unless it has a light ground of its own', async () => {
  const activity = widget('activity', 'Just now', { per_page: 1 });
  // The three copies cover no ground of their own, a dark one and a light one. The first two must
  // give white text; on `#ffffff` the colour must start with a digit from 0 to 3, which `#222222`
  // would pass and `#ffffff` would not.
  const on = (backgroundColor: string) => ({ ...activity, style: { backgroundColor } });
  seed([group([activity, on('#222222'), on('#ffffff')], { backgroundColor: '#111111' })]);
  await open();
  await waitFor(() => expect(screen.getAllByText('Jonas Weber')).toHaveLength(3));
  const colors = screen.getAllByText('Jonas Weber').map((name) => styleOf(name).color);
  expect(colors).toEqual(['#ffffff', '#ffffff', expect.stringMatching(/^#[0-3]/)]);
});

test('in a dark group, the titles and names of all widgets are light', async () => {
  const texts = {
    topics: 'Do you really pinch out the side shoots?',
    forums: 'Vegetable beds',
    groups: 'Balcony Growers',
    courses: 'Winter salads',
    posts: 'Orvane turns three',
    notifications: 'Frost tonight',
  };
  const kinds = Object.keys(texts) as (keyof typeof texts)[];
  const widgets = kinds.map((kind) => widget(kind, `All ${kind}`, { per_page: 4 }));
  seed([group(widgets, { backgroundColor: '#111111' })]);
  await open();
  for (const text of [...kinds.map((kind) => `All ${kind}`), ...Object.values(texts), 'Kenji Mori']) {
    // Comparing pairs puts the text into the failure message, which tells which of the thirteen
    // has the wrong colour.
    expect([text, styleOf(await screen.findByText(text)).color]).toEqual([text, '#ffffff']);
  }
});

test('a page that didn’t come can be asked for again, and is renewed after a report', async () => {
  // Nothing is seeded yet, so the request for page 9 fails and the button to retry appears.
  await open();
  const retry = await screen.findByText('Retry');
  seed([paragraph('At last')]);
  await fireEvent.press(retry);
  await screen.findByText('At last');

  app.site.db.appPages.at(-1)!.content = [paragraph('Tidied')];
  await act(async () => app.store.dispatch(makeAction(ActionTypes.REPORT_CONTENT_SUCCESS)));
  expect(await screen.findByText('Tidied')).toBeTruthy();
});

test('a widget that the site adds below the first five loads, though the stored page had asked for its chunk', async () => {
  const words = ['a', 'b', 'c', 'd', 'e'].map((letter) => paragraph(letter));
  // Nothing is laid out in a test, so the event is fired by hand on the nearest ancestor of the
  // text that listens for `onLayout`.
  const layOut = async (text: string) => {
    let row = (await screen.findByText(text)).parent;
    while (row && !row.props.onLayout) row = row.parent;
    await fireEvent(row!, 'layout', { nativeEvent: { layout: { width: 390, height: 20 } } });
  };
  seed([...words, paragraph('Old')]);
  await open();
  for (const text of ['a', 'b', 'c', 'd', 'e', 'Old']) await layOut(text);

  // The new widget takes the seventh place, below rows that have already reported their layout,
  // and so can't count on another layout event from them.
  app.site.db.appPages.at(-1)!.content = [...words, paragraph('Old'), widget('groups', 'New', { per_page: 1 })];
  await act(async () => app.store.dispatch(pageActions.blockDataRequest(9)));
  expect(await screen.findByText('Balcony Growers')).toBeTruthy();
});

test('a page that a link brings along shows until the site has sent its own, and counts as one view', async () => {
  seed([paragraph('Newer')]);
  // Holding the first request for the page leaves time to see the brought content, which the
  // site's answer would otherwise replace at once.
  const held = app.site.hold(PAGE, 1);
  const brought = { id: 9, dontFetchPage: true, item: { data: { id: 9, content: [paragraph('Brought')] } } };
  await open(brought);
  await screen.findByText('Brought');
  await held.release();
  await screen.findByText('Newer');
  // The example build has analytics on Android only.
  const views = playPhone.loggedEvents.filter(({ event }) => event === 'view_item');
  // `toMatchObject` compares the length of arrays too, so a second `view_item`, logged when the
  // site's page replaces the brought one, would fail here.
  expect(views).toMatchObject(
    isAndroid ? [{ parameters: { items: [{ item_id: '9', item_list_id: 'app_page' }] } }] : [],
  );

  await goBack();
  // On the second visit the site fails and the link brings its old content again. The page stored
  // from the first visit has to win over it.
  app.site.fail(PAGE, { status: 500 });
  await act(async () => getNavigationService().navigate('BlockScreen', brought));
  await waitFor(() => expect(app.site.sent(PAGE)).toHaveLength(2));
  expect(await screen.findByText('Newer')).toBeTruthy();
});
