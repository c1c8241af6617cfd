import type { ComponentType } from 'react';
import { useTheme, type ThemeRecord } from '@/ui/theme';

/** Gives a component the parts of the theme as props: `global`, `colors`, `typography`, `tagsStyles` and the rest. */
export function withGlobalStyles<Props extends object>(Component: ComponentType<Props>) {
  const WithGlobalStyles = (props: Omit<Props, keyof ThemeRecord> & Partial<ThemeRecord>) => (
    <Component {...(props as Props)} {...useTheme()} />
  );
  return WithGlobalStyles;
}
