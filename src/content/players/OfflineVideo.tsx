/*
 * Draws a black box with an icon and a translated text, as wide as the video would be.
 */
import { PixelRatio, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { heightOf16By9 } from '@/lib/videoSize';
import { Icon } from '@/ui/icons';
import type { GlobalStyles } from '@/ui/theme';

interface Props {
  /**
   * The height is derived from it, so the box takes up the room of the video.
   */
  width: number;
  /** The video's own size, where it is known. */
  playerDimensions?: { width: number; height: number };
  global: GlobalStyles;
}

/** Stands in the place of a video that needs the network. */
export function OfflineVideo({ width, playerDimensions: own, global }: Props) {
  const { t } = useTranslation();
  // A 1080 by 1920 film at width 320 gives about 568.9, rounded to a whole physical pixel; with no
  // known size, 320 gives 180. `own.width` must not be zero.
  const height = own ? PixelRatio.roundToNearestPixel((width * own.height) / own.width) : heightOf16By9(width);
  // The theme's styles come after the size of the box, so they may override it, but before the
  // text's own style, so the text stays white.
  return (
    <View style={[styles.box, { width, height }, global.offlineVideoContainer]}>
      <Icon icon={{ fontIconName: 'wifi-slash', weight: 400 }} size={25} tintColor="#fff" styles={styles.icon} />
      <Text style={[global.text, styles.text]}>{t('videos:notAvailableOffline')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#000' },
  icon: { marginBottom: 8 },
  text: { color: '#fff', fontSize: 12, textAlign: 'center' },
});
