/*
 * Checks the theme from the outside: most tests build one with globalStyle from the styles of a
 * made-up site and look at the colours, texts and CSS that come out. The last group draws a
 * component inside ThemeProvider and changes the store to see when it redraws. Custom code and the
 * simulated phone are shared by the whole file, so they are reset before each test, and a test has
 * to set them up before it builds its theme. Some expected values differ between iOS and other
 * platforms.
 */
import { readFileSync } from 'node:fs';
import { act, render, screen } from '@testing-library/react-native';
import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { isIos } from '@/platform/os';
import { playPhone } from '@/platform/testing';
import { config, configChanged, defaultAppConfig } from '@/store/config';
import { combine } from '@/store/slice';
import { AppStorage } from '@/store/persistence/storage';
import {
  correctBottomSafeArea,
  FontManager,
  globalStyle,
  gradientViewRTLFix,
  retrieveLinearGradientPropsFromString,
  retrieveRadialGradientPropsFromString,
  textRTLStyleFix,
  ThemeProvider,
  useTheme,
  viewRTLStyleFix,
  type SiteStyles,
} from '.';

/**
 * Makes new styles at each call, which also means a new theme, since globalStyle goes by the
 * object. The given colours are laid over the defaults. A slot named in scales is replaced as a
 * whole, so it loses any size or colour the default has for it.
 */
const site = (colors: Partial<SiteStyles['colors']> = {}, scales: Record<string, number> = {}): SiteStyles => {
  // The copy matters: slots are assigned to it below and in a test, and without it they would
  // change the default config for the tests that follow.
  const typography = { ...defaultAppConfig.styles.typography };
  for (const [slot, scale] of Object.entries(scales))
    Object.assign(typography, { [slot]: { family: 'Default', scale } });
  // Both parts are new objects, so a test may change the slots or colours of its own site.
  return { colors: { ...defaultAppConfig.styles.colors, ...colors }, typography };
};

// Both hold state outside the tests. A layout turned right to left or a colour added by custom
// code would otherwise carry over into the next test.
beforeEach(() => {
  resetExternalCodeSetup();
  playPhone.reset();
});

test('a theme lasts as long as the styles it was made from', () => {
  const styles = site();
  const theme = globalStyle(styles);
  // The same object gives the same theme, so components that compare it see no change.
  expect(globalStyle(styles)).toBe(theme);
  // Equal content isn't enough: a copy of the styles gets a theme of its own.
  expect(globalStyle({ ...styles })).not.toBe(theme);
  // Building for the copy has pushed out the first theme, so going back to the first styles builds
  // once more. Code that switches between two sites can't count on getting the same theme again.
  expect(globalStyle(styles)).not.toBe(theme);
});

describe('colours', () => {
  test('search fields keep their contrast on any header', () => {
    // With one black header, both the dark and the light variants have to be there, each with its
    // own transparency.
    expect(globalStyle(site({ headerBg: '#000000' })).colors).toMatchObject({
      searchColor: 'rgba(0,0,0,0.9)',
      searchPlaceholderColor: 'rgba(0,0,0,0.3)',
      searchBgColor: 'rgba(0,0,0,0.05)',
      searchPlaceholderLightColor: 'rgba(255,255,255,0.4)',
      lightSearchBg: 'rgba(255,255,255,0.1)',
    });
  });

  test('fixed and derived ones go over the site’s, custom ones over those, but not over the quiz labels', () => {
    // Each of the last three stands for one rule: linkColor gives way to the primary colour,
    // successColor to a fixed one, and coverImageBg is kept as the site has it.
    const colors = { primaryColor: '#123456', linkColor: '#ffffff', successColor: '#ffffff', coverImageBg: '#654321' };
    expect(globalStyle(site(colors)).colors).toMatchObject({
      linkColor: '#123456',
      successColor: '#10D639',
      coverImageBg: '#654321',
    });

    const { cssApi } = getExternalCodeSetup();
    // Three cases at once: linkColor is taken over, currentLabel is not, and sectionHeader isn't
    // checked as a colour but through the overlay drawn with it.
    cssApi.addCustomColors({ linkColor: '#abcdef', currentLabel: '#abcdef', sectionHeader: '#00ff00' });
    // The empty border colour counts as not set, so the usual one is expected below, while the
    // icon colour is taken over.
    cssApi.setInputColors({ inputIconColor: '#111111', inputBorderColor: '' });
    // New styles are needed here. The theme of the same object would be the one already built,
    // without the custom colours.
    const theme = globalStyle(site(colors));
    expect(theme.colors).toMatchObject({
      linkColor: '#abcdef',
      currentLabel: '#235af3',
      authInputColors: { inputIconColor: '#111111', inputBorderColor: 'rgba(30,33,50,0.12)' },
    });
    // Shows that createInk has preferred sectionHeader to the primary colour.
    expect(theme.global.overlay.backgroundColor).toBe('#00ff00');
  });

  test('a colour without digits leaves only its shades empty', () => {
    // The colour is valid but written as rgba, and the shade made from it comes out undefined
    // instead of failing. Used as it is, it reaches linkColor unchanged.
    const { colors } = globalStyle(site({ primaryColor: 'rgba(1,2,3,1)' }));
    expect(colors.linkArrowColor).toBeUndefined();
    expect(colors.linkColor).toBe('rgba(1,2,3,1)');
  });
});

