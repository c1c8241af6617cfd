import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import type { AnimatedNumber } from '../header';
import { AppImage, ProgressiveImage, type RemoteImage } from '../images';
import { NAV_HEIGHT } from '../theme';

/** A list pulled down by the cover's height shows it so many times larger. */
const ZOOM = 4;

/** The lower part is dark enough for light texts. */
const GRADIENT = 'linear-gradient(to bottom, rgba(0, 0, 0, 0), rgba(0, 0, 0, 0.7))';

export interface AnimatedCoverImageProps {
  height: number;
  /** How far the list was scrolled; below 0 while it is pulled down. */
  y: AnimatedNumber;
  source?: string | RemoteImage | number;
  /** Shown while the picture loads. */
  thumbnailSource?: string;
  backgroundColor?: string;
  enableGradient?: boolean;
  disableCoverZoom?: boolean;
  /** Leaves room for a bar above the cover. */
  accessHeader?: boolean;
  children?: ReactNode;
}

const Picture = ({ source, thumbnailSource }: Pick<AnimatedCoverImageProps, 'source' | 'thumbnailSource'>) => {
  if (!source) return null;
  const image = typeof source === 'string' ? { uri: source } : source;
  if (thumbnailSource && typeof image === 'object' && 'uri' in image) {
    return (
      <ProgressiveImage
        thumbnailSource={{ uri: thumbnailSource }}
        source={image}
        resizeMode="cover"
        containerStyle={StyleSheet.absoluteFill}
      />
    );
  }
  return (
    <AppImage
      source={image}
      resizeMode="cover"
      svgProps={{ preserveAspectRatio: 'xMinYMin slice' }}
      style={StyleSheet.absoluteFill}
    />
  );
};

/** The picture above a page: it leaves with the page, and grows while that is pulled down. */
export const AnimatedCoverImage = (props: AnimatedCoverImageProps) => {
  const { height, y, backgroundColor, enableGradient, disableCoverZoom, accessHeader, children } = props;
  const moved = useAnimatedStyle(() => {
    const pulled = disableCoverZoom ? 0 : Math.max(0, -y.value / height);
    return { transform: [{ translateY: -Math.max(0, y.value) }, { scale: 1 + pulled * (ZOOM - 1) }] };
  });
  return (
    <Animated.View style={[styles.cover, { height, top: accessHeader ? NAV_HEIGHT : 0, backgroundColor }, moved]}>
      <Picture {...props} />
      {enableGradient && (
        <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, { backgroundImage: GRADIENT }]} />
      )}
      {children}
    </Animated.View>
  );
};

const styles = StyleSheet.create({ cover: { position: 'absolute', start: 0, end: 0, overflow: 'hidden' } });
