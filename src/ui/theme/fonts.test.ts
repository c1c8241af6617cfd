/*
 * Runs the font code of the theme against a local HTTP server, which answers with a real font on
 * each path but one and notes what was asked. Most tests build a site's settings, hand them to a
 * new FontManager and look at the families that are left, the requests made and what is in
 * storage. The server lives for the whole run, while its notes are emptied before each test. What
 * FontManager holds in static fields is shared by the managers.
 */
import { readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import buildRecord from 'build-config';
import { hasFont, registerFont } from '@/platform/fonts';
import { isIos } from '@/platform/os';
import { playPhone } from '@/platform/testing';
import { defaultAppConfig } from '@/store/config';
import { AppStorage } from '@/store/persistence/storage';
import {
  FontManager,
  fontFamilyMappingFunction,
  fontWeightMappingFunction,
  FontWeights,
  generateAssetsFontCss,
  initializeAvailableFonts,
  type FontSettings,
} from '.';

// One line of this font is as high as its size.
const font = readFileSync('src/ui/icons/font/lined.ttf').toString('base64');

/**
 * The request for this path succeeds, so the page gets as far as register, where atob throws on
 * characters such as "<".
 */
const answers: Record<string, string> = { '/page': '<!doctype html><title>Log in to this Wi-Fi</title>' };
const asked: string[] = [];
const server = createServer(({ url = '' }, response) => {
  asked.push(url);
  // The body is still the valid font: only the status tells that this file can't be had.
  if (url === '/gone') response.statusCode = 404;
  response.end(answers[url] ?? font);
});
let address: string;

beforeAll(async () => {
  // Port 0 lets the system pick a free port, which is known only once the server listens.
  await new Promise<void>((ready) => void server.listen(0, '127.0.0.1', ready));
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(() => void server.close());
beforeEach(() => {
  playPhone.reset();
  // Emptied in place, because the server's handler pushes to this same array.
  asked.length = 0;
});

/**
 * Reads the address when called, so it works only inside tests, after beforeAll.
 */
const file = (name: string, path = `/${name}`) => ({ name, base64: address + path, ext: 'ttf' });

const settings = (families: Record<string, string>, fonts: NonNullable<FontSettings['branding']>['fonts']) => ({
  branding: {
    styles: {
      typography: Object.fromEntries(
        Object.entries({ bodyText: 'Default', appHeaderTitle: 'Default', ...families }).map(([slot, family]) => [
          slot,
          { family, scale: 100 },
        ]),
      ),
    },
    fonts,
  },
});
const familiesOf = ({ branding }: FontSettings) =>
  Object.fromEntries(Object.entries(branding?.styles?.typography ?? {}).map(([slot, { family }]) => [slot, family]));

/**
 * Each load has a manager of its own, as at a new start of the app: line heights are measured
 * again, also for kept fonts.
 */
const load = (site: FontSettings) => new FontManager().loadFonts(site);
const storageKey = `${isIos ? buildRecord.bundleid : buildRecord.package_name}:fontdata`;

test('the site’s fonts are fetched once and draw its texts from then on', async () => {
  const lato = { Lato: [file('Lato_Web-Regular'), file('Lato_Web-Bold'), file('Lato_Web-BoldItalic')] };
  // loadFonts writes the typography of the record it is given, so each load gets a fresh one.
  const site = () => settings({ bodyText: 'Lato', appHeadings: 'Lato', appMenus: 'Lato' }, lato);

  const loaded = site();
  expect(await load(loaded)).toBe(loaded);
  expect(familiesOf(loaded)).toMatchObject({ bodyText: 'Lato', appHeadings: 'Lato', appHeaderTitle: 'Default' });
  // Three slots share the family, yet each file is asked for once. The downloads run side by side,
  // hence the sorting.
  expect(asked.toSorted()).toEqual(['/Lato_Web-Bold', '/Lato_Web-BoldItalic', '/Lato_Web-Regular']);
  expect(hasFont('Lato_Web-Bold')).toBe(true);
  // Bold counts as 700 and is 100 away from 600, Regular as 400 is 200 away, and BoldItalic gets
  // 1000 on top of its 100.
  expect(FontManager.createFontStyles('Lato', { weight: 600 }).fontFamily).toBe('Lato_Web-Bold');
  expect(FontManager.createFontStyles('Lato').fontFamily).toBe('Lato_Web-Regular');
  expect(generateAssetsFontCss('Lato')).toContain(`base64,${font}`);

  await load(site());
  expect(asked).toHaveLength(3);

  // Only families that a slot uses are kept: Lato is still listed here, but leaves the storage.
  await load(settings({ bodyText: 'Inter' }, { ...lato, Inter: [file('Inter')] }));
  expect(Object.keys(JSON.parse((await AppStorage.getItem(storageKey))!))).toEqual(['Inter']);
});

test('a family that can’t be had gives way to the phone’s font, and the others load', async () => {
  // Gone fails although its bold face loads, since a family needs all its faces. Unlisted has no
  // entry among the fonts, and Empty has one without files.
  const site = settings(
    { bodyText: 'Gone', appHeadings: 'Page', appMenus: 'Unlisted', appTabBar: 'Empty', appHeaderTitle: 'Inter' },
    {
      Gone: [file('Gone', '/gone'), file('Gone-Bold')],
      Page: [file('Page', '/page')],
      Empty: [],
      Inter: [file('Inter')],
    },
  );
  expect(familiesOf(await load(site))).toEqual({
    bodyText: 'Default',
    appHeadings: 'Default',
    appMenus: 'Default',
    appTabBar: 'Default',
    appHeaderTitle: 'Inter',
  });
});

test('what was kept can be lost or damaged', async () => {
  // The first text breaks off inside the JSON. The second is whole, so its entry can be refused
  // only when it is registered, and the file is then downloaded.
  for (const kept of ['{"Inter":', '{"Inter":"bm8gZm9udA=="}']) {
    await AppStorage.setItem(storageKey, kept);
    const site = settings({ bodyText: 'Inter' }, { Inter: [file('Inter')] });
    expect(familiesOf(await load(site))).toMatchObject({ bodyText: 'Inter' });
  }
});

test('settings without fonts stay as they are', async () => {
  // Styles without fonts make loadFonts return before it reads the storage, so the slot isn't
  // turned to "Default".
  const site = { branding: { styles: { typography: { bodyText: { family: 'Lato', scale: 100 } } } } };
  expect(await load(site)).toEqual(site);
  expect(await load({})).toEqual({});
});

test('fixed heights follow the font that is loaded', async () => {
  await load(settings({ bodyText: 'Inter', appHeaderTitle: 'Inter' }, { Inter: [file('Inter')] }));
  // Jest's phone has the system's texts set to twice their size: 2 × 30 − 36.
  expect(FontManager.applyFontHeightAdjustment(44)).toBeCloseTo(44 + 24);
  // Kinds of text other than the header title take 0.3 of the difference: 0.3 × 24 = 7.2, which
  // gives 60.2. The factor of −0.5 below takes half of that off: 53 − 3.6 = 49.4.
  expect(FontManager.applyFontHeightAdjustment(53, 'bodyText')).toBeCloseTo(53 + 0.3 * 24);
  expect(FontManager.applyFontHeightAdjustment(53, 'bodyText', -0.5)).toBeCloseTo(53 - 0.15 * 24);
  expect(FontManager.applyFontHeightAdjustment(20, 'unknown')).toBe(20);
});

test('only families that the phone has are drawn', async () => {
  const typography = { ...defaultAppConfig.styles.typography, bodyText: { family: 'Lato', scale: 100 } };
  expect(await initializeAvailableFonts({ styles: { typography } })).toEqual([]);
  expect(fontFamilyMappingFunction('Lato')).toBe(isIos ? 'System' : undefined);

  // Registered here without FontManager; the list of available fonts is then made again before the
  // family is looked up.
  await registerFont('Lato', 'file:///Lato.ttf');
  expect(await initializeAvailableFonts({ styles: { typography } })).toEqual(['Lato']);
  expect(fontFamilyMappingFunction('Lato')).toBe('Lato');
});

// A number turns into its string, and a value that isn't recognised, even an object, gives
// "normal" instead of failing.
test.each([
  [600, '600'],
  ['bold', 'bold'],
  ['semibold', 'normal'],
  [undefined, 'normal'],
  [{}, 'normal'],
])('the weight %j of a text of the site is %s', (weight, known) =>
  expect(fontWeightMappingFunction(weight)).toBe(known),
);

test('Android has four weights', () =>
  expect([FontWeights.light, FontWeights.heavy]).toEqual(isIos ? ['300', '800'] : ['400', '700']));
