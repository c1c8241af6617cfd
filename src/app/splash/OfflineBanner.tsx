/*
 * Lets a strip swell and shrink again when the connection changes, worded and coloured for the
 * present state. An effect on `online` tells a change from the start by means of a ref and drives
 * `pulse`, which gives height and opacity, while `isShown` mounts and speaks the words for the
 * same span.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';
import type { Translate } from '@/i18n';
import { isIos } from '@/platform/os';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useSpoken } from '@/ui/react/useSpoken';
import { useTheme } from '@/ui/theme';

const OFFLINE = 'rgb(187, 187, 187)';

/**
 * The native driver can't animate `height`, which hangs on this value, so the steps run in
 * JavaScript.
 */
const step = (value: Animated.Value, toValue: number) =>
  Animated.timing(value, {
    toValue,
    duration: 500,
    easing: Easing.inOut((value) => Easing.ease(value)),
    useNativeDriver: false,
  });

/** Says shortly that the connection went or came back. */
export const OfflineBanner = ({ t, containerStyle }: { t: Translate; containerStyle?: StyleProp<ViewStyle> }) => {
  const online = useAppSelector((state) => state.network.online);
  const { colors } = useTheme();
  const text = t(online ? 'offlineToast:backOnline' : 'offlineToast:noInternet');
  const [pulse] = useState(() => new Animated.Value(0));
  const [isShown, setIsShown] = useState(false);
  const previous = useRef<boolean>(undefined);
  useSpoken(isShown ? text : undefined);

  useEffect(() => {
    const run = () => {
      setIsShown(true);
      // If another change cuts this run short, `finished` is false and the text stays mounted for
      // the run that took over.
      Animated.sequence([step(pulse, 0.9), step(pulse, 0)]).start(({ finished }) => setIsShown(!finished));
    };
    const isStart = previous.current === undefined;
    previous.current = online;
    if (!isStart) return run();
    if (online) return;
    // A start without a connection is announced only if it lasts a second; the cleanup drops the
    // timer when `online` changes sooner.
    const timer = setTimeout(run, 1000);
    return () => clearTimeout(timer);
  }, [online, pulse]);

  // The pulse peaks at 0.9, which makes 45 points of height.
  const height = pulse.interpolate({ inputRange: [0, 1], outputRange: [0, 50], extrapolate: 'clamp' });
  const backgroundColor = online ? colors.successColor : OFFLINE;
  return (
    <Animated.View
      pointerEvents="none"
      style={[styles.banner, { height, opacity: pulse, backgroundColor }, containerStyle]}
    >
      {/* A screen reader finds the words only while they are seen. */}
      {isShown && <Text style={styles.text}>{text}</Text>}
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  banner: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: 100,
    overflow: 'hidden',
    justifyContent: 'center',
  },
  text: { color: '#ffffff', textAlign: 'center', fontWeight: isIos ? '600' : 'bold' },
});
