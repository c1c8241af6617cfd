/*
 * Runs the block renderer inside a launched app and checks what reaches the screen. The first
 * group covers the renderer itself: every block type, blocks that break, and the ways custom code
 * can replace a block or change its props. The second covers texts: the size and colour each one
 * ends up with, and where a pressed link leads. Most tests build blocks with the site's helpers,
 * show them through showBlocks and then look for words, so the words in a test must be unique on
 * its screen.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { lazy } from 'react';
import { Text } from 'react-native';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import { scrollToView } from '@/platform/scrollToView';
import { BlockTypes, blocksOf } from '@/store/records/contentBlocks';
import { DEVICE_HEIGHT } from '@/ui/theme';
import {
  block,
  button,
  everyBlock,
  group,
  heading,
  image,
  list,
  paragraph,
  quote,
  table,
  type Block,
} from '../../../site/data/blocks';
import { asPhp } from '../../../site/server/php';
import { showBlocks, styleOf } from '../testing';
import type { BlockRenderProps } from './types';

// Replaces the real scrolling with a mock, so that the last test can count the calls.
jest.mock('@/platform/scrollToView');

const app = setUpApp();
// The app is launched and then started before each test, since showBlocks needs its store.
beforeEach(async () => {
  await app.launch();
  await app.start();
});

/**
 * Registers a render for a block type through the same interface that custom code uses. Call it
 * before the blocks are shown.
 */
const customise = (type: string, render: (props: BlockRenderProps) => React.ReactNode) =>
  getExternalCodeSetup().blocksApi.addCustomBlockRender(type, render);

