import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EmbeddedVideoPlayer } from '@/content/players/EmbeddedVideoPlayer';
import { shadeColor } from '@/lib/colors';
import { getVideoInfo } from '@/lib/videoInfo';
import { Icon } from '@/ui/icons';
import { AppImage } from '@/ui/images';
import { ProgressRing } from '@/ui/playback/ProgressRing';
import { useTheme, WHITE_COLOR } from '@/ui/theme';

interface Size {
  width: number;
  height: number;
}

export const FeaturedImage = ({ uri, width, height }: Size & { uri: string }) => {
  const { colors } = useTheme();
  return (
    <AppImage
      source={{ uri }}
      resizeMode="cover"
      svgProps={{ preserveAspectRatio: 'xMinYMin slice' }}
      style={{ width, height, backgroundColor: shadeColor(colors.textColor, 0.08) }}
    />
  );
};

interface Props extends Size {
  url: string;
  /** The picture that shows until the video plays. */
  feature?: string;
  online: boolean;
}

/** A course's introduction. Its player is unseen over the picture, so that a tap on the play mark reaches it. */
export const CourseVideo = memo(function CourseVideo({ url, feature, online, width, height }: Props) {
  const { colors } = useTheme();
  // Only this service's player tells when it has loaded.
  const [isLoading, setLoading] = useState(online && getVideoInfo(url).provider === 'vimeo');
  const [hasPlayed, setPlayed] = useState(false);
  return (
    <View style={{ minHeight: height }}>
      {feature ? (
        <View style={styles.poster}>
          <FeaturedImage uri={feature} width={width} height={height} />
          <View style={styles.mark}>
            <Icon fontIconName="play" weight={300} size={58} tintColor={WHITE_COLOR} rtlStyleFix="handled" />
            {isLoading && <ProgressRing size={64} color={colors.highlightColor} style={StyleSheet.absoluteFill} />}
          </View>
        </View>
      ) : null}
      <View style={{ minHeight: height, opacity: feature && !hasPlayed ? UNSEEN : 1 }}>
        <EmbeddedVideoPlayer
          {...{ url, width, height }}
          controls
          onPlay={() => setPlayed(true)}
          onLoadEnd={() => setLoading(false)}
        />
      </View>
    </View>
  );
});

/** iOS gives no touches to a view of 1% opacity or less. */
const UNSEEN = 0.02;

const styles = StyleSheet.create({
  poster: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  mark: {
    position: 'absolute',
    width: 64,
    height: 64,
    borderRadius: 32,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
});
