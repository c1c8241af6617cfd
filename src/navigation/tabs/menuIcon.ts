import type { MenuIcon } from '@/api/records';
import { findGlyph, type IconRecord } from '@/ui/icons';
import { getMenuFontIconVariant } from '@/ui/tabBar';

/** The glyph that a menu entry names, or else its image. */
export const menuIconSource = (icon: MenuIcon, isActive: boolean): IconRecord => {
  const fontIconName = icon.type === 'tessarine' && findGlyph(icon.id);
  return fontIconName
    ? { fontIconName, fontIconVariant: getMenuFontIconVariant(icon, isActive) }
    : { uri: (isActive && icon.uri_active) || icon.uri };
};

/** An uploaded image keeps its colours unless the site wants it tinted. */
export const isMenuIconTinted = ({ type, fill_color }: MenuIcon) => type !== 'custom' || Boolean(fill_color);
