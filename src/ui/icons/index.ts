export { defaultIcon } from './defaultIcon';
export { findGlyph, FontIcon, glyphMap, loadIconFonts, type GlyphName } from './FontIcon';
export { glyph } from './glyph';
export { Icon, type IconProps, type IconRecord, type IconStyle } from './Icon';
export { IconButton, type IconButtonProps } from './IconButton';
export { MoreIcon, ReactionIcon, type MenuIcon } from './siteIcons';
