/*
 * Tests the Verdino blocks from the outside: `initialize` registers them on the app's external
 * code setup, a fake site answers the requests, and the checks read the screen and the requests
 * sent. The first groups draw single blocks through `show`, while the last opens the whole app and
 * navigates to the screen with all items. Types named by the site are registered only after its
 * answer, so tests that draw them have to wait for that first.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { showBlocks } from '@/blocks/testing';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { unlistedRoute } from '@/navigation/routeParams';
import * as outside from '@/navigation/links/outside';
import { legacyEntries } from '@/platform/storage/index.fake';
import { playPhone } from '@/platform/testing';
import { block } from '../../../site/data/blocks';
import { locked } from '../../../site/data/verdinoBlocks';
import { initialize } from '.';
import { VerdinoText } from './kit/VerdinoText';
import type { UserComponents } from './renderers/dynamic/types';

const TYPES = 'GET verdino/dynamic-blocks';
const LOOK_UP = 'POST tessarine-app/core/v1/bulk-url-details';

const app = setUpApp();
afterEach(() => jest.restoreAllMocks());

/**
 * Read anew on each call, since types are added while a test runs.
 */
const renderers = () => getExternalCodeSetup().blocksApi.customBlockRenders;
const start = (userComponents?: UserComponents) =>
  initialize({ app_id: 'app', code: getExternalCodeSetup(), website: app.site.url }, userComponents);

/**
 * Waits for a type that comes with the site's answer; a test that drew it straight after `start`
 * could be too early.
 */
async function startWithTypes(userComponents?: UserComponents) {
  await app.launch();
  start(userComponents);
  await waitFor(() => expect(renderers()['verdino/recipes']).toBeDefined());
}

/** Without a style set, as nothing may rely on one. */
const bare = (name: string, data: object) => block(`verdino/${name}`, { data: { title: 'Heading', ...data } });
/**
 * Numbered from 1, so `items(2)` gives "Item 1" and "Item 2".
 */
const items = (count: number, name = 'Item') =>
  Array.from({ length: count }, (_, at) => ({
    title: `${name} ${at + 1}`,
    cta: 'Go',
    deep_link: `${app.site.url}/about/`,
  }));

/**
 * Waits for the title that `bare` gives each block, so at least one of the blocks has to draw its
 * header.
 */
const show = async (...blocks: ReturnType<typeof bare>[]) => {
  await showBlocks(app.store, blocks);
  await screen.findAllByText('Heading');
};
/**
 * Where a text is found more than once, the last match is pressed.
 */
const press = async (text: string) => fireEvent.press((await screen.findAllByText(text)).at(-1)!);
/**
 * The addresses of all look-ups so far, flattened into one list in the order they were sent.
 */
const lookedUp = () => app.site.sent(LOOK_UP).flatMap(({ body }) => body.urls);

test('texts of the library show the signs that the site writes as character references', async () => {
  await render(<VerdinoText text={'What&#8217;s new'} />);
  expect(screen.getByText('What’s new')).toBeOnTheScreen();
});

describe('the start', () => {
  test('fixed types and routes are there before the site answers, and a dynamic type never replaces one', async () => {
    // The answer names one type that is already fixed and one that is new.
    app.site.fail(TYPES, { body: ['verdino/post-cards', 'verdino/events'] });
    start();
    const { newNavigationRoutes, screensWithoutTabBar } = getExternalCodeSetup().navigationApi;
    const fixed = renderers()['verdino/post-cards'];
    // Checked before anything is awaited, which proves that the fixed types do not depend on the
    // answer.
    expect(fixed).toBeDefined();
    expect(newNavigationRoutes[0]).toMatchObject({ id: 'all_posts', routeName: 'AllPosts', parentNavigator: 'All' });
    expect(screensWithoutTabBar).toEqual(newNavigationRoutes.map(({ id }) => id));

    // Once the new type is there, the answer has been worked through. Without this wait the next
    // check could pass merely by coming too early.
    await waitFor(() => expect(renderers()['verdino/events']).toBeDefined());
    expect(renderers()['verdino/post-cards']).toBe(fixed);
  });

  test("blocks are drawn although the site hangs up, the site's own types too if they were known before", async () => {
    await startWithTypes();
    // The second start can only know the type from storage, so something has to be stored before
    // the connection is dropped.
    await waitFor(() => expect(legacyEntries.size).toBeGreaterThan(0));
    // Removed so that its return can only be the work of the second start.
    delete renderers()['verdino/recipes'];

    app.site.fail(TYPES, 'dropped connection');
    start();
    await waitFor(() => expect(renderers()['verdino/recipes']).toBeDefined());
    await show(
      bare('post-cards', { style_type: 'style1', block_data: items(1) }),
      bare('recipes', { style_type: 'generic', block_data: items(1, 'Recipe') }),
    );
    // The real check is `getByText`, which throws unless there is exactly one match.
    expect([screen.getByText('Item 1'), screen.getByText('Recipe 1')]).toHaveLength(2);
  });
});

