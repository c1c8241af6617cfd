/*
 * Shows one YouTube video over the page, with a dimmed backdrop and a round close button. The
 * parent owns visibility: a press on either calls `onClose`, and the popup goes once `isVisible`
 * turns false.
 */
import { Pressable, StyleSheet, TouchableOpacity, View } from 'react-native';
import { apiLevel, isAndroid, useTranslation } from '@/kit';
import { CloseIcon } from '../kit/VerdinoIcons';
import { FullScreenPopup } from './FullScreenPopup';
import { YouTubeFrame } from './YouTubeFrame';

interface Props {
  isVisible: boolean;
  videoId: string;
  play: boolean;
  onClose: () => void;
}

/** Its web view exists only while it is shown, so closing it stops the video. */
export function YouTubePopup({ isVisible, videoId, play, onClose }: Props) {
  // Must stay above the early return, since React needs the same hooks in the same order whether
  // the popup is shown or not.
  const { t } = useTranslation();
  if (!isVisible) return null;
  return (
    <FullScreenPopup onClose={onClose} backgroundColor="rgba(0,0,0,0.7)">
      <Pressable testID="backdrop" accessible={false} tabIndex={-1} onPress={onClose} style={StyleSheet.absoluteFill} />
      <View style={styles.area}>
        <YouTubeFrame
          videoId={videoId}
          play={play}
          playerVars={{ modestbranding: 1 }}
          style={styles.player}
          // An opaque web view that is animated can crash Android.
          webViewProps={{
            style: styles.webView,
            renderToHardwareTextureAndroid: true,
            androidLayerType: isAndroid && apiLevel <= 22 ? 'hardware' : 'none',
          }}
        />
      </View>
      <TouchableOpacity
        accessibilityRole="button"
        accessibilityLabel={t('common:close')}
        activeOpacity={0.7}
        hitSlop={4}
        onPress={onClose}
        style={styles.close}
      >
        <CloseIcon size={26} color="#000" />
      </TouchableOpacity>
    </FullScreenPopup>
  );
}

/**
 * The area starts 100 below the top, which leaves a strip of backdrop to press and room for the
 * close button, from 44 to 80. The player is 500 high, or less where the area is lower. The 0.99
 * opacity is what keeps the web view from being opaque; rounding it up to 1 would undo that.
 */
const styles = StyleSheet.create({
  area: { flex: 1, marginTop: 100, justifyContent: 'center', backgroundColor: '#000' },
  player: { height: 500, maxHeight: '100%' },
  webView: { opacity: 0.99 },
  close: {
    position: 'absolute',
    top: 44,
    end: 24,
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
});