describe('texts', () => {
  test('follow the scale of their slot', () => {
    // Both slots have a scale of 110, as headings follow appHeadings and the rest checked here
    // follows bodyText.
    const { global, calcFontSize, htmlStylesCss } = globalStyle(site({}, { bodyText: 110, appHeadings: 110 }));
    const sizes = (['h1', 'h2', 'h3', 'h4', 'h5', 'h6'] as const).map((tag) => global[tag].fontSize);
    // The base size of 26 becomes 28.6, is multiplied by the factor of the tag and then rounded
    // down: h1 is 57.2, so 57, and h5 is 22.88, so 22. Rounding before multiplying would give 56
    // for h1.
    expect(sizes).toEqual([57, 45, 34, 28, 22, 17]);
    // Body sizes aren't rounded, hence the comparison that allows for floating point.
    expect(calcFontSize(16)).toBeCloseTo(17.6);
    expect(global.text.fontSize).toBeCloseTo(17.6);
    expect(global.xProfileNicename.fontSize).toBeCloseTo(16.94);
    // The CSS for HTML content has to follow the same scale, or it would differ in size from the
    // native texts around it: 16 becomes 17.6 and 12 becomes 13.2.
    expect(htmlStylesCss).toContain('body { font-size: 17.6px;');
    expect(htmlStylesCss).toContain('.wp-caption-text { font-size: 13.2px;');
  });

  test('take the phone’s font and its weights', () => {
    const { global } = globalStyle(site());
    // At a scale of 100, an h1 is 26 × 2 = 52.
    expect(global.h1).toMatchObject({ fontSize: 52, fontWeight: '600' });
    // This entry asks for the weight named heavy, which has a different number on each side.
    expect(global.progressText.fontWeight).toBe(isIos ? '800' : '700');
    // Outside iOS no family is named at all; the key is left out of the style and the phone picks
    // its own font.
    expect(global.text.fontFamily).toBe(isIos ? 'System' : undefined);
  });

  // The first two names tell a weight, which goes before the one from the lookup. The last tells
  // none, so the 700 of the lookup stays.
  test.each([
    ['Lato-SemiBold', '600'],
    ['Lato-UltraLight', isIos ? '200' : '400'],
    ['Lato', '700'],
  ])('in the font %s have the weight %s, whatever was asked for', (fontFamily, weight) => {
    // The lookup answers with 700 whatever is asked, so another weight in the result can only come
    // from the font's name. It also spares the test from registering a font.
    const lookup = jest.spyOn(FontManager, 'createFontStyles').mockReturnValue({ fontFamily, fontWeight: '700' });
    const styles = site();
    // Any family other than Default goes through the lookup; with Default the spy would never be
    // called.
    styles.typography.bodyText = { family: 'Lato', scale: 100 };
    expect(globalStyle(styles).global.boldText).toMatchObject({ fontFamily, fontWeight: weight });
    // The lookup is shared by the whole file, and later tests need the real one.
    lookup.mockRestore();
  });

  test('run from right to left where the language does', () => {
    // Left to right is the state after the reset, and the key has to be absent, not just empty.
    expect(globalStyle(site()).global.text).not.toHaveProperty('writingDirection');
    expect(textRTLStyleFix({}, { color: 'red' })).toEqual({ color: 'red' });

    // The direction is written into a text style while it is built, so the layout has to be turned
    // before the theme is made.
    playPhone.turnLayout(true);
    const { global } = globalStyle(site());
    expect(global.text).toMatchObject({ writingDirection: 'rtl' });
    // Only texts get a writing direction; a layout style such as row stays without it.
    expect(global.row).not.toHaveProperty('writingDirection');
    // Views are mirrored as drawings, while gradients swap their start and end.
    expect(viewRTLStyleFix()).toEqual({ transform: [{ scaleX: -1 }] });
    expect(gradientViewRTLFix({ start: 'left', end: 'right' })).toEqual({ start: 'right', end: 'left' });
  });
});

