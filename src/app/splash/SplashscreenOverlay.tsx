import { useEffect, useImperativeHandle, useRef, useState, type ReactNode, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { buildTimeText } from '@/i18n';
import { hasNotch, isIos } from '@/platform/os';
import { hideLaunchScreen } from '@/platform/splash';
import splashImage from 'build-artwork/splash_screen.png';
import { AnimatedMessage } from './AnimatedMessage';
import { AnimatedSplash, type SplashAnimation } from './AnimatedSplash';

const DURATION = 300;

export interface SplashOptions {
  animated?: boolean;
  toastText?: string;
  spinnerColor?: string;
  /** Without one it is the picture of the phone's own launch screen, so that one passes into the other unseen. */
  splashScreenUrl?: string;
}

export interface SplashHandle {
  showSplashScreen: (options: SplashOptions) => void;
  hideSplashScreen: (options?: { animated?: boolean }) => void;
  /** Says why the app could not start; the build's own words where none are given. */
  showInitializationError: (text?: string) => void;
}

interface Splash {
  /** After a failure the picture moves behind the app, which offers a way out. */
  place: 'in front' | 'behind' | 'gone';
  animation?: SplashAnimation;
  splashScreenUrl?: string;
  spinnerColor?: string;
  toastVisible: boolean;
  toastText?: string;
  /** Why the app could not start. It takes the toast's place. */
  initError?: string;
}

const isWaitingForSandbox = () => {
  const { sandboxEnabled, sandBoxSessionId } = getExternalCodeSetup().appInitialisationApi;
  return sandboxEnabled && !sandBoxSessionId;
};

/** Covers the app while a store is being built or the app starts anew. */
const Overlay = ({ children, ref }: { children?: ReactNode; ref?: Ref<SplashHandle> }) => {
  const [splash, setSplash] = useState<Splash>({ place: 'in front', toastVisible: true });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  useImperativeHandle(ref, () => {
    const hideSplashScreen = ({ animated = true }: { animated?: boolean } = {}) => {
      clearTimeout(timer.current);
      if (isWaitingForSandbox()) {
        timer.current = setTimeout(() => hideSplashScreen({ animated }), 2000);
        return;
      }
      const remove = () => setSplash({ place: 'gone', toastVisible: false });
      if (!animated) return remove();
      setSplash((held) => ({
        ...held,
        place: held.place === 'gone' ? 'gone' : 'in front',
        animation: 'fadeOut',
        toastVisible: false,
      }));
      timer.current = setTimeout(remove, DURATION);
    };

    return {
      showSplashScreen: ({ animated, toastText, spinnerColor, splashScreenUrl }) => {
        clearTimeout(timer.current);
        setSplash({
          place: 'in front',
          // The phone's own launch screen is there at once, too.
          animation: animated && splashScreenUrl ? 'fadeIn' : undefined,
          splashScreenUrl,
          spinnerColor,
          toastVisible: Boolean(toastText),
          toastText,
        });
      },
      hideSplashScreen,
      showInitializationError: (text) => {
        clearTimeout(timer.current);
        setSplash((held) => ({
          ...held,
          place: 'behind',
          animation: undefined,
          initError: text ?? buildTimeText('splashscreenServerError'),
        }));
      },
    };
  }, []);

  const { place, animation, splashScreenUrl, spinnerColor, toastVisible, toastText, initError } = splash;
  const message = initError ?? toastText;
  return (
    <View style={styles.layer}>
      {children}
      {place !== 'gone' && (
        <AnimatedSplash
          duration={DURATION}
          animation={animation}
          imageSource={splashScreenUrl ? { uri: splashScreenUrl } : splashImage}
          onReady={hideLaunchScreen}
          spinnerColor={spinnerColor}
          style={[animation === 'fadeIn' && styles.white, place === 'behind' && styles.behind]}
        />
      )}
      {toastVisible && message ? (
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
  behind: { zIndex: -1 },
  toast: { ...StyleSheet.absoluteFill, zIndex: 1001, paddingTop: isIos && hasNotch() ? 50 : 30 },
});
