/*
 * Draws HTML through HtmlRenderer and the components beside it, and checks the texts, styles, web
 * views and presses that come out. Before each test the app is launched and one paragraph drawn,
 * so that the renderer's library is there. The html helper makes an element with all tags allowed,
 * and show draws it within the Redux store. Sanitizing and cutting are also checked as plain
 * functions from string to string. Expected sizes follow from the limits and formulas in
 * measures.ts and models.ts, so a change there has to be worked out here again.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import { isIos } from '@/platform/os';
import { playPhone } from '@/platform/testing';
import { glyphMap, loadIconFonts } from '@/ui/icons';
import { richText } from '../../../site/data/richText';
import { HtmlRenderer } from './HtmlRenderer';
import { RadioList } from './RadioList';
import * as renderers from './renderers';
import { renderPreviewData } from './renderPreviewData';
import { RichHtmlText } from './RichHtmlText';
import { sanitizeHtml, truncateHtml } from './sanitize';
import { SortableHtmlList } from './SortableHtmlList';
import { TruncatedHtml } from './TruncatedHtml';
import type { HtmlRendererProps } from './types';
import { Words } from './Words';

let mockDirection = 'ltr';
// Jest lifts this call above the imports and lets its factory use outer variables whose names
// begin with "mock". The getter reads the direction at each access, so a test can change it after
// the modules have loaded.
jest.mock('@/platform/layoutDirection/libraries', () => ({
  get libraryDirection() {
    return mockDirection;
  },
}));

const app = setUpApp();
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={app.store}>{children}</Provider>;
const show = (element: ReactElement) => render(element, { wrapper });
/**
 * The props come last, so a test can turn allowedAllTags off again.
 */
const html = (text: string, props: Partial<HtmlRendererProps> = {}) => (
  <HtmlRenderer source={{ html: text }} allowedAllTags {...props} />
);
const frames = () => screen.queryAllByTestId('web-view');
const colors = { bodyBg: '#fff', textColor: '#111' };

beforeEach(async () => {
  await app.launch();
  // The library is loaded at its first use.
  await show(html('<p>loaded</p>'));
  // Waiting here lets the tests below look for their texts right after drawing, without waiting
  // for the library themselves.
  await screen.findByTestId('p');
});

describe('cleaning and cutting', () => {
  test('only text and links are kept', () => {
    // A script goes with its content, a picture and a comment vanish, and the link keeps only its
    // address. Entities stay escaped, or "1 < 2" could turn into a tag. The paragraph that is
    // never closed gets its end.
    const dirty =
      '<p onclick="x()" style="a">1 &lt; 2<script>x()</script><img src="a"><a href="/b?c&amp;d">b</a><!-- c -->';
    expect(sanitizeHtml(dirty)).toBe('<p>1 &lt; 2<a href="/b?c&amp;d">b</a></p>');
  });

  // The size counts the "…" and leaves out tags: "abc de…" is 7. An entity counts as one
  // character, so "a&b’c" just fits into 5. An emoji takes two, and is dropped whole where only
  // its first half would fit. A cut goes back to the end of a word, as in "three beans…", unless
  // the word is very long: 3 + 36 + 1 makes 40.
  test.each([
    ['<p>abc <b>defgh</b> ij</p><p>k</p>', 7, '<p>abc <b>de…</b></p>'],
    ['<p>abc</p>\n<p>def</p>', 3, '<p>ab…</p>\n<p></p>'],
    ['<p>a&amp;b&#8217;c</p>', 5, '<p>a&amp;b’c</p>'],
    ['ab😀cd', 4, 'ab…'],
    ['<p>three beans and <b>peas</b></p>', 13, '<p>three beans…</p>'],
    [`at ${'a'.repeat(50)}`, 40, `at ${'a'.repeat(36)}…`],
    ['<p class="a" id="b"><img src="c">d<iframe src="e">f</iframe></p>', 9, '<p class="a"><img>d</p>'],
    ['<p>a <img class="emoji" alt="🌱" src="c"> b</p>', 9, '<p>a 🌱 b</p>'],
  ])('%s cut at %d', (text, size, expected) => expect(truncateHtml(text, size)).toBe(expected));
});

