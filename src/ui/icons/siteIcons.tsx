/*
 * Turns the site's records of reactions and menu entries into the app's `Icon`. The record's type
 * decides first whether a glyph is looked up at all, and a name that the font lacks falls back to
 * the picture's address in the same record. Where the icon itself has to be white, the site's
 * colour goes to a `View` around it.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { getMenuFontIconVariant } from '../tabBar';
import { WHITE_COLOR } from '../theme';
import { findGlyph } from './FontIcon';
import { Icon, type IconRecord } from './Icon';
import { TQIconVariants, type IconVariant } from './variants';

/** A glyph where the icon font has it, else the picture that the site sends along. */
const glyphOr = (name: string | undefined, fontIconVariant: IconVariant, uri: string | undefined): IconRecord => {
  // Only one of the two is passed on: a glyph leaves the address out, and without a glyph the
  // address may itself be undefined.
  const fontIconName = findGlyph(name);
  return fontIconName ? { fontIconName, fontIconVariant } : { uri };
};

export interface SiteReactionIcon {
  type?: string;
  icon?: string;
  /**
   * Read only for "tq-icons", when the font lacks the glyph; the other types use `icon_path`.
   */
  uri?: string;
  icon_path?: string;
  icon_color?: string;
}

interface ReactionIconProps {
  icon: SiteReactionIcon;
  style?: StyleProp<ViewStyle>;
}

/** One of the site's reactions, in a circle. */
export const ReactionIcon = ({ icon, style }: ReactionIconProps) => {
  if (icon.type !== 'tq-icons') return <Icon icon={{ uri: icon.icon_path }} styles={[looks.circle, style]} />;

  // Needs a height in numbers: 30 gives a glyph of 21, and without a height the side is 0.
  const side = 0.7 * Number(StyleSheet.flatten(style)?.height ?? 0);
  // The caller's style comes first here, so the circle and the site's colour win over it, unlike
  // for the plain picture above.
  return (
    <View style={[style, looks.circle, looks.centred, { backgroundColor: icon.icon_color }]}>
      <Icon
        icon={glyphOr(icon.icon, TQIconVariants.filled, icon.uri)}
        tintColor={WHITE_COLOR}
        styles={{ width: side, height: side }}
      />
    </View>
  );
};

/** The icon of a menu entry, as the site describes it. */
export interface MenuIcon {
  type?: string;
  id?: string;
  uri?: string;
  color?: string;
  fg_color?: string;
  box_style?: string;
  style?: string;
}

interface MoreIconProps {
  icon: MenuIcon;
  style?: StyleProp<ViewStyle>;
}

export const MoreIcon = ({ icon, style }: MoreIconProps) => {
  const { type, id, uri, color, fg_color, box_style } = icon;
  if (type === 'tessarine') {
    const source = glyphOr(id, getMenuFontIconVariant(icon, false), uri);
    return <Icon icon={source} foregroundColor={fg_color} tintColor={color} styles={style} />;
  }
  // Reached only by types other than "tessarine", whose box style goes into the choice of the
  // glyph's variant instead.
  if (box_style === 'box') {
    return (
      <View style={[style, looks.box, looks.centred, { backgroundColor: color }]}>
        <Icon icon={{ uri }} tintColor={WHITE_COLOR} styles={looks.inBox} />
      </View>
    );
  }
  // Outside a box the colour tints the picture itself, and `fg_color` lies behind it, over any
  // ground in the caller's style.
  return <Icon icon={{ uri }} tintColor={color} styles={[style, { backgroundColor: fg_color }]} />;
};

const looks = StyleSheet.create({
  circle: { borderRadius: 50 },
  box: { borderRadius: 7 },
  inBox: { width: 22, height: 22 },
  centred: { alignItems: 'center', justifyContent: 'center' },
});
