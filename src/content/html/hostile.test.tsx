/*
 * Renders HTML full of extreme values and searches the resulting native tree for numbers that
 * nobody limited. The cases are built as the file loads, from element names, attribute names found
 * in source code, the style properties the CSS processor knows, and odd addresses. The test then
 * mounts one case after another, walks its tree and gathers the faults, so a single run reports
 * all of them.
 */
import { CSSProcessor } from '@native-html/css-processor';
import { defaultHTMLElementModels } from '@native-html/render';
import { render, screen } from '@testing-library/react-native';
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { StyleSheet } from 'react-native';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { HtmlRenderer } from './HtmlRenderer';
import * as renderers from './renderers';

/**
 * Huge, negative, infinite, empty, relative and self-referring; the last two are names that every JavaScript object has.
 */
const values =
  '90000px|9000%|99999999999|0x7fffffff|1/99999|72px/900 Arial|-90000px|-1|0||Infinity|-Infinity|1e999|NaN|#self|' +
  'auto|1%|url(#self)|constructor|__proto__';
/**
 * Entries are split at "|" and put between single quotes, so an entry may contain neither of the
 * two.
 */
const addresses =
  '#self|/|//|?|http://[|a:b|javascript:a()|file:///a|/a.svg|/a.svg?b|data:text/html,<iframe src=/>|' +
  'data:image/svg+xml,<svg><use href=%23a id=a /></svg>';

/**
 * The lookbehind skips files whose name ends in "test" before the extension, so hostile.test.tsx
 * doesn't feed its own text into the search.
 */
const sourcesIn = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => /(?<!test)\.tsx?$/.test(file))
    .map((file) => readFileSync(join(folder, file), 'utf8'));
/**
 * Needs the library's package to include its src folder; reading the folder throws otherwise.
 */
const ofLibrary = (name: string) => join(dirname(require.resolve(`@native-html/${name}/package.json`)), 'src');

/** Whatever our renderers or the library's read of an element. */
const attributes = new Set(
  [__dirname, ofLibrary('render'), ofLibrary('transient-render-engine')]
    .flatMap(sourcesIn)
    .flatMap((source) => [...source.matchAll(/attrib(?:ute)?s(?:\.|\[')([a-z][a-z-]*)/g)].map(([, name]) => name!)),
);
/**
 * The registry isn't in the public type, hence the cast. Only the keys of its validators are used,
 * as names of style properties.
 */
const { registry } = new CSSProcessor() as unknown as { registry: { validators: object } };

/**
 * Each text gives one value to all the attributes at once, so a new attribute read by a renderer
 * is covered without a change here. The added "constructor" is no real element, but a plain object
 * looked up by tag name would still find something under it.
 */
const textsOfElements = [...Object.keys(defaultHTMLElementModels), 'center', 'svg', 'constructor'].map((tag) => [
  `<${tag}>`,
  values.split('|').map((value) => {
    const all = [...attributes].map((name) => `${name}="${value}"`).join(' ');
    return `<${tag} ${all}><li>a</li>b</${tag}>`;
  }),
]);
const textsOfStyles = Object.keys(registry.validators).map((name) => [
  name,
  values.split('|').map((value) => `<ul style="${name}: ${value}"><li style="${name}:${value}">a</li></ul>`),
]);
/**
 * The same address goes into src, href and cite, as these elements differ in which one they read.
 */
const textsOfAddresses = ['a', 'img', 'iframe', 'video', 'audio', 'blockquote'].map((tag) => [
  `an address in <${tag}>`,
  addresses
    .split('|')
    .map((address) => `<${tag} height="9" src='${address}' href='${address}' cite='${address}'>a</${tag}>`),
]);
const cases = [...textsOfElements, ...textsOfStyles, ...textsOfAddresses] as [string, string[]][];

const app = setUpApp();
const allRenderers = {
  a: renderers.aTagRenderer(),
  blockquote: renderers.blockquoteTagRenderer,
  img: renderers.imgRendererSvg(),
  pre: renderers.preTagRenderer,
  iframe: renderers.iframeRender(),
  input: renderers.inputRenderer(() => {}),
  source: renderers.sourceRenderer({ isFocused: () => true }, { bodyBg: '#fff' }),
};

interface NativeView {
  type: string;
  props: { style?: object } & Record<string, unknown>;
  children: (NativeView | string)[] | null;
}

/** In points or, with its sign, in percent. */
const isTooMuch = (value: unknown) =>
  (typeof value === 'number' || /^\S*\d%$/.test(String(value))) && !(Math.abs(parseFloat(String(value))) < 10_000);

/** Android ends the app over any other value of these. */
const needsNumber = (name: string) => /^(fontSize|lineHeight|letterSpacing|opacity|border.*Width)$/.test(name);

/**
 * Walks the tree depth first and describes each fault as type, name and value. Of the props only
 * numbers are looked at, since strings there are mostly ordinary text; of the style every entry
 * is.
 */
function uncheckedIn({ type, props: { style, ...props }, children }: NativeView): string[] {
  const numbers = Object.entries(props).filter(([, value]) => typeof value === 'number');
  // A width of 90000 is reported because it isn't below 10,000, and so is NaN, for which that
  // comparison is false too. A fontSize of "12px" is reported for not being a number, while an
  // undefined one passes.
  const unchecked = [...numbers, ...Object.entries(StyleSheet.flatten(style) ?? {})].filter(
    ([name, value]) => isTooMuch(value) || (needsNumber(name) && value !== undefined && typeof value !== 'number'),
  );
  return [
    // The views of drawings take no checked values: what others drew never gets there.
    ...(type.startsWith('RNSVG') ? [type] : []),
    ...unchecked.map(([name, value]) => `${type} ${name}=${String(value)}`),
    ...(children ?? []).flatMap((child) => (typeof child === 'string' ? [] : uncheckedIn(child))),
  ];
}

test('whatever others write is drawn, and no unchecked number reaches a native view', async () => {
  await app.launch();
  const show = (html: string) =>
    render(
      <Provider store={app.store}>
        <HtmlRenderer source={{ html }} allowedAllTags renderers={allRenderers} />
      </Provider>,
    );
  // The first paragraph is awaited so that the renderer has loaded. The cases below look for their
  // result right after rendering and would otherwise find only the words that stand in.
  await show('<p>loaded</p>');
  await screen.findByTestId('p');
  // Muted only now, so that warnings from the launch still show.
  jest.spyOn(console, 'warn').mockImplementation();

  const faults: string[] = [];
  for (const [name, texts] of cases) {
    // All values of a case are drawn in one go, which keeps the number of renders down. A fault
    // therefore names the case and the value that arrived, not the text it came from.
    const { unmount } = await show(texts.join(''));
    // Words alone stand in for a text that can't be drawn.
    if (!screen.queryByTestId('html')) faults.push(`${name} can't be drawn`);
    faults.push(...uncheckedIn(screen.toJSON() as unknown as NativeView).map((fault) => `${name}: ${fault}`));
    await unmount();
  }
  // Guards the lists themselves: if the registry's keys came out empty, the loop would have little
  // to draw and could pass without testing any style.
  expect(cases.length).toBeGreaterThan(200);
  expect(faults).toEqual([]);
});