describe('HTML that nests without end', () => {
  // Half of the levels are lists and half are items, so 60 levels with the b inside are 61 tags
  // deep.
  const nested = (levels: number) => `${'<ul><li>a'.repeat(levels / 2)}<b>end</b>${'</li></ul>'.repeat(levels / 2)}`;

  test('keeps its text and loses only its depth', () => {
    expect(sanitizeHtml(nested(60))).toBe(nested(60));
    const flat = sanitizeHtml(nested(2000));
    expect(flat.replace(/<[^>]*>/g, '')).toBe(`${'a'.repeat(1000)}end`);
    // Matches from the start up to the first closing tag. As nothing is closed before that, the
    // number of "<" in it is the depth: 64, which the 61 of the text above stay under.
    expect(/^(<\w+>|a(?!<\/))*/.exec(flat)![0].match(/</g)).toHaveLength(64);
  });

  test.each([true, false])('is drawn, with all tags allowed: %s', async (allowedAllTags) => {
    // Both settings are drawn, so neither way through the renderer may leave the depth as it came.
    await show(html(nested(900), { allowedAllTags }));
    expect(screen.getByText('end')).toBeOnTheScreen();
  });
});

test('HTML that can’t be drawn shows its words, until other HTML comes', async () => {
  // A renderer that throws stands for whatever can fail while a text is drawn. The text above has
  // to survive it, so the failure must be caught within HtmlRenderer.
  const b = () => {
    throw new Error('broken');
  };
  const text = (words: string) => (
    <>
      <Text>above</Text>
      {html(words, { renderers: { b } })}
    </>
  );
  await show(text('<p>Peas <b>and</b> <a href="https://a.example/">beans</a></p>'));
  expect(screen.getByText('Peas and beans')).toBeOnTheScreen();
  expect(screen.getByText('above')).toBeOnTheScreen();
  // The new HTML has no b, so nothing throws any more. A renderer that stayed in its failed state
  // would show plain words here, without an element for the i.
  await screen.rerender(text('<p><i>Leeks</i></p>'));
  expect(screen.getByTestId('i')).toHaveTextContent('Leeks');
});

test('an author’s styles draw nothing over what lies around the text', async () => {
  const away = 'transform: translateY(-900px); z-index: 9; top: 900px; bottom: 900px; left: 9px; right: 9px';
  await show(html(`<div style="color: red; ${away}; height: 0; max-height: 1px"><p>a</p></div><p>b</p>`));
  // Only the height is left, as a least height with which the box can grow around its paragraph.
  // The greatest height is renamed to a style that doesn't exist, and the offsets, the transform
  // and the z-index are dropped.
  expect(StyleSheet.flatten(screen.getByTestId('div').props.style)).toEqual({ minHeight: 0 });
  // The space within the iframe counts as a child, so the height is kept because of the tag's name
  // and not because the element is empty. A frame has no content to grow with, so its 99 points
  // must stay a fixed height.
  await show(
    html('<iframe src="/a" style="height: 99px"> </iframe>', { renderers: { iframe: renderers.iframeRender() } }),
  );
  expect(screen.getByTestId('web-view').props.style).toContainEqual(expect.objectContaining({ height: 99 }));
});

test.each([
  ['windowtext', '#eeeeee'],
  ['inherit !important', '#eeeeee'],
  ['var(--ink)', '#eeeeee'],
  ['#336699 !important', '#336699'],
  ['rebeccapurple! important', 'rebeccapurple'],
])('on a dark site, words in the colour "%s" are %s', async (written, color) => {
  // A colour that can't be read on a phone is left out, and the words take the base colour.
  // "!important" is cut off before the check, also when written "! important", so a good colour in
  // front of it still counts.
  await show(html(`<p style="color: ${written}">Words</p>`, { baseStyle: { color: '#eeeeee' } }));
  expect(screen.getByText('Words')).toHaveStyle({ color });
});

test.each(['ltr', 'rtl'])('a text stands on the side that its author chose (%s)', async (direction) => {
  mockDirection = direction;
  await show(html('<p style="text-align: right; color: red">a</p><p style="text-align:left">b</p>'));
  const sides = ['a', 'b'].map((text) => StyleSheet.flatten(screen.getByText(text).props.style).textAlign);
  // Set back before the check, so that a failed expectation doesn't leave the tests below right to
  // left.
  mockDirection = 'ltr';
  // Phones take the left of a text for its start.
  expect(sides).toEqual(direction === 'rtl' ? ['left', 'right'] : ['right', 'left']);
});

