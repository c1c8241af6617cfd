/*
 * Draws a full-screen picture with an optional spinner and moves their common opacity to where
 * `animation` wants it. It doesn't take itself away after fading out: the parent must unmount it.
 */
import { useEffect, useState } from 'react';
import {
  ActivityIndicator,
  Animated,
  Dimensions,
  Image,
  StyleSheet,
  type ImageSourcePropType,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { hasNativeDriver } from '@/platform/animation';

export type SplashAnimation = 'fadeIn' | 'fadeOut';

interface Props {
  duration: number;
  /** Without one the picture is there at once. */
  animation?: SplashAnimation;
  imageSource: ImageSourcePropType;
  /** The picture can be seen, or never will be. */
  onReady?: () => void;
  spinnerColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** A picture over the whole screen that comes and goes softly. */
export const AnimatedSplash = ({ duration, animation, imageSource, onReady, spinnerColor, style }: Props) => {
  // Read at mounting only. A later change to 'fadeOut' goes on from the opacity reached by then,
  // so the picture doesn't jump.
  const [opacity] = useState(() => new Animated.Value(animation === 'fadeIn' ? 0 : 1));
  useEffect(
    () =>
      Animated.timing(opacity, {
        toValue: animation === 'fadeOut' ? 0 : 1,
        duration,
        useNativeDriver: hasNativeDriver,
      }).start(),
    [animation, duration, opacity],
  );

  // The opacity sits on the inner view, so a background given in `style` covers the app at once
  // while the picture still fades in. During a fade-out touches already reach what lies beneath.
  return (
    <Animated.View style={[styles.layer, style]} pointerEvents={animation === 'fadeOut' ? 'none' : 'auto'}>
      <Animated.View style={[StyleSheet.absoluteFill, { opacity }]}>
        <Image source={imageSource} onLoadEnd={onReady} fadeDuration={0} style={styles.image} resizeMode="cover" />
        {spinnerColor ? <ActivityIndicator size="large" color={spinnerColor} style={styles.spinner} /> : null}
      </Animated.View>
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 1000 },
  image: { width: '100%', height: '100%' },
  spinner: { position: 'absolute', alignSelf: 'center', top: Dimensions.get('window').height * 0.75 },
});
