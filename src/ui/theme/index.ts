/** How the app looks: one theme made from the site's branding, and the measures that screens share. */
export * from './constants';
export * from './fontCss';
export { FontManager, type FontSettings } from './fontManager';
export { globalStyle, type SiteStyles, type ThemeRecord } from './globalStyle';
export * from './gradients';
export * from './rtl';
export * from './safeArea';
export type { GlobalStyles } from './sheet';
export type { ThemeColors } from './themeColors';
export { ThemeProvider, useTheme } from './ThemeProvider';
export * from './typography';
