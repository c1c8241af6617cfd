import { StyleSheet } from 'react-native';
import { configureGlobalStyle, getExternalCodeSetup } from '@/hooks';
import { FontManager } from './fontManager';
import { createFormStyles } from './formStyles';
import { createHtmlStyles } from './html';
import { createSheet, type GlobalStyles } from './sheet';
import { createInk } from './sheet/ink';
import { createTextStyles } from './textStyles';
import { buildBaseColors, buildThemeColors, type SiteColors } from './themeColors';
import type { TypographyRecord } from './typography';

/** What a site brands the app with. */
export interface SiteStyles {
  colors: SiteColors;
  typography: TypographyRecord;
}

/** Buttons and rows grow with their texts. A height of custom code's own counts all the same, also a lower one. */
const withOwnHeight = (style: object) => ('height' in style ? { minHeight: undefined, ...style } : style);

/**
 * Custom code adds to a style by a second one. Made one again, it can be spread, and each of its fields be read. The
 * others stay the records that the sheet has made: in browsers, a copy would win against the styles of a single view.
 */
const flattened = (sheet: Record<string, any>) =>
  Object.fromEntries(
    Object.entries(sheet).map(([name, style]) => [
      name,
      Array.isArray(style) ? StyleSheet.flatten(style.flat(Infinity).filter(Boolean).map(withOwnHeight)) : style,
    ]),
  ) as GlobalStyles;

const buildTheme = ({ colors, typography }: SiteStyles) => {
  const baseColors = buildBaseColors(colors);
  const textStyles = createTextStyles(typography);
  const ink = createInk(baseColors, typography, textStyles);
  const global = flattened(configureGlobalStyle(getExternalCodeSetup())(createSheet(ink), colors));

  return {
    calcFontSize: textStyles.calcFontSize,
    global,
    _globalStyles: global,
    ...createHtmlStyles(ink),
    formStyles: createFormStyles(ink),
    typography,
    colors: buildThemeColors(colors, baseColors),
  };
};
export type ThemeRecord = ReturnType<typeof buildTheme>;

let last: { styles: SiteStyles; fonts: number; theme: ThemeRecord } | undefined;

/**
 * The theme of a configuration's styles. The same record gives the same theme, so asking again costs nothing, until
 * other fonts are loaded.
 */
export const globalStyle = (styles: SiteStyles): ThemeRecord => {
  const fonts = FontManager.edition;
  if (last?.styles !== styles || last.fonts !== fonts) last = { styles, fonts, theme: buildTheme(styles) };
  return last.theme;
};
