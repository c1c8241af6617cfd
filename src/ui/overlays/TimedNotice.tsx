/*
 * Shows a message when its owner calls the handle's one method, and takes it away after the given
 * time. That call sets the state and starts a timer; the state then mounts the text, which fades
 * in and is announced to screen readers.
 */
import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { AccessibilityInfo, StyleSheet, Text, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { BARHEIGHT } from '../theme';

export interface TimedNoticeHandle {
  present: () => void;
}

interface Props {
  ref?: Ref<TimedNoticeHandle>;
  title: string;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** In milliseconds. */
  duration?: number;
}

/** A short message near the top of the screen, which goes away by itself. */
export const TimedNotice = ({ ref, title, style, textStyle, duration = 3000 }: Props) => {
  const [isShown, setIsShown] = useState(false);
  // Holds every timer started, so that none can set state after unmounting. Finished ones stay in
  // it, as clearing them does nothing.
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>());

  // Without a list of dependencies the handle is renewed at each render, so it uses the latest
  // duration.
  useImperativeHandle(ref, () => ({
    present: () => {
      setIsShown(true);
      timers.current.add(setTimeout(() => setIsShown(false), duration));
    },
  }));
  useEffect(() => {
    // This is the same Set that later calls add to, so the cleanup sees their timers too.
    const pending = timers.current;
    return () => pending.forEach(clearTimeout);
  }, []);

  // On phones the role alone doesn't have it read aloud.
  useEffect(() => {
    if (isShown) AccessibilityInfo.announceForAccessibility(title);
  }, [isShown, title]);

  // Leaving the tree is what starts the FadeOut.
  if (!isShown) return null;
  return (
    <Animated.View entering={FadeIn} exiting={FadeOut} pointerEvents="none" role="alert" style={[looks.notice, style]}>
      <Text style={[looks.text, textStyle]}>{title}</Text>
    </Animated.View>
  );
};

const looks = StyleSheet.create({
  notice: {
    position: 'absolute',
    top: BARHEIGHT + 20,
    alignSelf: 'center',
    maxWidth: '90%',
    padding: 10,
    borderRadius: 5,
    backgroundColor: 'rgba(0,0,0,0.7)',
    zIndex: 10,
  },
  text: { color: '#fff', textAlign: 'center', flexWrap: 'wrap' },
});