test('custom code adds to the styles, replaces them and brings its own', () => {
  const { cssApi } = getExternalCodeSetup();
  cssApi.addGlobalStyle('text', { color: 'red' });
  // The third argument makes the style replace the theme's, so nothing but the colour is left of
  // title. Without it, as for text, the two are merged.
  cssApi.addGlobalStyle('title', { color: 'red' }, true);
  // The theme gives the button a minimum height, which would win over a smaller height. That is
  // why minHeight is expected to be undefined once custom code sets a height.
  cssApi.addGlobalStyle('button', { height: 36 });
  // A style can also be a function of the colours. It gets them without the custom ones: the white
  // primary colour added on the next line doesn't show in the result.
  cssApi.addGlobalStyle('mine', ({ primaryColor }: any) => ({ color: primaryColor }));
  cssApi.addCustomColors({ primaryColor: '#ffffff' });
  // The filter gets the CSS of the content and returns the whole of it, so it has to keep what it
  // was given. It is run for htmlContentCss and leaves htmlStylesCss alone.
  cssApi.setFilterContentCss((css) => `${css} em { color: red; }`);

  const { global, htmlContentCss, htmlStylesCss } = globalStyle(site());
  expect({ ...global.text }).toMatchObject({ fontSize: 16, color: 'red' });
  expect(global.title).toEqual({ color: 'red' });
  expect(global.button).toMatchObject({ height: 36, minHeight: undefined });
  expect(global).toHaveProperty('mine', { color: '#007ad7' });
  expect(htmlContentCss).toContain('em { color: red; }');
  expect(htmlStylesCss).not.toContain('em { color: red; }');
});

test('styles to which custom code adds nothing stay the records that browsers know', () => {
  // Has to be in place before the theme is built, as the records are collected from what it
  // returns. The spy still calls the real function.
  const create = jest.spyOn(StyleSheet, 'create');
  // Browsers copy a single style too, and draw a copy over the styles that come after it.
  const flatten = jest.spyOn(StyleSheet, 'flatten').mockImplementation((style) => Object.assign({}, ...[style].flat()));
  // Only text is touched, so the button is a style that must come through as the very same record.
  getExternalCodeSetup().cssApi.addGlobalStyle('text', { color: 'red' });

  const { global } = globalStyle(site());
  // Puts the records of all the created sheets into one list.
  const known = create.mock.results.flatMap(({ value }) => Object.values(value));
  // Compares by identity, so an equal copy of the button would fail here.
  expect(known).toContain(global.button);
  expect({ ...global.text }).toMatchObject({ fontSize: 16, color: 'red' });
  // Both spies sit on the shared StyleSheet and would go on affecting the tests below.
  create.mockRestore();
  flatten.mockRestore();
});

