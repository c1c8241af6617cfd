import { useEffect, type ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { hideLaunchScreen } from '@/platform/splash';
import splashImage from '../../../build/images/splash_screen.png';

/** The same picture as the phone's own launch screen, drawn by the app, so that one passes into the other unseen. */
export const LaunchScreen = ({ children }: { children?: ReactNode }) => {
  useEffect(hideLaunchScreen, []);
  return (
    <View style={styles.layer}>
      <Image source={splashImage} style={styles.image} resizeMode="cover" />
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 1000 },
  image: { width: '100%', height: '100%' },
});