describe('the renderer', () => {
  // The blocks come as functions, so they are built when the test runs and not while the table is
  // being read. The second form sends the same blocks through JSON text and blocksOf, so both must
  // give the same words.
  test.each([
    ['a list', everyBlock],
    ['a lesson’s JSON text', () => blocksOf('lesson-1', JSON.stringify(asPhp(everyBlock())))],
  ])('draws a block of every type that comes in %s', async (_form, blocks) => {
    await showBlocks(app.store, blocks());
    // Samples from different kinds of block, among them texts nested in columns, groups and
    // covers.
    const words = [
      'deep red',
      'On a ground',
      'Watering can',
      'Every grandmother',
      'Feed the soil, not the plant.',
      'Leek',
      'Our story',
      'The seed list',
      'From edge to edge',
      'Five from last summer',
      'Open garden day',
      'Second column: shade.',
      'In a group',
      'Our blackbird',
      'Know your weeds',
    ];
    // findByText waits for blocks that draw late, and fails on a missing text as well as on one
    // found twice.
    for (const text of words) expect(await screen.findByText(text)).toBeTruthy();
  });

  test('draws blocks that lack all their fields, and leaves out one that breaks', async () => {
    // Silences the console and records the calls. The mock stays in place to the end, because the
    // blocks that throw further down are expected to cause errors.
    const errors = jest.spyOn(console, 'error').mockImplementation(() => {});
    // Each record has a type and nothing else, and one type is unknown to the table. A renderer
    // that reads a field without allowing for its absence would throw here.
    await showBlocks(
      app.store,
      [...Object.values(BlockTypes), 'unknown/type'].map((type) => ({ type })),
    );
    // Must come before the throwing blocks are registered, while silence still means that nothing
    // broke.
    expect(errors).not.toHaveBeenCalled();

    // Two ways to break: a custom render that throws, and a props function that throws for a
    // built-in type.
    customise('shop/cart', () => {
      throw new Error('No cart');
    });
    getExternalCodeSetup().blocksApi.setBlockProps('core/verse', () => {
      throw new Error('No verse');
    });
    // The pair stands ahead of a good paragraph in every container, so finding the paragraph shows
    // that a failure stays within its own block at that depth.
    const broken = [block('shop/cart'), block('core/verse')];
    await showBlocks(app.store, [
      ...broken,
      paragraph('On the page'),
      group([...broken, paragraph('In a group')]),
      quote([...broken, paragraph('In a quote')], ''),
      block('core/cover', { coverData: [...broken, paragraph('On a cover')] }),
      block('core/columns', { data: [[...broken, paragraph('In a column')]] }),
    ]);
    for (const place of ['On the page', 'In a group', 'In a quote', 'On a cover', 'In a column']) {
      expect(await screen.findByText(place)).toBeTruthy();
    }
    errors.mockRestore();
  });

  // The custom render prints the props it was given, so the test reads them back as text.
  test('a custom render takes the place of a type at any depth, and is told where it stands', async () => {
    // join leaves an undefined value empty but writes out false. `<p>top</p>,20,false,,345` thus
    // means a top margin of 20, not the last item, no parent alignment and a width of 345.
    customise('core/paragraph', ({ block: { render }, wrapStyle, lastItem, parentStyle, viewWidth }) => (
      <Text>{[render, wrapStyle.marginTop, lastItem, parentStyle?.align, viewWidth].join()}</Text>
    ));
    // The expected widths are still 345, not 1: a props function for a type doesn't reach a custom
    // render of that type.
    getExternalCodeSetup().blocksApi.setBlockProps('core/paragraph', (props) => ({ ...props, viewWidth: 1 }));
    await showBlocks(app.store, [
      paragraph('top'),
      quote([paragraph('quoted')], '', { align: 'right' }),
      group([paragraph('grouped'), paragraph('last')]),
      block('core/columns', { data: [[paragraph('column')]] }),
    ]);
    // Margins tell the places apart: 20 at the top and in a quote, 0 in a group or a column.
    // Inside containers lastItem counts among the siblings there, and in a column it isn't given
    // at all.
    expect(screen.getAllByText(/<p>/).map(({ props }) => props.children)).toEqual([
      '<p>top</p>,20,false,,345',
      '<p>quoted</p>,20,true,right,345',
      '<p>grouped</p>,0,false,,345',
      '<p>last</p>,0,true,,345',
      '<p>column</p>,0,,,345',
    ]);
  });

  test('a custom render that is still being loaded holds back no other block', async () => {
    // Does nothing until React first draws the lazy component; only then does the promise put its
    // resolver here. So `arrive` must be called after showBlocks.
    let arrive = (_module: { default: () => React.ReactNode }) => {};
    const view = lazy(() => new Promise<{ default: () => React.ReactNode }>((resolve) => (arrive = resolve)));
    getExternalCodeSetup().blocksApi.addCustomBlockRender('shop/cart', view);
    await showBlocks(app.store, [paragraph('Above'), block('shop/cart'), paragraph('Below')]);
    // getByText throws when a text is missing, so the two lookups are the real check. They run
    // while the cart is still pending.
    expect([screen.getByText('Above'), screen.getByText('Below')]).toHaveLength(2);
    // act lets React finish the suspended block before the next lookup.
    await act(async () => arrive({ default: () => <Text>Cart</Text> }));
    expect(screen.getByText('Cart')).toBeTruthy();
  });

  // Here the props function swaps the whole record, so the built-in heading draws words the page
  // never held.
  test('custom code can rewrite the props of a built-in block', async () => {
    getExternalCodeSetup().blocksApi.setBlockProps('core/heading', (props) => ({ ...props, block: heading('Other') }));
    await showBlocks(app.store, [heading('Own')]);
    expect(await screen.findByText('Other')).toBeTruthy();
  });

  // One case for each path through rendererOf: a known video provider, a file whose ending is in
  // capitals, and an ordinary embed that shows its own markup.
  test.each([
    ['https://youtu.be/abcdefghijk', 'abcdefghijk'],
    ['https://films.example/walk.MP4', '<video'],
    ['https://chirp.example/status/1', 'A chirp'],
  ])('the embed of %s gets its player or its page', async (src, inPage) => {
    // What is played or shown lies inside the web view's page, out of reach of text queries, so
    // the test reads the page's source.
    await showBlocks(app.store, [block('core/embed', { data: { src }, render: '<p>A chirp</p>' })]);
    expect((await screen.findByTestId('web-view')).props.source.html).toContain(inPage);
  });
});

/**
 * A cover without picture or colour, which the cases below expect to count as dark.
 */
const onDark = (...coverData: Block[]) => block('core/cover', { coverData });
/**
 * A cover with a picture. Its markup may carry the `is-light` class, and the style says how
 * strongly the picture is dimmed, 40 unless a case gives another.
 */
const onPicture = (render: string, style: Block['style'] = { dimRatio: 40 }) =>
  block('core/cover', {
    data: { url: 'https://site.example/snow.jpg' },
    style,
    coverData: [paragraph('Words')],
    render,
  });

