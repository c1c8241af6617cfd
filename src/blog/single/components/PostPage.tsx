/*
 * Lets a page scroll over the cover behind it and publishes the offset through a shared value. The
 * top padding leaves the cover in view until the reader scrolls.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedScrollHandler, type SharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '@/ui/theme';

interface Props {
  scrollY: SharedValue<number>;
  /** Of the cover, which lies behind the page. */
  headerHeight: number;
  children: ReactNode;
}

/** A page that scrolls over a cover. */
export function PostPage({ scrollY, headerHeight, children }: Props) {
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  // Runs on the UI thread, so what follows scrollY moves without a React render.
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => scrollY.set(contentOffset.y));
  return (
    <Animated.ScrollView
      onScroll={onScroll}
      scrollEventThrottle={16}
      contentContainerStyle={[styles.grow, { paddingTop: headerHeight }]}
    >
      <View style={[styles.grow, { paddingBottom: bottom + 30, backgroundColor: colors.bodyFrontBg }]}>{children}</View>
    </Animated.ScrollView>
  );
}

/**
 * Growing both the container and the inner view lets the background reach the bottom under a short
 * post.
 */
const styles = StyleSheet.create({ grow: { flexGrow: 1 } });
