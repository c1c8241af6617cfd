import { isAndroid, isIos, select } from '@/platform/os';
import { setStatusBar } from '@/platform/screen';
import type { AppConfig } from '@/store/config';
import { isColorDark } from '@/lib/colors';

export type BarStyle = 'light-content' | 'dark-content';
type Branded = Pick<AppConfig, 'styles'>;

let current: BarStyle | undefined;
let currentColor: string | undefined;

const usualStyle = select<BarStyle>({ ios: 'dark-content', android: 'light-content' });

/** The one place that colours the status bar, so that it is told only what is new. */
export const StatusBarManager = {
  lightStyle: 'light-content' as BarStyle,
  darkStyle: 'dark-content' as BarStyle,

  /** Light symbols on a dark header. */
  getDefaultStyle: (config?: Branded, fallback = usualStyle): BarStyle => {
    if (!config) return fallback;
    const { androidStatusBgColor, headerBg } = config.styles.colors;
    return isColorDark(isAndroid ? androidStatusBgColor : headerBg) ? 'light-content' : 'dark-content';
  },

  setBarStyle: (style: BarStyle) => {
    if (style === current) return;
    current = style;
    setStatusBar({ content: style === 'light-content' ? 'light' : 'dark' });
  },

  /** For something black over the whole screen, which only iOS draws behind the bar. Returns what undoes it. */
  lighten: () => {
    const before = current;
    if (isIos) StatusBarManager.setBarStyle('light-content');
    return () => {
      if (isIos) StatusBarManager.setBarStyle(before ?? usualStyle);
    };
  },

  /** Over a cover, which only iOS draws behind the bar. */
  setCoverStyle: (config?: Branded) => {
    if (!isIos) return;
    const style = config?.styles.statusBar?.iosStatusWithCoverColor as BarStyle | undefined;
    StatusBarManager.setBarStyle(style ?? 'light-content');
  },

  /** Only Android's bar has a colour of its own. */
  setColor: (color: unknown) => {
    if (!isAndroid || typeof color !== 'string' || color === currentColor) return;
    currentColor = color;
    setStatusBar({ color });
  },

  setDefaultStyle: (config: Branded) => {
    StatusBarManager.setColor(config.styles.colors.androidStatusBgColor);
    StatusBarManager.setBarStyle(StatusBarManager.getDefaultStyle(config));
  },
};