test('the gradients of the site are read as they are written', () => {
  const stops = 'rgba(255,0,0,1) 0%, rgba(0,0,255,1) 100%';
  const colors = ['rgba(255,0,0,1) 0%', 'rgba(0,0,255,1) 100%'];
  // The angle becomes a number and the percentages become fractions from 0 to 1, while each colour
  // keeps its percentage in the text. Whoever draws the colours has to reckon with that.
  expect(retrieveLinearGradientPropsFromString(`linear-gradient(90deg, ${stops})`)).toEqual({
    angle: 90,
    colors,
    locations: [0, 1],
  });
  // Here the colours have no alpha and no space follows the commas, and the commas inside the
  // brackets must not split a colour.
  const opaque = 'linear-gradient(135deg,rgb(6,147,227) 0%,rgb(155,81,224) 100%)';
  expect(retrieveLinearGradientPropsFromString(opaque).colors).toEqual(['rgb(6,147,227) 0%', 'rgb(155,81,224) 100%']);
  // Without an angle the result is 0. The spaces inside the brackets leave the list of colours
  // empty, though the location is still read, so the two lists can differ in length.
  expect(retrieveLinearGradientPropsFromString('linear-gradient(rgba(255, 0, 0, 1) 0%)')).toEqual({
    angle: 0,
    colors: [],
    locations: [0],
  });
  // A radial gradient has no angle, and its positions are called stops instead of locations.
  expect(retrieveRadialGradientPropsFromString(`radial-gradient(${stops})`)).toEqual({ colors, stops: [0, 1] });
});

test('buttons at the bottom keep clear of the edge', () => {
  // iOS keeps the inset as it is. Elsewhere 20 is added, so 0 becomes 20 and 34 becomes 54.
  expect([0, 34].map(correctBottomSafeArea)).toEqual(isIos ? [0, 34] : [20, 54]);
});

describe('screens', () => {
  const drawn = jest.fn();
  // Being memoised and without props, it doesn't redraw just because its parent does; the counter
  // then shows changes of the theme alone.
  const Title = memo(() => {
    const { global } = useTheme();
    drawn();
    return <Text style={global.title}>Members</Text>;
  });
  // Draws the title within a new store and hands that store back, so that a test can change the
  // config while the title is on screen.
  const open = async () => {
    const store = createStore(combine({ config }));
    await render(
      <Provider store={store}>
        <ThemeProvider>
          <Title />
        </ThemeProvider>
      </Provider>,
    );
    // Forgets the first drawing, so a test counts only what its own changes cause.
    drawn.mockClear();
    return store;
  };

  test('redraw for a new look, and for nothing else', async () => {
    const store = await open();
    // The config changes but its styles don't, so the theme has to stay the same object. If it
    // were built anew for every config change, the title would redraw here.
    await act(async () => void store.dispatch(configChanged({ language: 'de_DE' })));
    expect(drawn).not.toHaveBeenCalled();

    // Only one colour is given, and the title has to show it after a single redraw.
    await act(async () => void store.dispatch(configChanged({ styles: { colors: { textColor: '#ff0000' } } })));
    expect(drawn).toHaveBeenCalledTimes(1);
    expect(screen.getByText('Members')).toHaveStyle({ color: '#ff0000' });
  });

  test('that a kept app shows at once take the site’s font when it is loaded', async () => {
    // The site names the family, while the file belonging to it has a longer name; the title's
    // font shows which of the two is in use.
    const styles = { typography: { bodyText: { family: 'Lato', scale: 100 } } };
    const lato = { name: 'Lato-Regular', base64: '', ext: 'ttf' };
    const manager = new FontManager();
    // Real font data from the repository, as the font is loaded under the name Lato-Regular.
    const data = readFileSync('src/ui/icons/font/lined.ttf').toString('base64');
    // The data is stored under the manager's own key and by font name before loadFonts runs, as it
    // would be in an app that was used before.
    await AppStorage.setItem(manager.storageKey, JSON.stringify({ [lato.name]: data }));

    const store = await open();
    // The look arrives before its font is loaded, so for now the title carries the family name as
    // the site gives it.
    await act(async () => void store.dispatch(configChanged({ styles })));
    expect(screen.getByText('Members')).toHaveStyle({ fontFamily: 'Lato' });
    // Nothing is dispatched here. Loading the font alone has to make the mounted title redraw, now
    // with the name of the loaded font.
    await act(() => manager.loadFonts({ branding: { styles, fonts: { Lato: [lato] } } }));
    expect(screen.getByText('Members')).toHaveStyle({ fontFamily: 'Lato-Regular' });
  });
});
