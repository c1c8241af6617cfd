/*
 * Draws one album of a two-column grid: a square cover from its first photo, or an icon if there
 * is none, with the title and date below. The card works out its margins from its index, so the
 * list must show exactly two columns.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { AlbumRecord } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { AppImage } from '@/ui/images';
import { DEVICE_WIDTH, GUTTER, useTheme } from '@/ui/theme';
import { albumToViewModel } from '../../records/viewModels';

const GAP = 20;
/**
 * Two cards, two gutters and one gap fill the screen. With a width of 390 and a gutter of 16 that
 * is (390 - 32 - 20) / 2 = 169. Rounding down keeps a row from growing wider than the screen.
 */
const SIDE = Math.floor((DEVICE_WIDTH - 2 * GUTTER - GAP) / 2);

export function AlbumCard({ album, index, onPress }: { album: AlbumRecord; index: number; onPress: () => void }) {
  const { global, colors } = useTheme();
  const config = useAppSelector((state) => state.config);
  const { title, dateCreated, photos } = albumToViewModel({ config })(album);
  // An album without photos, or whose first photo has no thumb, leaves uri undefined, and the icon
  // is drawn.
  const uri = photos[0]?.attachment_data?.thumb;
  // The second column begins in the middle of the gap.
  const place = { marginStart: index % 2 ? GAP / 2 : GUTTER, marginTop: index < 2 ? GAP : 0 };
  return (
    <DebouncedTouchable activeOpacity={1} onPress={onPress} style={[styles.card, place]}>
      <View style={[styles.cover, { backgroundColor: colors.bodyBg }]}>
        {uri ? (
          <AppImage source={{ uri }} resizeMode="cover" style={styles.picture} />
        ) : (
          <Icon fontIconName="images" weight={400} size={48} tintColor={colors.descLightTextColor} />
        )}
      </View>
      <Text numberOfLines={1} style={[global.itemTitle, styles.title]}>
        {titleTrim(title)}
      </Text>
      <Text numberOfLines={1} style={global.itemMeta}>
        {dateCreated}
      </Text>
    </DebouncedTouchable>
  );
}

const styles = StyleSheet.create({
  card: { width: SIDE, marginBottom: 16 },
  cover: { height: SIDE, borderRadius: 16, overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
  picture: { width: SIDE, height: SIDE },
  title: { marginTop: 8, marginBottom: 2 },
});
