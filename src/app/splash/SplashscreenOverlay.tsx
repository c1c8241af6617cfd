import { useEffect, useImperativeHandle, useRef, useState, type ReactNode, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { buildTimeText } from '@/i18n';
import { hasNotch, isIos } from '@/platform/os';
import { AnimatedMessage } from './AnimatedMessage';
import { AnimatedSplash, type SplashAnimation } from './AnimatedSplash';
import { LaunchScreen } from './LaunchScreen';

const DURATION = 300;

export interface SplashOptions {
  animated?: boolean;
  toastText?: string;
  spinnerColor?: string;
  splashScreenUrl?: string;
}

export interface SplashHandle {
  showSplashScreen: (options: SplashOptions) => void;
  hideSplashScreen: (options?: { animated?: boolean }) => void;
  /** Says why the app could not start; the build's own words where none are given. */
  showInitializationError: (text?: string) => void;
}

interface Splash {
  isVisible: boolean;
  animation?: SplashAnimation;
  splashScreenUrl?: string;
  spinnerColor?: string;
  toastText?: string;
  initError?: string;
}

const gone = { splashScreenUrl: undefined, spinnerColor: undefined, isVisible: false };

const isWaitingForSandbox = () => {
  const { sandboxEnabled, sandBoxSessionId } = getExternalCodeSetup().appInitialisationApi;
  return sandboxEnabled && !sandBoxSessionId;
};

/** Covers the app while a store is being built or the app starts anew. */
const Overlay = ({ children, ref }: { children?: ReactNode; ref?: Ref<SplashHandle> }) => {
  const [splash, setSplash] = useState<Splash>({ isVisible: true });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  useImperativeHandle(ref, () => {
    const change = (fields: Partial<Splash>) => setSplash((held) => ({ ...held, ...fields }));

    const hideSplashScreen = ({ animated = true }: { animated?: boolean } = {}) => {
      clearTimeout(timer.current);
      if (isWaitingForSandbox()) {
        timer.current = setTimeout(() => hideSplashScreen({ animated }), 2000);
        return;
      }
      if (!animated) return change({ ...gone, toastText: undefined });
      setSplash((held) => ({
        ...held,
        animation: 'fadeOut',
        toastText: undefined,
        isVisible: held.isVisible && Boolean(held.splashScreenUrl),
      }));
      timer.current = setTimeout(() => change(gone), DURATION);
    };

    return {
      showSplashScreen: ({ animated, toastText, spinnerColor, splashScreenUrl }) => {
        clearTimeout(timer.current);
        change({
          isVisible: true,
          animation: animated ? 'fadeIn' : undefined,
          toastText: toastText || undefined,
          spinnerColor,
          splashScreenUrl,
        });
      },
      hideSplashScreen,
      showInitializationError: (text) => change({ initError: text ?? buildTimeText('splashscreenServerError') }),
    };
  }, []);

  const message = splash.initError ?? splash.toastText;
  return (
    <View style={styles.layer}>
      {children}
      {splash.isVisible &&
        (splash.splashScreenUrl ? (
          <AnimatedSplash
            duration={DURATION}
            animation={splash.animation}
            imageSource={{ uri: splash.splashScreenUrl }}
            spinnerColor={splash.spinnerColor}
            style={splash.animation === 'fadeIn' && styles.white}
          />
        ) : (
          <LaunchScreen />
        ))}
      {message ? (
        <View style={styles.toast} pointerEvents="none">
          <AnimatedMessage key={message} message={message} autoShow />
        </View>
      ) : null}
    </View>
  );
};

type OverlayComponent = typeof Overlay;

/** Custom code may wrap the overlay; its first wrapper is the outermost. */
export const createSplashscreenOverlay = (): OverlayComponent =>
  getExternalCodeSetup().appInitialisationApi.composeHocs.reduceRight(
    (component: OverlayComponent, wrap) => wrap(component) as OverlayComponent,
    Overlay,
  );

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 1 },
  white: { backgroundColor: '#fff' },
  toast: { ...StyleSheet.absoluteFill, zIndex: 1001, paddingTop: isIos && hasNotch() ? 50 : 30 },
});
