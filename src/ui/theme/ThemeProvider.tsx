import { createContext, useContext, type ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { defaultAppConfig, type WithConfig } from '@/store/config';
import { globalStyle, type ThemeRecord } from './globalStyle';

const ThemeContext = createContext<ThemeRecord | undefined>(undefined);

const selectStyles = ({ config }: WithConfig) => config.styles;

/** Hands the theme to all screens below. They redraw when the site's branding changes, and for nothing else. */
export const ThemeProvider = ({ children }: { children: ReactNode }) => (
  <ThemeContext value={globalStyle(useSelector(selectStyles))}>{children}</ThemeContext>
);

/** The styles, colours and text sizes that a component draws with. */
export const useTheme = (): ThemeRecord => useContext(ThemeContext) ?? globalStyle(defaultAppConfig.styles);
