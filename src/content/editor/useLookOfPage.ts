/*
 * Builds the Look that the page's setLook applies: one CSS string, the placeholder and the writing
 * direction. The parts of the CSS are joined from general to particular, since of two rules with
 * equal weight the later one wins.
 */
import { useMemo } from 'react';
import { shadeColor } from '@/lib/colors';
import { isRtl } from '@/platform/layoutDirection';
import { generateAssetsCustomFonts, useTheme, type ThemeColors } from '@/ui/theme';
import type { Look } from './protocol';

export interface EditorTheme {
  background?: string;
  color?: string;
  placeholder?: string;
}

/**
 * JSON.stringify puts the family in quotes, so a name with spaces stays one CSS string.
 */
function fontCss(family: string) {
  if (family === 'Default') return 'body { font-family: system-ui, sans-serif; }';
  const fonts = generateAssetsCustomFonts(family);
  return `${fonts.map(({ css }) => css).join('\n')}\nbody { font-family: ${JSON.stringify(family)}, sans-serif; }`;
}

export const placeholderColor = (colors: ThemeColors, theme?: EditorTheme) =>
  theme?.placeholder ?? shadeColor(colors.textColor, 0.6);

/** The style sheets and the placeholder of an editor's page: the theme's, then the editor's, then the caller's. */
export function useLookOfPage(placeholder: string, css: string, theme: EditorTheme = {}): Look {
  const { colors, typography, htmlStylesCss, calcFontSize } = useTheme();
  const { background = colors.bodyFrontBg, color = colors.textColor } = theme;
  // This is a string, so the memo below compares it by value: a theme object written inline gives
  // no new Look while its colours stay the same. It also changes with isRtl(), which the list of
  // dependencies leaves out.
  const appBlock = `
html { background: ${background}; }
body, .editor, p, table {
  font-size: ${calcFontSize(16)}px; color: ${color}; background: ${background}; overflow: hidden;
  text-align: ${isRtl() ? 'right' : 'left'};
}
.editor.blank::before {
  left: 0; right: 0; font-style: normal; color: ${placeholderColor(colors, theme)};
}
.bp-suggestions-mention { color: ${colors.linkColor} !important; text-decoration: none !important; }`;
  const { family } = typography.bodyText;

  return useMemo(
    () => ({
      css: [fontCss(family), htmlStylesCss, appBlock, css].join('\n'),
      placeholder: placeholder.replaceAll("'", '`'),
      isRtl: isRtl(),
    }),
    [family, htmlStylesCss, appBlock, css, placeholder],
  );
}
