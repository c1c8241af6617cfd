/*
 * Fades a short text in while it slides up into place, and hands the words to `useSpoken`. One
 * animated value drives both opacity and offset; either the `autoShow` effect or a parent calling
 * `show` through the ref sets it going.
 */
import { useCallback, useEffect, useImperativeHandle, type Ref, useState } from 'react';
import { Animated, StyleSheet, Text } from 'react-native';
import { hasNativeDriver } from '@/platform/animation';
import { useSpoken } from '@/ui/react/useSpoken';

interface Props {
  message: string;
  autoShow?: boolean;
  ref?: Ref<{ show: () => void }>;
}

/** A few words that slide up into their place. */
export const AnimatedMessage = ({ message, autoShow, ref }: Props) => {
  const [shown] = useState(() => new Animated.Value(0));
  // Nothing takes the value back to 0, so a second call moves nothing. To see the slide again, a
  // parent has to mount a new instance.
  const show = useCallback(
    () => Animated.timing(shown, { toValue: 1, duration: 300, useNativeDriver: hasNativeDriver }).start(),
    [shown],
  );
  useImperativeHandle(ref, () => ({ show }), [show]);
  useEffect(() => {
    if (autoShow) show();
  }, [autoShow, show]);

  useSpoken(message);

  // At 0.5 the box is half opaque and still 15 points below its place.
  const translateY = shown.interpolate({ inputRange: [0, 1], outputRange: [30, 0] });
  return (
    <Animated.View accessibilityRole="alert" style={[styles.box, { opacity: shown, transform: [{ translateY }] }]}>
      <Text style={styles.text}>{message}</Text>
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  box: { width: '90%', alignSelf: 'center', padding: 8, borderRadius: 8, backgroundColor: '#000000' },
  text: { color: '#ffffff', fontSize: 12, textAlign: 'center' },
});
