/*
 * Derives the style of the status bar's symbols, and on Android its colour, from the site's
 * colours, and calls `setStatusBar` only when one of them differs from the last.
 */
import { isAndroid } from '@/platform/os';
import { setStatusBar } from '@/platform/screen';
import type { AppConfig } from '@/store/config';
import { isColorDark } from './colors';

type BarStyle = 'light-content' | 'dark-content';
type Branded = Pick<AppConfig, 'styles'>;

/**
 * Shared by all callers. Both start undefined, so the first value is passed on in any case.
 */
let current: BarStyle | undefined;
let currentColor: string | undefined;

/** The one place that colours the status bar, so that it is told only what is new. */
export const StatusBarManager = {
  lightStyle: 'light-content' as BarStyle,
  darkStyle: 'dark-content' as BarStyle,

  /** Light symbols on a dark header. */
  getDefaultStyle: ({ styles: { colors } }: Branded): BarStyle =>
    isColorDark(isAndroid ? colors.androidStatusBgColor : colors.headerBg) ? 'light-content' : 'dark-content',

  setBarStyle: (style: BarStyle) => {
    if (style === current) return;
    current = style;
    setStatusBar({ content: style === 'light-content' ? 'light' : 'dark' });
  },

  setDefaultStyle: (config: Branded) => {
    const color = config.styles.colors.androidStatusBgColor;
    // Without a colour in the config the bar keeps the one it has; the style below is still set.
    if (isAndroid && typeof color === 'string' && color !== currentColor) {
      currentColor = color;
      setStatusBar({ color });
    }
    StatusBarManager.setBarStyle(StatusBarManager.getDefaultStyle(config));
  },
};
