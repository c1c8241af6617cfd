import { createContext, useContext, useSyncExternalStore, type ReactNode } from 'react';
import { defaultAppConfig, type WithConfig } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FontManager } from './fontManager';
import { globalStyle, type ThemeRecord } from './globalStyle';

const ThemeContext = createContext<ThemeRecord | undefined>(undefined);

const selectStyles = ({ config }: WithConfig) => config.styles;

const getFonts = () => FontManager.edition;

/** Hands the theme to all screens below. They redraw when the site's branding or fonts change, and for nothing else. */
export const ThemeProvider = ({ children }: { children: ReactNode }) => {
  const styles = useAppSelector(selectStyles);
  useSyncExternalStore(FontManager.onNewEdition, getFonts);
  return <ThemeContext value={globalStyle(styles)}>{children}</ThemeContext>;
};

/** The styles, colours and text sizes that a component draws with. */
export const useTheme = (): ThemeRecord => useContext(ThemeContext) ?? globalStyle(defaultAppConfig.styles);
