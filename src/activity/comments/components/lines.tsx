import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useTheme } from '@/ui/theme';
import { avatarSize, indentation, LINE_SIZE } from '../layout';

// The lines that join replies to their parent. Each row draws its own piece, so nothing has to be measured.

/** Above each comment. */
export const ROW_GAP = 14;

function useLineColor() {
  const { colors } = useTheme();
  return { borderColor: colors.contentLoaderColor || colors.borderColor };
}

/** From a comment's avatar down to its first reply. */
export function Stem({ depth }: { depth: number }) {
  const place = { top: avatarSize(depth) + 4, start: (avatarSize(depth) - LINE_SIZE) / 2 };
  return <View style={[styles.straight, place, useLineColor()]} />;
}

/** The line to the box that ends a comment's replies comes in slowly. */
function FadingIn({ children }: { children: ReactNode }) {
  const opacity = useSharedValue(0);
  useEffect(() => opacity.set(withTiming(1, { duration: 800, easing: Easing.linear })), [opacity]);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, fading]}>
      {children}
    </Animated.View>
  );
}

interface BranchProps {
  depth: number;
  /** The line goes no further down. */
  isLast: boolean;
  fadesIn?: boolean;
  children: ReactNode;
}

/** A row under a comment, indented, with a line that bends towards it. */
export function Branch({ depth, isLast, fadesIn, children }: BranchProps) {
  const color = useLineColor();
  const parentDepth = depth - 1;
  const start = (avatarSize(parentDepth) - LINE_SIZE) / 2;
  const paddingStart = depth > 0 ? indentation + avatarSize(parentDepth) / 2 + LINE_SIZE : 0;
  const bend = <View style={[styles.bend, { start, height: ROW_GAP + (avatarSize(depth) + LINE_SIZE) / 2 }, color]} />;
  return (
    <View style={{ paddingTop: ROW_GAP, paddingStart }}>
      {depth > 0 && (fadesIn ? <FadingIn>{bend}</FadingIn> : bend)}
      {depth > 0 && !isLast && <View style={[styles.straight, { start }, color]} />}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  straight: { position: 'absolute', top: 0, bottom: 0, borderStartWidth: LINE_SIZE },
  bend: {
    position: 'absolute',
    top: 0,
    width: indentation,
    borderStartWidth: LINE_SIZE,
    borderBottomWidth: LINE_SIZE,
    borderBottomStartRadius: indentation / 2,
  },
});
