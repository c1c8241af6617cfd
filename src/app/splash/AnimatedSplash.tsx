import { useEffect, useRef, useState } from 'react';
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

export type SplashAnimation = 'fadeIn' | 'fadeOut';

interface Props {
  duration: number;
  animation?: SplashAnimation;
  imageSource: ImageSourcePropType;
  spinnerColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** A picture over the whole screen that comes and goes softly. */
export const AnimatedSplash = ({ duration, animation, imageSource, spinnerColor, style }: Props) => {
  const [opacity] = useState(() => new Animated.Value(0));
  const isFirst = useRef(true);

  useEffect(() => {
    if (isFirst.current && animation !== 'fadeIn') {
      isFirst.current = false;
      return;
    }
    isFirst.current = false;
    Animated.timing(opacity, { toValue: animation === 'fadeIn' ? 1 : 0, duration, useNativeDriver: true }).start();
  }, [animation, duration, opacity]);

  return (
    <Animated.View style={[styles.layer, style]}>
      <Animated.View style={[StyleSheet.absoluteFill, { opacity }]}>
        <Image source={imageSource} style={styles.image} resizeMode="cover" />
        {spinnerColor ? <ActivityIndicator size="large" color={spinnerColor} style={styles.spinner} /> : null}
      </Animated.View>
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, zIndex: 1000 },
  image: { width: '100%', height: '100%' },
  spinner: { position: 'absolute', alignSelf: 'center', top: Dimensions.get('window').height * 0.75 },
});
