/*
 * Turns the phone's laid-out views into nested HTML and has Chromium photograph it. The camera
 * loads fonts and base styles into one page, and each picture then replaces only the content of
 * its main element. Markup is built recursively: a view becomes an absolutely placed box that
 * holds an image, its text or its children. Places and sizes come from the finished layout, which
 * leaves the browser to arrange only the text within a box.
 */
import { globSync, mkdirSync, readFileSync } from 'node:fs';
import { basename } from 'node:path';
import { chromium } from 'playwright-core';
import { Edge } from 'yoga-layout';
import { findChromium } from '../scripts/chromium.ts';
import type { Span } from './native/text.ts';
import { shiftOf, type Laid } from './native/layout.ts';
import { insets, isInput, isParagraph, type View } from './native/view.ts';
import { siteOfBuild, type Phone } from './phone.ts';

/** Phones get colours as numbers: opacity, red, green, blue. */
const colorOf = (value: unknown) =>
  typeof value === 'number' ? `#${(((value << 8) | (value >>> 24)) >>> 0).toString(16).padStart(8, '0')}` : undefined;

/**
 * Strings such as percentages pass unchanged, and undefined stays undefined so that css() drops
 * the property.
 */
const inPixels = (value: unknown) => (typeof value === 'number' ? `${value}px` : (value as string | undefined));

const css = (styles: Record<string, string | number | undefined>) =>
  Object.entries(styles)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}:${value}`)
    .join(';');

/**
 * The ampersand must go first, or the & of a fresh &lt; would be escaped again. Quotes matter
 * because styles stand in double-quoted attributes and can hold quoted font names.
 */
const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('"', '&quot;');

/**
 * Keeps the order of the steps, since it changes the result: [{ translateX: 10 }, { scale: 2 }]
 * becomes "translateX(10px) scale(2)".
 */
const transformOf = (steps: unknown) =>
  Array.isArray(steps)
    ? steps
        .flatMap((step: object) => Object.entries(step))
        .map(([name, value]) => `${name}(${/translate/.test(name) ? inPixels(value) : value})`)
        .join(' ')
    : undefined;

/**
 * The order in which CSS reads four values for padding and border-width.
 */
const sides = [Edge.Top, Edge.Right, Edge.Bottom, Edge.Left];

function paintText({ text, color, family, weight, size, lineHeight, letterSpacing }: Span) {
  const look = css({
    color: colorOf(color),
    'font-family': `"${family}", Inter`,
    'font-weight': weight,
    'font-size': inPixels(size),
    'line-height': inPixels(lineHeight),
    'letter-spacing': inPixels(letterSpacing),
  });
  return `<span style="${escaped(look)}">${escaped(text)}</span>`;
}

/**
 * In a right-to-left app left and right change places, while other alignments such as center pass
 * through. The padding includes the border's width because the border is drawn by a separate
 * element, which would otherwise overlap the text.
 */
function paintLines(spans: Span[], { view, node }: Laid, isRtl: boolean) {
  const aligned: Record<string, string> = isRtl ? { auto: 'right', left: 'right', right: 'left' } : { auto: 'left' };
  const { numberOfLines: lines, textAlign } = view.props;
  const isLine = lines === 1 || (isInput(view) && !view.props['multiline']);
  const box = css({
    padding: sides.map((edge) => `${node.getComputedPadding(edge) + node.getComputedBorder(edge)}px`).join(' '),
    'text-align': aligned[textAlign ?? 'auto'] ?? textAlign,
    'align-content': isInput(view) && isLine ? 'center' : undefined,
    ...(isLine && { 'white-space': 'pre', 'text-overflow': 'ellipsis' }),
  });
  // A missing or zero numberOfLines fails this comparison and leaves the text unclamped; a single
  // line gets its ellipsis from the box instead.
  const clamp = css(
    lines > 1 ? { display: '-webkit-box', '-webkit-box-orient': 'vertical', '-webkit-line-clamp': lines } : {},
  );
  return `<p style="${box}"><span style="${clamp}">${spans.map(paintText).join('')}</span></p>`;
}

/** Those of a view's props that a browser knows by the same name. */
const sameInCss = (props: View['props'], names: RegExp, convert: (value: unknown) => string | undefined) =>
  Object.fromEntries(
    Object.entries(props)
      .filter(([name]) => names.test(name))
      .map(([name, value]) => [name.replaceAll(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`), convert(value)]),
  );

const pictures = globSync('src/**/*.png');
/**
 * Reduces a path to lower-case letters and digits, so separators don't count: "img/My-Logo"
 * becomes "imgmylogo".
 */
const plain = (path: string) => path.replaceAll(/[^a-z\d]/gi, '').toLowerCase();

/** Those that come with the app have an address of the phone's own, which holds their path. */
function addressOf({ props }: View): string | undefined {
  // A source may be one object or a list, of which the first is taken.
  const address: string | undefined = [props['source'] ?? props['src']].flat()[0]?.uri;
  // Compares ends, as the address may have more in front of the path. Both sides lose their
  // extension first.
  const file =
    address && pictures.find((path) => plain(address.replace(/\.png$/, '')).endsWith(plain(path.slice(0, -4))));
  return file ? `data:image/png;base64,${readFileSync(file, 'base64')}` : address;
}

/** What the phone itself draws, and a browser can't. */
const isForeign = ({ name }: View) => /Switch|WebView|Video|Picker|Progress|Indicator|RNSVGSvgView/.test(name);

