import type { GlyphName } from './FontIcon';

/** The icon record of a glyph, for tables of buttons, tabs and menu entries. */
export const glyph = (fontIconName: GlyphName, weight = 400) => ({ fontIconName, weight });
