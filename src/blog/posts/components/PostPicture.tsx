/*
 * Shows a post's picture cropped to fill a frame of the given size, or an icon centred in the same
 * frame when there is none, so rows line up either way.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icons';
import { AppImage } from '@/ui/images';
import { useTheme } from '@/ui/theme';
import type { BlogViewModel } from '../useBlogViewModel';

interface Props {
  image: BlogViewModel['featuredImage'];
  width: number;
  /**
   * Also decides the icon's size, which is half of it: 84 gives an icon of 42.
   */
  height: number;
}

/** A post's picture on a row or a card, or an icon in its place. */
export function PostPicture({ image, width, height }: Props) {
  const { global, colors } = useTheme();
  return (
    <View style={[styles.frame, global.blogItemImageStyle, { width, height, backgroundColor: colors.bodyBg }]}>
      {'uri' in image ? (
        <AppImage source={image} resizeMode="cover" style={{ width, height }} />
      ) : (
        <Icon icon={image} size={height / 2} tintColor={colors.textIconColor} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' } });
