import { StyleSheet, Text, View } from 'react-native';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BARHEIGHT, NAV_HEIGHT, useTheme } from '@/ui/theme';
import splashImage from 'build-artwork/splash_screen.png';
import { AnimatedSplash } from '../splash/AnimatedSplash';
import { BundlerStatus } from './devSessionManager';
import { useSessionInfo } from './useSessionInfo';

/** Covers the app while another bundle is on its way, since the app then starts over. */
export const BundleSwitchOverlay = () => {
  const { bundleSwitchInProgress, bundlerStatus, bundleProgress, downloadProgress } = useSessionInfo();
  const branding = useAppSelector((state) => state.settings.settings.branding);
  const { colors } = useTheme();
  if (!bundleSwitchInProgress) return null;

  const picture = branding?.splash_screen_img;
  const isDownloading = bundlerStatus === BundlerStatus.DOWNLOADING;
  return (
    <View style={styles.layer} pointerEvents="none">
      <AnimatedSplash
        duration={300}
        animation="fadeIn"
        imageSource={typeof picture === 'string' && picture ? { uri: picture } : splashImage}
        spinnerColor={branding?.splash_spinner_color}
        style={styles.white}
      />
      <View style={[styles.bar, { backgroundColor: colors.headerBg }]} accessibilityLiveRegion="polite">
        <Text style={{ color: colors.headerColor }}>
          {isDownloading ? 'Downloading: ' : 'Generating: '}
          <Text style={styles.number}>{isDownloading ? downloadProgress.toFixed(1) : bundleProgress}</Text>%
        </Text>
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 1000 },
  white: { backgroundColor: '#ffffff' },
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 1001,
    height: NAV_HEIGHT,
    paddingTop: BARHEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
  },
  number: { fontWeight: 'bold' },
});