test('an author’s empty space stays within a few screens, and leaves that of a long text alone', async () => {
  // Adds up the top margins that are left on the boxes after the check of measures.
  const spaceOf = async (text: string) => {
    await show(html(text));
    return screen
      .getAllByTestId('div')
      .reduce((sum, { props }) => sum + (StyleSheet.flatten(props.style).marginTop ?? 0), 0);
  };
  // A hundred boxes ask for 10,000 points together, twice the 5000 that a text gets besides one
  // for each character.
  const spaced = (words: string) => `<div style="margin-top: 100px">${words}</div>`.repeat(100);
  // Each "a" adds one point. The first 50 boxes use up 5000 and leave 50, and the points of the
  // next 50 make up 100 again, just enough for the last box: 51 margins, or 5100.
  expect(await spaceOf(spaced('a'))).toBeLessThan(5200);
  // Each box has 107 characters once trimmed, more than the 100 points of its margin, so it pays
  // for itself and no margin is dropped.
  expect(await spaceOf(spaced('a long text '.repeat(9)))).toBe(10_000);
});

test('a text of endless elements goes on after "Read More"', async () => {
  // These are 20,000 elements, too many to lay out at once. A press adds the next 500 of the b
  // elements and not all the rest.
  await show(html('<b>a</b><hr>'.repeat(10_000)));
  expect(screen.getAllByTestId('b')).toHaveLength(500);
  await fireEvent.press(screen.getByText('Read More'));
  expect(screen.getAllByTestId('b')).toHaveLength(1000);
});