describe('blocks', () => {
  /** How many of seven items each style shows where `per_page` is missing. */
  const counts: [type: string, styles: Record<string, number>][] = [
    [
      'featured-cards',
      {
        style1: 1,
        style2: 1,
        style3: 1,
        style4: 7,
        style5: 7,
        style6: 1,
        style7: 1,
        style8: 1,
        style9: 1,
        style10: 1,
        style11: 1,
        style12: 0,
      },
    ],
    ['graphic-cards', { style1: 5, style2: 7, style3: 7, style4: 7, style5: 7, style6: 0 }],
    ['blog-cards', { style1: 7, style2: 5, style3: 7, style4: 7, style5: 5, style6: 5, style7: 5, style8: 5 }],
    ['post-cards', { style1: 7, style2: 7, style3: 5, style4: 5 }],
    ['recipes', { generic: 7, generic1: 7, generic2: 7, video1: 7, product1: 7, other: 0 }],
  ];

  test.each(counts)('each style of %s shows its number of items', async (type, styles) => {
    await startWithTypes();
    const names = Object.keys(styles);
    // The leading null has to be skipped without using up a place. Each item bears the name of its
    // style, so that the styles can be counted apart on one screen.
    await show(...names.map((style_type) => bare(type, { style_type, block_data: [null, ...items(7, style_type)] })));
    // The space after the name keeps "style1" from also counting the items of "style10".
    const shown = names.map((name) => [name, screen.queryAllByText(new RegExp(`^${name} \\d$`)).length]);
    expect(Object.fromEntries(shown)).toEqual(styles);
  });

  test('a blank count means five, digits count, and a block without items is left out', async () => {
    await startWithTypes();
    const list = (name: string, per_page: unknown, count = 7) =>
      bare('post-cards', { style_type: 'style2', per_page, block_data: items(count, name) });
    // "Zero" keeps its header but shows no items, whereas "Empty" vanishes with its header: hence
    // three headings for four blocks. Here 0 means none, unlike in `achievementsOf`, where it
    // means all.
    await show(list('Blank', ''), list('Digits', '2'), list('Zero', 0), list('Empty', 3, 0));
    expect([/^Blank/, /^Digits/, /^Zero/, 'Heading'].map((text) => screen.queryAllByText(text).length)).toEqual([
      5, 2, 0, 3,
    ]);
  });

  test.each([
    ['featured-cards', 'style2', 'Go', true],
    ['post-cards', 'style4', 'Item 1', true],
    ['featured-cards', 'style10', 'Item 1', false],
    ['post-cards', 'style3', 'Item 1', false],
    ['graphic-cards', 'style2', 'Item 1', false],
  ])('with external_browser, %s %s pressed on "%s" leaves the app: %s', async (type, style_type, text, leaves) => {
    // Replaced by a stub, so that a press only records the address.
    const openOutside = jest.spyOn(outside, 'openLinkUrl').mockImplementation(() => {});
    // The answer is held back, so a link that stays in the app gets no further than its look-up.
    const held = app.site.hold(LOOK_UP, 1);
    await startWithTypes();
    await show(bare(type, { style_type, external_browser: true, block_data: items(1) }));
    await press(text);
    // Waiting for the look-up shows that the press has been handled; only then does an empty list
    // of outside calls mean anything.
    if (!leaves) await held.arrived;
    expect(openOutside.mock.calls).toEqual(leaves ? [[`${app.site.url}/about/`]] : []);
  });

  test.each([
    [locked({ button_action: 'app_page', app_page_id: 42 }), 'Tell me more', '/tqapp/page/42'],
    [locked({ button_action: 'iap_product', iap_product_id: 2 }), 'Tell me more', '/tqapp/products/2'],
    [locked(), 'Tell me more', '/tqapp/screen/iap_products/'],
    [{ can_access: false }, 'OK', undefined],
  ])('a restricted item shows the dialog in place of its link (%#)', async (tq_access, button, path) => {
    app.site.hold(LOOK_UP, 1);
    await startWithTypes();
    // Without the restriction this film link would play in the pop-up, so the dialog has to come
    // before that too.
    const block_data = [{ title: 'Locked', permalink: 'https://youtu.be/gardenFilm0', tq_access }];
    await show(bare('recipes', { style_type: 'video1', block_data }));
    await press('Locked');
    // The row without a path has no texts of its own and gets the standard title.
    expect(screen.getByText(path ? 'For friends of the garden' : 'Access Denied')).toBeTruthy();
    await press(button);
    expect(screen.queryByText(button)).toBeNull();
    // Only the button's target is looked up, never the item's own link. "OK" leads nowhere, so
    // nothing is sent.
    await waitFor(() => expect(lookedUp()).toEqual(path ? [app.site.url + path] : []));
  });

  test('a YouTube card plays in the pop-up, a link without an id is opened, and an unset value shows nothing', async () => {
    const held = app.site.hold(LOOK_UP, 1);
    await startWithTypes();
    // The second link has "youtube" in its address but no film id, so it has to be treated as an
    // ordinary page.
    const block_data = [
      { title: 'Film', permalink: 'https://youtu.be/gardenFilm0', block_field_1: false },
      { title: 'Talk', permalink: `${app.site.url}/youtube-talk/`, block_field_1: 'Rosa' },
    ];
    await show(bare('recipes', { style_type: 'video1', meta_text_prefix: '#', block_data }));
    // The value false leaves the bare prefix and is not written out as a word.
    expect(screen.getAllByText(/^#/).map(({ props }) => props.children)).toEqual(['#', '#Rosa']);

    // The player is recognised by the film's id in the HTML it is given.
    const players = () => screen.container.queryAll(({ props }) => props.source?.html?.includes('gardenFilm0'));
    await press('Talk');
    await held.arrived;
    expect(players()).toHaveLength(0);
    await press('Film');
    await waitFor(() => expect(players()).not.toHaveLength(0));
    // Playing the film sent no look-up; only the page did.
    expect(lookedUp()).toEqual([block_data[1]!.permalink]);
  });

  test("a customer's item view is laid out in five ways, and wins over a built-in style", async () => {
    const component = jest.fn(({ TITLE }) => <Text>{TITLE}</Text>);
    // "generic" is also a built-in style, so this entry shows which of the two wins. "paged" names
    // no wrapper and gets the default layout.
    const entries: UserComponents = {
      generic: { component, wrapperType: 'GridPosts', numColumns: 2 },
      columns: { component, wrapperType: 'HorizontalGridPosts', numRows: 3 },
      single: { component, wrapperType: 'SinglePost' },
      vertical: { component, wrapperType: 'VerticalPostList' },
      paged: { component },
    };
    await startWithTypes(entries);
    const styles = Object.keys(entries);
    const settings = { per_page: '', access_control_filter: true, meta_text_prefix: 'by ', accent_color: 'red' };
    // Eight items go in. The locked one is filtered out first, and the blank `per_page` then cuts
    // the remaining seven to five. Were the cut made first, only four would be left.
    const dataOf = (name: string) => [
      { title: `${name} 0`, tq_access: locked() },
      ...items(7, name).map((item) => ({ ...item, block_field_10: 'ten', image_field_2: 'two' })),
    ];
    await show(
      ...styles.map((style_type) => bare('recipes', { ...settings, style_type, block_data: dataOf(style_type) })),
    );

    /** How many items share each parent. */
    const groups = (name: string) => {
      const parents = screen.getAllByText(new RegExp(`^${name} \\d$`)).map(({ parent }) => parent);
      // Counts the items under each distinct parent: five items in two columns give rows of 2, 2
      // and 1, and in three rows they give columns of 3 and 2.
      return [...new Set(parents)].map((one) => parents.filter((parent) => parent === one).length);
    };
    expect(styles.map(groups)).toEqual([[2, 2, 1], [3, 2], [1], [1, 1, 1, 1, 1], [1, 1, 1, 1, 1]]);
    expect(screen.getByText('paged 1').parent?.parent?.parent?.props).toMatchObject({
      horizontal: true,
      pagingEnabled: true,
    });
    // The first call is already for item 1, so the locked item 0 never reached the customer's
    // view. The block has no style set, yet the text styles arrive filled in.
    expect(component.mock.calls[0]![0]).toMatchObject({
      TITLE: 'generic 1',
      CUSTOM_FIELD_10: 'ten',
      IMAGE_URL_2: 'two',
      META_TEXT_1: { before: 'by ' },
      APP_STYLES: { metaTextStyle: { color: '#333', fontFamily: 'DefaultFontFamily' } },
      BLOCK_STYLES: { accentBgColor: { backgroundColor: 'red' } },
      handlePress: expect.any(Function),
      attemptDeepLink: expect.any(Function),
      route: { name: 'Blocks' },
    });
  });
});

describe('all items', () => {
  const titles = (pattern: RegExp) => screen.queryAllByText(pattern).map(({ props }) => props.children);

  // `start` adds the routes before the app is opened, and "Forums" shows that the app is up before
  // the navigation. The caller has to run the returned `close` at the end.
  async function openList(path: string, params: object, mapData?: object) {
    await app.launch();
    await app.logIn();
    await app.flush();
    start();
    const { close } = await openApp(app.site);
    await screen.findAllByText('Forums');
    const rest_endpoint = `${app.site.url}/wp-json/wp/v2/${path}`;
    await act(async () => {
      getNavigationService().navigate(unlistedRoute('all_posts'), {
        ...params,
        mapData: { rest_endpoint, ...mapData },
      });
    });
    return close;
  }

  test('the list draws each item once, narrows, searches, and keeps what it has when a refresh fails', async () => {
    const LIST = 'GET wp/v2/featured_posts';
    const item = (rendered: string, categories?: unknown, more?: object) => ({
      title: { rendered },
      categories,
      ...more,
    });
    // Covers the forms that categories come in: several names in one text, a single name, and a
    // list of ids. The locked item has a category that no other item has.
    const body = [
      item('#Tax &amp; fees', 'News, Events'),
      item('#Letter', 'Newsletters'),
      item('#Plain', [3]),
      item('#Locked', 'Secrets', { tq_access: locked() }),
    ];
    app.site.fail(LIST, { body }, 1);
    const close = await openList('featured_posts', {
      pageType: 'general',
      category: 'News',
      directoryVisibility: 'hide',
    });
    // The category is matched as part of the text, so "News" also lets "Newsletters" through.
    await waitFor(() => expect(titles(/^#/)).toEqual(['#Tax & fees', '#Letter']));
    // Exactly one request is expected as well, since the lengths of the lists have to agree.
    expect(app.site.sent(LIST)).toMatchObject([{ query: { per_page: '100' } }]);
    // The user is logged in, yet this request carries no access token.
    expect(app.site.sent(LIST)[0]!.headers.accesstoken).toBeUndefined();

    await press('Categories');
    // "News, Events" is split into two chips. "Secrets" is missing because its only item is
    // hidden.
    expect(titles(/^(News|Events|Secrets)/)).toEqual(['News', 'Events', 'Newsletters']);
    await press('Events');
    expect(titles(/^#/)).toEqual(['#Tax & fees']);

    const search = screen.getAllByPlaceholderText('Search').at(-1)!;
    // "#Plain" is outside both the opening category and the chosen chip, so a search starts from
    // all visible items. It also ignores case.
    await fireEvent.changeText(search, 'PLA');
    expect(titles(/^#/)).toEqual(['#Plain']);

    app.site.fail(LIST, 'HTML page');
    // Finds the list by its props and takes the last match. It is a function because `refreshing`
    // changes from one render to the next.
    const control = () =>
      screen.container.queryAll(({ props }) => props.refreshControl && props.initialNumToRender === 10).at(-1)!.props
        .refreshControl.props;
    await act(async () => control().onRefresh());
    // The second request has to be sent and the spinner gone before the next check proves that the
    // failed refresh kept the items.
    await waitFor(() => expect([app.site.sent(LIST).length, control().refreshing]).toEqual([2, false]));
    expect(titles(/^#/)).toEqual(['#Plain']);

    await fireEvent.changeText(search, 'zzz');
    expect(screen.getByText('No Post Found!')).toBeTruthy();
    await close();
  });

  test('a list that was opened without a network comes with it', async () => {
    app.site.fail('GET wp/v2/shop', 'dropped connection', 1);
    const close = await openList('shop', { pageType: 'dynamic' });
    await screen.findByText('No Post Found!');
    // Going offline first gives the list a return of the network to react to.
    await act(async () => playPhone.setOffline());
    await act(async () => playPhone.setOnline());
    await waitFor(() => expect(screen.queryByText('No Post Found!')).toBeNull());
    await close();
  });

  test('in the product grid a chip is chosen and cleared, and search starts from all products', async () => {
    // The prefix marks the prices, so that `titles` can find products by "€".
    const close = await openList('shop', { pageType: 'dynamic' }, { style_type: 'product1', meta_text_prefix_2: '€' });
    await press('Pantry');
    expect(titles(/^€/)).toEqual(['€6.50']);
    await fireEvent.changeText(screen.getAllByPlaceholderText('Search').at(-1)!, 'CLAY');
    // The match lies outside the chosen "Pantry", so the search does not narrow the chip's result.
    expect(titles(/^€/)).toEqual(['€9.00']);
    // A second press clears the chip, and all five products are back instead of the one that
    // matched the search.
    await press('Pantry');
    expect(titles(/^€/)).toHaveLength(5);
    await close();
  });
});
