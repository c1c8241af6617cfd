/*
 * Lays two pictures over each other in one container. Only the thumbnail is animated: its opacity
 * goes from 0 to 1 when it has loaded, and the full picture covers it as soon as that is drawn.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { AppImage, type AppImageProps, type RemoteImage } from './AppImage';

interface Props extends Omit<AppImageProps, 'source'> {
  thumbnailSource?: AppImageProps['source'];
  source?: RemoteImage | null;
  containerStyle?: StyleProp<ViewStyle>;
}

/** A picture over its blurred thumbnail, which fades in first. */
export const ProgressiveImage = ({ thumbnailSource, source, style, containerStyle, ...others }: Props) => {
  const shown = useSharedValue(0);
  const fading = useAnimatedStyle(() => ({ opacity: shown.value }));
  // Both layers are positioned absolutely and give the container no height, so `containerStyle`
  // has to. The other props go to both, but the thumbnail replaces `onLoad`, so the caller hears
  // only of the full picture.
  return (
    <View style={[styles.container, containerStyle]}>
      {thumbnailSource && (
        <Animated.View style={[StyleSheet.absoluteFill, fading]}>
          <AppImage
            {...others}
            source={thumbnailSource}
            blurRadius={1}
            style={[StyleSheet.absoluteFill, style]}
            onLoad={() => shown.set(withTiming(1))}
          />
        </Animated.View>
      )}
      {source && <AppImage {...others} source={source} style={[StyleSheet.absoluteFill, style]} />}
    </View>
  );
};

const styles = StyleSheet.create({ container: { backgroundColor: '#e1e4e8' } });