describe('site HTML', () => {
  test('has links that work before the renderer has loaded', async () => {
    const onPress = jest.fn();
    const text =
      '<p>See <a href="javascript:x()">this</a> or <a class="a" href="https://a.example/?b&amp;c"><b>that</b></a>.</p>';
    await show(<Words source={{ html: text }} renderersProps={{ a: { onPress } }} />);
    // A press on the text around the links must report nothing, and the "javascript:" address is
    // no link at all. So the one call comes from "that", with its "&amp;" decoded.
    await fireEvent.press(screen.getByText('See this or that.'));
    await fireEvent.press(screen.getByText('that'));
    expect(onPress.mock.calls.map(([, address]) => address)).toEqual(['https://a.example/?b&c']);
  });

  test('of the block editor shows its text, table, players and frame', async () => {
    const all = {
      a: renderers.aTagRenderer(),
      blockquote: renderers.blockquoteTagRenderer,
      img: renderers.imgRenderer(),
      pre: renderers.preTagRenderer,
      iframe: renderers.iframeRender('https://site.example'),
      source: renderers.sourceRenderer({ isFocused: () => true }, colors),
    };
    await show(html(richText, { renderers: all }));
    for (const text of [/It’s sowing time/, '@mara', 'Sow thinly', /One for the rook/, /2 × seed/, 'March']) {
      expect(screen.getByText(text)).toBeOnTheScreen();
    }
    await waitFor(() => expect(frames()).toHaveLength(3));
    // The web views stand in the order of the post, so they can be told apart by their place.
    const [audio, video, frame] = frames().map(({ props }) => props.source);
    expect(audio.html).toMatch(/<audio controls.*rain\.mp3" type="audio\/mpeg"/);
    expect(video.html).toContain('garden.mp4#t=0.001');
    // A frame without a sandbox loads its address directly, so the site is named in a header and
    // not as the address of a page around it.
    expect(frame.headers).toEqual({ Referer: 'https://site.example' });
  });

  test('keeps its words in whatever they were written', async () => {
    await show(
      html(`<p>One <font face="Arial">two</font></p><font><p>three</p></font>
        <details><summary>four</summary><p>five</p></details> <fieldset><legend>six</legend>seven</fieldset>
        <table><caption>eight</caption><tr><td>nine</td></tr></table><center>ten</center>`),
    );
    const numbers = /one two|three|four|five|six|seven|eight|nine|ten/i;
    // "One two" has to be a single text, which makes nine matches with the eight other words. If
    // the font tag were dropped or began a new line, the first would be missing.
    expect(screen.getAllByText(numbers)).toHaveLength(9);
  });

  test.each(['emoji', 'emojioneemoji'])('has an emoji in its line that came as a picture (%s)', async (name) => {
    const text = `<p>Sow <img class="${name}" src="/a.png" alt="🌱"> now</p><img class="${name}" src="/b.png" alt="Party">`;
    await show(html(text, { renderers: { img: renderers.imgRenderer() } }));
    expect(screen.getByText('Sow 🌱 now')).toBeOnTheScreen();
    // An emoji of the site's own stays a picture.
    expect(await screen.findByLabelText('Party')).toBeOnTheScreen();
  });

  test.each([
    'src="data:image/gif;base64,R0lGODlh" data-src="https://a.example/jar.png"',
    'data-lazy-src="//a.example/jar.png"',
    'src="https://a.example/jar.png" data-src="jar"',
  ])('draws <img %s>, which the site’s own pages may load late', async (written) => {
    // A late address replaces the blank picture only if it begins with "http:", "https:" or "//".
    // In the last case "jar" is no address, so the src stays.
    await show(html(`<img alt="A jar" ${written}>`, { renderers: { img: renderers.imgRenderer() } }));
    await screen.findByLabelText('A jar');
    expect(JSON.stringify(screen.toJSON())).toContain('//a.example/jar.png"');
  });

  test('numbers a long list item beside its first line', async () => {
    await show(html('<ol><li>Sow</li></ol>'));
    // Bullets are centred in their box through the style for ul. A number treated the same way
    // would stand halfway down an item of several lines.
    expect(screen.getByText('1.').parent).not.toHaveStyle({ justifyContent: 'center' });
  });

  test.each([
    ['font-size: 40px', 52],
    ['font-size:30pt; line-height: 1', 52],
    ['font-size: 40px; line-height: 60px', 60],
    ['font-size: 18px', 24],
    ['font-size: 2em', 24],
  ])('has lines for words with "%s" that are %d high', async (style, lineHeight) => {
    // Large words get 1.3 times their size: 40 × 1.3 is 52, and 30pt are 40px. A line height
    // without a unit doesn't count as given, while 60px does. For 18px the result is 23.4, less
    // than the usual 24, which stays. Only px and pt are worked out, so 2em changes nothing.
    await show(html(`<p>A <span style="${style}">word</span></p>`, { baseStyle: { lineHeight: 24 } }));
    expect(StyleSheet.flatten(screen.getByText('word').props.style).lineHeight).toBeCloseTo(lineHeight);
  });

  test('keeps an old caption on the screen', async () => {
    await show(html('<figure style="width: 1034px"><figcaption>A jar</figcaption></figure>'));
    // The author's width stays, and the greatest width put in front of it does the limiting, so a
    // narrow figure keeps its size.
    expect(screen.getByTestId('figure')).toHaveStyle({ width: 1034, maxWidth: '100%' });
  });

  // The picture itself is 300 × 200.
  test.each([
    ['', { width: 300 }],
    ['width="50"', { width: 50 }],
    ['width="50" class="thumb"', { width: 80 }],
    ['style="height: 100px"', { width: 150 }],
    ['width="300" style="max-height: 100px"', { width: 150 }],
  ])('draws a picture with %s as wide as its author wants it', async (written, style) => {
    // A height sets the width by the picture's proportions: 100 × 300 / 200 is 150. That is why
    // the width in a tag is ignored as soon as the style names a height, also a greatest one. The
    // tag's width ranks below the styles of a class, so "thumb" makes 80 out of 50.
    const text = `<img src="/a.png" alt="A jar" ${written}>`;
    const look = { renderers: { img: renderers.imgRenderer() }, classesStyles: { thumb: { width: 80 } } };
    await show(html(text, look));
    expect(await screen.findByLabelText('A jar')).toHaveStyle(style);
  });

  test('lets a picture fill the height that a place gives it, whatever width its tag names', async () => {
    const look = { renderers: { img: renderers.imgRenderer({ height: 150 }) } };
    await show(html('<img src="/a.png" alt="A jar" width="50">', look));
    // By its proportions, a picture 150 high would be 225 wide. It gets the whole 300 instead, and
    // the 50 of its tag has no say.
    expect(await screen.findByLabelText('A jar')).toHaveStyle({ width: 300, height: 150 });
  });

  test('leaves a picture where its style puts it', async () => {
    const text = '<img src="/a.png" alt="A jar" style="align-self: center">';
    await show(html(text, { renderers: { img: renderers.imgRenderer() } }));
    const picture = await screen.findByLabelText('A jar');
    // The picture stands in a row, so its place from side to side has to become the row's
    // justifyContent.
    expect(picture.parent).toHaveStyle({ flexDirection: 'row', justifyContent: 'center' });
  });

  test.each([
    ['<img src="/a.png" alt="A jar">', 'A jar'],
    ['<a href="/jars/"><img src="/a.png" alt="A jar"></a>', 'A jar'],
    ['<a href="/jars/" title="All jars"><img src="/a.png" alt=""></a>', 'All jars'],
    ['<a href="/wp-content/clay-jar%C3%A9.jpg?w=9"><img src="/a.png"></a>', 'clay jaré'],
    ['<a href="https://jars.example/"><img src="/a.png"></a>', 'jars.example'],
    ['<a href="/100%/"><img src="/a.png"></a>', '100%'],
    ['<a href="/jars/"><img src="/a.png"> Jars</a>', undefined],
    ['<img src="/a.png">', undefined],
  ])('%s is read as %s', async (text, name) => {
    // A link without words or a description lends its picture a name: first its title, then what
    // can be read from its address. That is the file's name without hyphens, ending and query, or
    // the host if there is no path. "100%" isn't a valid escape and stays as written. A link with
    // words of its own leaves the picture without a name.
    await show(html(text, { renderers: { img: renderers.imgRenderer() } }));
    const tree = () => JSON.stringify(screen.toJSON());
    // A missing label proves something only once the picture itself is drawn.
    await waitFor(() => expect(tree()).toContain('/a.png'));
    expect(tree().match(/"accessibilityLabel":"([^"]*)"/)?.[1]).toBe(name);
  });

  test('no attribute of a drawing reaches the phone as it was written', async () => {
    const text = '<img src="/files/leaf.svg" height="9" alt="A leaf" accessible="yes">';
    await show(html(text, { renderers: { img: renderers.imgRendererSvg() } }));
    // The attribute arrives as the text "yes", where the phone's view takes a boolean. The strict
    // comparison would fail on any string.
    expect((await screen.findByLabelText('A leaf')).props.accessible).toBe(isIos);
  });

  test.each([
    ['#111111', '#eee'],
    ['#ffffff', '#2b2b2b'],
  ])('shows code in %s on %s', async (color, backgroundColor) => {
    // The box behind code follows the colour of the text, light behind dark words and dark behind
    // light ones, so it suits either kind of site.
    await show(html('<pre>gap = 5</pre>', { baseStyle: { color }, renderers: { pre: renderers.preTagRenderer } }));
    expect(screen.getByTestId('pre').parent).toHaveStyle({ backgroundColor });
  });

  test('follows new colours and calls the newest handler', async () => {
    const [old, newest] = [jest.fn(), jest.fn()];
    const link = (color: string, onPress: () => void) =>
      html('<a href="/about/">about</a>', { tagsStyles: { a: { color } }, renderersProps: { a: { onPress } } });
    await show(link('red', old));
    // Only the handler differs from the first drawing. The press must reach the new one although
    // nothing that can be seen has changed.
    await screen.rerender(link('red', newest));
    await fireEvent.press(screen.getByText('about'));
    expect(old).not.toHaveBeenCalled();
    // The handler gets the address second, with the site's own put in front of a path.
    expect(newest.mock.calls[0][1]).toBe(`${app.site.url}/about/`);
    await screen.rerender(link('green', newest));
    expect(screen.getByText('about')).toHaveStyle({ color: 'green' });
  });

  test('neither loads nor opens scripts and files, and an address stays inside its attribute', async () => {
    const onPress = jest.fn();
    const text = `<a href="javascript:x()">run</a><iframe src=" file:///etc/passwd"></iframe><iframe></iframe>
      <audio><source type="audio/ogg" src="https://a.example/a"><source type="audio/wav" src='https://a.example/"><script>'></audio>`;
    const own = {
      iframe: renderers.iframeRender(),
      source: renderers.sourceRenderer({ isFocused: () => true }, colors),
    };
    await show(html(text, { renderers: own, renderersProps: { a: { onPress } } }));
    await fireEvent.press(screen.getByText('run'));
    expect(onPress).not.toHaveBeenCalled();
    // The query fails if it finds more than one web view, so this also shows that neither the file
    // nor the iframe without an address got one. A quote in an address must not end the attribute
    // that it is written into.
    expect((await screen.findByTestId('web-view')).props.source.html).not.toContain('"><script>');
  });

  test.each([
    ['width="100%" height="80px"', { width: 100, height: 80 }],
    ['width="auto" style="width: 120px; height: 60px"', { width: 120, height: 60 }],
    ['width="0" height="50"', { width: 300, height: 50 }],
  ])('a frame with %s has its size, and stays on its address once loaded', async (attributes, size) => {
    const url = 'https://a.example/';
    // The number in front counts, so "100%" is 100 wide and not the whole 300. "auto" is no number
    // and is removed, which leaves the size to the style. A width of 0 gives way to the content
    // width.
    const props = { contentWidth: 300, renderers: { iframe: renderers.iframeRender() } };
    await show(html(`<iframe src="${url}" ${attributes}></iframe>`, props));
    const frame = await screen.findByTestId('web-view');
    const mayLoad = (to: string) => frame.props.onShouldStartLoadWithRequest({ url: to });
    expect(frame).toHaveStyle(size);
    // Until the first load ends, the frame may be sent on to another address, as happens with
    // redirects. After that only its own is let through.
    expect(mayLoad('https://b.example/')).toBe(true);
    await fireEvent(frame, 'loadEnd');
    expect([mayLoad('https://b.example/'), mayLoad(url)]).toEqual([false, true]);
  });

  test.each([
    ['sandbox', 'sandbox=""'],
    ['sandbox="allow-scripts" allow="camera"', 'sandbox="allow-scripts" allow="camera"'],
    [`sandbox='"><script>' allowfullscreen`, 'sandbox="&quot;&gt;&lt;script&gt;" allowfullscreen=""'],
  ])('a frame with %s stays in a page around it, with no more rights than that', async (written, rights) => {
    const site = 'https://site.example';
    const text = `<iframe src="https://a.example/?b&c" ${written}></iframe>`;
    await show(html(text, { renderers: { iframe: renderers.iframeRender(site) } }));
    const frame = await screen.findByTestId('web-view');
    expect(frame.props.source.baseUrl).toBe(site);
    // The address and the rights are written into new HTML, so quotes and "&" in them have to be
    // escaped. An empty sandbox must stay, as it is the strictest one.
    expect(/<iframe[^>]*>/.exec(frame.props.source.html)?.[0]).toBe(
      `<iframe src="https://a.example/?b&amp;c" ${rights} scrolling="no">`,
    );
    // The sandbox stands on the inner iframe. If the top frame itself went to the address, the
    // page would run without those limits, so only the inner one may load it.
    const mayLoad = (isTopFrame: boolean) =>
      frame.props.onShouldStartLoadWithRequest({ url: 'https://a.example/?b&c', isTopFrame });
    await fireEvent(frame, 'loadStart');
    expect([mayLoad(true), mayLoad(false)]).toEqual([false, true]);
  });

  test.each([
    ['abcdefghijk?feature=oembed', '"abcdefghijk"'],
    ['videoseries?list=PL1', '"list":"PL1"'],
    ['live_stream?channel=UC1', '"channel":"UC1"'],
  ])('the YouTube frame of %s becomes the player of the app', async (embed, inPage) => {
    // The part after "embed/" may be a video, a list or a channel, and each is handed to the
    // player in its own way. A query such as "feature=oembed" must not become part of the video's
    // name.
    const text = `<img><iframe src="https://www.youtube.com/embed/${embed}"></iframe>`;
    await show(html(text, { renderers: { iframe: renderers.iframeRender() } }));
    expect((await screen.findByTestId('web-view')).props.source.html).toContain(inPage);
    // The picture has no address.
    expect(screen.queryByTestId('img')).toBeNull();
  });

  test('players go when their screen is left', async () => {
    let isFocused = true;
    const listeners: (() => void)[] = [];
    // Keeps the listeners so that the test can call them, and returns a function that does nothing
    // for unsubscribing.
    const addListener = (_event: string, listener: () => void) => (listeners.push(listener), () => {});
    const source = renderers.sourceRenderer({ isFocused: () => isFocused, addListener }, colors);
    await show(html('<audio src="https://a.example/a.mp3"></audio>', { renderers: { source } }));
    await screen.findByTestId('web-view');
    // The listeners get no event, so the renderer has to ask isFocused again. The answer must have
    // changed before they are called.
    isFocused = false;
    await act(async () => listeners.forEach((listener) => listener()));
    expect(frames()).toEqual([]);
  });

  test('a field keeps its place and reports by its name', async () => {
    const onChange = jest.fn();
    // Each call makes a new renderer function. If React took it for another component, the field
    // would be mounted anew and a reader would lose the focus while typing.
    const field = () =>
      html('<input name="gap" value="a">', { renderers: { input: renderers.inputRenderer(onChange) } });
    await show(field());
    const input = screen.getByDisplayValue('a');
    await screen.rerender(field());
    // The element found before the second drawing is used on purpose: had it been replaced, the
    // change would not arrive.
    await fireEvent.changeText(input, 'ab');
    expect(onChange).toHaveBeenCalledWith('gap', 'ab');
  });

  test('a TikTok quote is a web view only with its HTML; photo links and times are left out', async () => {
    const text = `<blockquote class="tiktok-embed">clip</blockquote><a class="x tessarine-media-photo-wrap">photo</a>`;
    const own = { blockquote: renderers.blockquoteTagRenderer, a: renderers.aTagRenderer() };
    await show(html(text, { renderers: own }));
    expect([frames().length, screen.queryByText('photo')]).toEqual([0, null]);
    // The same quote turns into a web view once the whole HTML comes through the renderer's props.
    await screen.rerender(html(text, { renderers: own, renderersProps: { blockquote: { html: text } } }));
    expect(frames()[0]!.props.source.baseUrl).toBe('https://www.tiktok.com');
    await show(html('<a class="activity-time-since">now</a>', { renderers: { a: renderers.dateRenderer } }));
    expect(screen.queryByText('now')).toBeNull();
  });

  test('short texts are cut by paragraph, and plain ones show as typed', async () => {
    // A "<" that begins no tag and a bare "&" must come out as they were typed. One line is the
    // default.
    await show(<RichHtmlText richText="Peas & <3" />);
    expect(screen.getByText('Peas & <3').props.numberOfLines).toBe(1);
    await show(<RichHtmlText richText='<a href="https://a.example/">a</a>' numberOfLines={2} testID="line" />);
    expect(screen.getByTestId('line').props.numberOfLines).toBe(2);
    await fireEvent.press(screen.getByText('a'));
    await waitFor(() => expect(playPhone.openedUrls).toEqual(['https://a.example/']));
  });

  test('a link preview opens its link through the app', async () => {
    const open = jest.fn();
    const attempt = jest.fn(() => open);
    await show(renderPreviewData('<p><a href="https://a.example/">Title</a></p>', false, 300, '', attempt, colors));
    await fireEvent.press(screen.getByText('Title'));
    // The first function is asked with false and returns the handler for the press, which gets the
    // address second.
    expect([attempt.mock.calls[0], open.mock.calls[0][1]]).toEqual([[false], 'https://a.example/']);
  });
});

describe('long HTML', () => {
  const long = (content: string, size = 5) => (
    <TruncatedHtml content={content} size={size}>
      {(shown) => <Text testID="shown">{shown}</Text>}
    </TruncatedHtml>
  );

  test.each([
    ['abcd', false],
    ['abcde', true],
    ['<p><b>abcd</b></p>', false],
    ['<div><div class="activity-link-preview-excerpt">abcdefgh</div></div>', false],
  ])('%s has a switch: %s', async (content, hasSwitch) => {
    // The switch appears as soon as the letters reach the size: four fit into 5, five don't. Tags
    // add nothing. The excerpt of a link preview is left whole, although it has eight letters.
    await show(long(content));
    await screen.findByTestId('shown');
    expect(screen.queryByText('Read More') !== null).toBe(hasSwitch);
  });

  test('a short text of too many elements is cut too', async () => {
    // There is not one letter here, so the limit of 250 elements must work apart from the size.
    await show(long('<b></b>'.repeat(300)));
    expect(await screen.findByText('<b></b>'.repeat(250))).toBeOnTheScreen();
    await fireEvent.press(screen.getByText('Read More'));
    expect(screen.getByText('<b></b>'.repeat(300))).toBeOnTheScreen();
  });

  test('expands and collapses, and other content starts collapsed', async () => {
    await show(long('abcdefgh'));
    await screen.findByText('abcd…');
    await fireEvent.press(screen.getByText('Read More'));
    expect(screen.getByText('abcdefgh')).toBeOnTheScreen();
    await fireEvent.press(screen.getByText('Read Less'));
    // Opens the text once more, so that the next content can only be collapsed because it is new.
    await fireEvent.press(screen.getByText('Read More'));
    await screen.rerender(long('stuvwxyz'));
    expect(screen.getByText('stuv…')).toBeOnTheScreen();
  });
});

describe('a list of choices', () => {
  const radios = [{ title: '<b>Pea</b>', selected: true }, { title: 'Bean' }];

  test.each([
    [false, [[0], [1], [1]]],
    [true, [[0], [1, 0], [0]]],
  ])('with multiselect %s reports the first choice and each press', async (multiselect, expected) => {
    const callback = jest.fn();
    // The first call comes without a press, for the choice that is already set. With one choice a
    // second press changes nothing but is reported again. With several, the newest stands first
    // and a second press takes it out.
    await show(<RadioList radios={radios} selected={[0]} multiselect={multiselect} callback={callback} />);
    await fireEvent.press(screen.getByText('Bean'));
    await fireEvent.press(screen.getByText('Bean'));
    expect(callback.mock.calls.map(([selected]) => selected)).toEqual(expected);
  });

  test('shows answers in their colours and takes no press', async () => {
    const callback = jest.fn();
    // An answer can be both, the wrong choice and the place of a right one: the words show the
    // first and the ring the second.
    const answers = [{ title: 'Pea', selected: true, isWrong: true, isRight: true }];
    await show(<RadioList radios={answers} answerMode wrongColor="red" rightColor="green" callback={callback} />);
    await fireEvent.press(screen.getByText('Pea'));
    // In answer mode even the report of the first choice is left out.
    expect(callback).not.toHaveBeenCalled();
    expect(screen.getByText('Pea')).toHaveStyle({ color: 'red' });
    expect(screen.getByTestId('radio-ring')).toHaveStyle({ borderColor: 'green', borderWidth: 8 });
  });

  test('lets custom code draw the mark and decide on presses', async () => {
    const { quizAnswersApi } = getExternalCodeSetup();
    quizAnswersApi.setRadioIcon(({ selected }) => <Text>{selected ? 'on' : 'off'}</Text>);
    // The custom callback decides whether the state is set. It refuses all but the first row, so
    // after a press on "Bean" the "Pea" is still checked.
    quizAnswersApi.setRadioOnPressCallback(({ index, setRadioState }) => index === 0 && setRadioState());
    await show(<RadioList radios={radios} hookApi="quizAnswersApi" />);
    await fireEvent.press(screen.getByText('Bean'));
    expect(screen.getByRole('radio', { checked: true })).toHaveTextContent('Peaon');
  });
});

test('an order that is shown as an answer has its colours, and rows with grips like those that were sorted', async () => {
  await loadIconFonts();
  const rows = [
    { title: 'Pea', isRight: true },
    { title: 'Bean', isWrong: true },
  ];
  await show(<SortableHtmlList disableSort data={rows} rightColor="green" wrongColor="red" />);
  expect(screen.getByText('Pea')).toHaveStyle({ color: 'green' });
  expect(screen.getByText('Bean')).toHaveStyle({ color: 'red' });
  // A grip is a character of the icon font, so it can be found as text. Hidden elements are
  // included in the search, as grips may be kept from screen readers.
  const grip = String.fromCodePoint(glyphMap['grip-v']!);
  expect(screen.getAllByText(grip, { includeHiddenElements: true })).toHaveLength(2);
});