describe('texts', () => {
  // Each row holds a title, a block with the text "Words" and the part of its style that matters.
  // `/^#[0-3]/` accepts any dark text colour, one whose red is at most 3f, or 63, so the theme's
  // exact shade may change. `closeTo(16, 0)` allows less than 0.5 either way, and `2rem` is
  // expected as 2 × 0.021 of the screen's height, which would be 33.6 on a height of 800.
  test.each<[string, ReturnType<typeof block>, object]>([
    [
      'a heading’s own size wins over its markup',
      heading('<span style="font-size:9px">Words</span>', { fontSize: '2rem' }),
      { fontSize: expect.closeTo(2 * 0.021 * DEVICE_HEIGHT) },
    ],
    [
      'a heading inherits',
      heading('Words', { parent_style: { fontSize: 31, textColor: '#123456' } }),
      { fontSize: 31, color: '#123456' },
    ],
    [
      'a paragraph has its own colour and size',
      paragraph('Words', { color: '#111111', fontSize: '20px', parent_style: { color: '#222222' } }),
      { fontSize: 20, color: '#111111' },
    ],
    [
      'a paragraph takes what a customer’s code has added to its style',
      paragraph('Words', { fontFamily: 'Courier', textShadowRadius: 3, opacity: 0.5, columns: 2 }),
      { fontFamily: 'Courier', textShadowRadius: 3 },
    ],
    [
      'a paragraph with records in place of numbers',
      paragraph('Words', {
        fontSize: { phone: 12 },
        borderTopWidth: { width: '1px' },
        padding: { top: '1px' },
        fontVariant: ['small-caps'],
      }),
      { fontSize: 17, fontVariant: ['small-caps'] },
    ],
    [
      'a paragraph whose letters have no size',
      paragraph('Words', { fontSize: '0px' }),
      { fontSize: expect.closeTo(16, 0) },
    ],
    ['a colour class', paragraph('A <mark class="has-tomato-color">Words</mark>'), { color: '#c2402a' }],
    ['a word’s own style', paragraph('A <span style="color:#333333">Words</span>'), { color: '#333333' }],
    [
      'a size class in a list',
      list(['A <span class="has-large-font-size">Words</span>'], 'ul', { fontSize: 10 }),
      { fontSize: 36 },
    ],
    ['a text on a dark cover', onDark(paragraph('Words')), { color: '#ffffff' }],
    ['a citation on a dark cover', onDark(quote([], 'Words')), { color: '#ffffff' }],
    ['a text on a picture that is hardly dimmed', onPicture(''), { color: expect.stringMatching(/^#[0-3]/) }],
    [
      'a text on a light picture',
      onPicture('<div class="wp-block-cover is-light"><p>Words</p></div>'),
      { color: expect.stringMatching(/^#[0-3]/) },
    ],
    [
      'a text on a dark picture',
      onPicture('<div class="wp-block-cover"><p class="is-light">Words</p></div>'),
      { color: '#FFFFFF' },
    ],
    [
      'a text on a light group on a dark cover',
      onDark(group([heading('Words')], { backgroundColor: '#ffffff' })),
      { color: expect.stringMatching(/^#[0-3]/) },
    ],
    ...['#ffffffcc', '#00000033', 'transparent', 'var(--ground)', 'hsl(50, 100%, 95%)'].map(
      (ground): [string, Block, object] => [
        `a text on ${ground}`,
        paragraph('Words', { backgroundColor: ground }),
        { color: expect.stringMatching(/^#[0-3]/) },
      ],
    ),
    [
      'a text on a see-through group on a dark cover',
      onDark(group([paragraph('Words')], { backgroundColor: 'transparent' })),
      { color: '#ffffff' },
    ],
    [
      'a text on a light picture under a thin veil',
      onPicture('<div class="wp-block-cover is-light"><p>Words</p></div>', {
        dimRatio: 100,
        overlayColor: '#00000022',
      }),
      { color: expect.stringMatching(/^#[0-3]/) },
    ],
    ...[paragraph, heading].map((make): [string, Block, object] => [
      `a ${make.name} in a colour that phones can’t read`,
      onDark(make('Words', { color: 'var(--ink)' })),
      { color: '#ffffff' },
    ]),
    [
      'a button in colours that phones can’t read',
      button('Words', '/', { color: 'var(--ink)', backgroundColor: 'inherit' }),
      { color: '#FFFFFF' },
    ],
    ['a citation', quote([], 'Words', { fontSize: 20 }), { fontSize: 20, fontStyle: 'italic' }],
    [
      'a table’s head, where the parent wins',
      table([['Words']], {}, { color: '#111111', parent_style: { color: '#222222' } }),
      { color: '#222222', fontWeight: '700' },
    ],
  ])('%s', async (_what, given, look) => {
    // A single block per case keeps "Words" unique, as getByText requires.
    await showBlocks(app.store, [given]);
    // Retries until the text is there with its final style. toMatchObject compares only the listed
    // keys, so other styles on the text don't matter.
    await waitFor(() => expect(styleOf(screen.getByText('Words'))).toMatchObject(look));
  });

  // Built-in texts turn white on this cover, but the custom render must get dark colours in both
  // `global` and `colors`. It prints one and is styled with the other, so a single lookup checks
  // the two.
  test('a customer’s own block gets the plain theme, on a cover too', async () => {
    customise('core/heading', ({ global, colors }) => <Text style={global.textHtml}>{colors.textColor}</Text>);
    await showBlocks(app.store, [onDark(heading(''))]);
    expect(await screen.findByText(/^#[0-3]/)).toHaveStyle({ color: expect.stringMatching(/^#[0-3]/) });
  });

  // The style ends in "rem" and so does the start of "remember". A greedy pattern would run on to
  // the second and swallow "Please".
  test('a letter spacing is taken out without the words up to a later "rem"', async () => {
    await showBlocks(app.store, [paragraph('<span style="letter-spacing:0.1rem;">Please</span> remember the gate')]);
    expect(await screen.findByText('Please remember the gate')).toBeTruthy();
  });

  test('links, linked pictures and buttons go to the screen’s link handling', async () => {
    const opened: string[] = [];
    const blocks = [
      paragraph('See <a href="/members/">this</a>'),
      image('jar-1', { caption: 'A jar', linkSrc: '/members/' }),
      button('Go', '/members/'),
      block('tqapp/qlinks', { data: { quick_links: [{ data: { title: 'Quick', url: '/members/' } }] } }),
      button('Away', 'https://a.example/'),
    ];
    // push returns the new length, which is above 0, so the handler reports each link as handled.
    await showBlocks(app.store, blocks, { attemptDeepLink: () => (_event, url) => opened.push(url) > 0 });
    const press = async (text: string) => fireEvent.press(await screen.findByText(text));
    // Pressed one after another, so the order of `opened` is the order of this list.
    for (const text of ['this', 'A jar', 'Go', 'Quick', 'Away']) await press(text);
    // Links given as a path arrive with the site's address in front, while the one to another site
    // arrives unchanged.
    const members = `${app.site.url}/members/`;
    expect(opened).toEqual([members, members, members, members, 'https://a.example/']);
  });

  // Two targets exist, a heading and a paragraph, each with its id in its own markup. No block has
  // the id "popup".
  test('a link to a place on the page scrolls there, from a text and from a button', async () => {
    const opened = jest.fn(() => true);
    const plan = '<h2 id="the-plan">The plan</h2>';
    await showBlocks(
      app.store,
      [
        paragraph('See <a href="#the-plan">below</a>'),
        paragraph('Or <a href="#popup">subscribe</a>'),
        button('Down', '#last-words'),
        block('core/heading', { render: plan }),
        { ...paragraph('Dig'), render: '<p id="last-words">Dig</p>' },
      ],
      { attemptDeepLink: () => opened },
    );
    await screen.findByText('The plan');
    for (const text of ['below', 'Down']) await fireEvent.press(await screen.findByText(text));
    // One scroll for the text link and one for the button, and neither was offered to the link
    // handler.
    expect(scrollToView).toHaveBeenCalledTimes(2);
    expect(opened).not.toHaveBeenCalled();

    // A script of the site may answer to it, or custom code.
    await fireEvent.press(screen.getByText('subscribe'));
    // Only the ending is compared, since the link may arrive with an address in front of its
    // fragment.
    expect(opened).toHaveBeenCalledWith(expect.anything(), expect.stringMatching(/#popup$/));
  });
});