/** Animations stand still here: sheets wait below the screen, and are painted where they will rest. */
function isAway(one: Laid, { window }: Phone['look']) {
  // In a window 390 wide, a sideways shift of 390 or -390 counts as away, and paint() then leaves
  // out the transform.
  const { x, y } = shiftOf(one);
  // Android's app lies between the bars.
  return Math.abs(x) >= window.width || Math.abs(y) >= window.height - insets.top - insets.bottom;
}

/** A pager has all its pages in one place, and shows one. */
const isOtherPage = ({ view, parent }: Laid) =>
  parent?.view.name === 'RNCViewPager' && parent.children[parent.view.props['initialPage'] ?? 0]?.view !== view;

function paint(one: Laid, phone: Phone): string {
  const { view, node, x, y, width, height } = one;
  const { props } = view;
  if (!phone.views.isDrawn(view) || isOtherPage(one)) return '';
  const corners = sameInCss(props, /^border.*Radius$/, inPixels);
  // Order matters: the view's own zIndex replaces the 0. Having a z-index at all makes each box a
  // stacking context, which keeps its children's zIndex from competing with views outside it.
  const box = css({
    ...corners,
    'z-index': 0,
    ...sameInCss(props, /^(opacity|zIndex|overflow)$/, String),
    left: inPixels(x),
    top: inPixels(y),
    width: inPixels(width),
    height: inPixels(height),
    'background-color': colorOf(props['backgroundColor']),
    transform: isAway(one, phone.look) ? undefined : transformOf(props['transform']),
    outline: isForeign(view) ? '1px dashed #888' : undefined,
  });
  // Drawn by an element of its own after the content: a border on the box itself would push the
  // absolutely placed children inwards by its width.
  const border = css({
    ...corners,
    ...sameInCss(props, /^border.*Color$/, colorOf),
    'border-width': sides.map((edge) => `${node.getComputedBorder(edge)}px`).join(' '),
  });
  const picture = addressOf(view);
  const fit = props['contentFit'] ?? props['resizeMode'] ?? 'cover';
  // A picture wins over text, and text over children, so children are painted only for views with
  // neither.
  const content = picture
    ? `<img src="${escaped(picture)}" style="object-fit:${fit}">`
    : isParagraph(view) || isInput(view)
      ? paintLines(phone.views.spansIn(view), one, phone.look.isRtl)
      : one.children.map((child) => paint(child, phone)).join('');
  return `<div title="${view.name} ${view.tag}" style="${escaped(box)}">${content}<i style="${border}"></i></div>`;
}

const fontFaces = () =>
  [...globSync('src/ui/icons/font/*.ttf'), ...globSync('node_modules/@expo-google-fonts/inter/*/*[a-z].ttf')]
    .filter((file) => !file.includes('Italic'))
    .map((file) => {
      // Inter_600SemiBold.ttf gives 600; files without such a number, like the icon fonts, get
      // 400.
      const [, weight = '400'] = /Inter_(\d+)/.exec(file) ?? [];
      const family = file.includes('Inter') ? 'Inter' : basename(file, '.ttf');
      const data = readFileSync(file, 'base64');
      return `@font-face { font-family: "${family}"; font-weight: ${weight}; src: url(data:font/ttf;base64,${data}) }`;
    })
    .join('\n');

/**
 * Inline styles override these, as "white-space: pre" does for single lines. The extra pixel of
 * width gives text a little slack before it wraps.
 */
const looks = `
  body { margin: 0; font-kerning: none; font-variant-ligatures: none; text-rendering: geometricPrecision }
  div, i, p, img { position: absolute; box-sizing: border-box }
  i, p, img { inset: 0; margin: 0; width: 100%; height: 100% }
  i { border: 0 solid #000 }
  p { width: calc(100% + 1px); overflow: hidden; white-space: pre-wrap; overflow-wrap: anywhere }`;

/** Paints what is on the phone's screen into files, as a browser shows it. */
export async function createCamera(phone: Phone, site: string, kind: string) {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const { width, height } = phone.look.window;
  // Pictures have two pixels per unit of the layout: a window of 390 by 844 gives 780 by 1688.
  const page = await browser.newPage({ viewport: { width, height }, deviceScaleFactor: 2 });
  await page.setContent(`<style>${fontFaces()}${looks}</style><main></main>`);
  const folder = `dist/pictures/${kind}/${phone.os}`;
  mkdirSync(folder, { recursive: true });
  return {
    async takePicture(name: string) {
      // Lays out anew for each picture, so it shows the views as they are at this moment.
      const html = phone.views
        .layOut()
        .map((top) => paint(top, phone))
        .join('');
      // The function runs inside the browser and can't reach variables here, so the HTML goes in
      // as an argument, with the build's address replaced by that of the site in use.
      await page.evaluate(
        async (content) => {
          document.querySelector('main')!.innerHTML = content;
          // Waits for the images so that the screenshot includes them. One that fails to decode is
          // ignored and doesn't stop the picture.
          await Promise.all([...document.images].map((image) => image.decode().catch(() => undefined)));
        },
        html.replaceAll(siteOfBuild, site),
      );
      await page.screenshot({ path: `${folder}/${name}.png` });
    },
    // Lets "await using" close the browser, which otherwise stays open after the last picture.
    [Symbol.asyncDispose]: () => browser.close(),
  };
}
