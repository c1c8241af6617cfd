/*
 * Draws the result of `getGroupAvatarImage` in a rounded, tinted box. A source with a `uri` fills
 * the box as a picture; any other is a glyph, drawn at 0.7 of the box, so 61.6 for a size of 88.
 */
import { StyleSheet, View } from 'react-native';
import { shadeColor } from '@/lib/colors';
import { Icon } from '@/ui/icons';
import { AppImage } from '@/ui/images';
import { useTheme } from '@/ui/theme';
import type { getGroupAvatarImage } from '../../cache/images';

interface Props {
  source: ReturnType<typeof getGroupAvatarImage>;
  size: number;
  radius: number;
}

/** A group's square picture, or the glyph that stands in for it. */
export const GroupAvatar = ({ source, size, radius }: Props) => {
  const { colors } = useTheme();
  const square = { width: size, height: size };
  return (
    <View style={[styles.box, square, { borderRadius: radius, backgroundColor: shadeColor(colors.textColor, 0.08) }]}>
      {'uri' in source ? (
        <AppImage source={source} resizeMode="cover" style={square} />
      ) : (
        <Icon icon={source} size={0.7 * size} tintColor={colors.textIconColor} />
      )}
    </View>
  );
};

/**
 * `overflow` clips the picture to the rounded corners; the centring matters for the smaller glyph.
 */
const styles = StyleSheet.create({ box: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center' } });
