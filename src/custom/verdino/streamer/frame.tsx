/*
 * Gives the streamer screens their outer frame and their loading placeholders. `Page` scrolls its
 * children beneath a back button that stays put. `skeleton` makes a component that shows grey
 * boxes while `isLoading` is true and its children afterwards; the two exported skeletons differ
 * in banner height, inset and boxes.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type DimensionValue, type StyleProp, type ViewStyle } from 'react-native';
import type { AppStyleSet } from '../types';
import { BackButton } from '../video/BackButton';

interface PageProps {
  appStyle?: AppStyleSet;
  goBack: () => void;
  /** Of the back button, which stays in its place so that there is always a way out. */
  top: number;
  backgroundColor?: string;
  children: ReactNode;
}

/**
 * The back button is outside the `ScrollView`, so it does not scroll away, and comes after it, so
 * it is drawn on top.
 */
export const Page = ({ appStyle, goBack, top, backgroundColor, children }: PageProps) => (
  <View style={[styles.page, { backgroundColor: backgroundColor || '#fff' }]}>
    <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
      {children}
    </ScrollView>
    <View style={[styles.back, { top }]}>
      <BackButton goBack={goBack} backgroundColor={appStyle?.nav_bar_bg_color} color={appStyle?.nav_bar_link_color} />
    </View>
  </View>
);

/**
 * `size` comes last in the style list, so a given `borderRadius` replaces the 4 of `styles.box`.
 */
const Box = ({ width = '100%', ...size }: { width?: DimensionValue; height: number; borderRadius?: number }) => (
  <View style={[styles.box, { width }, size]} />
);

/**
 * Each copy is wrapped in its own view, and `style` goes on the outer one, so its `gap` falls
 * between the copies.
 */
const Times = ({ count, style, children }: { count: number; style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={style}>
    {Array.from({ length: count }, (_, at) => (
      <View key={at}>{children}</View>
    ))}
  </View>
);

/**
 * `boxes` is built once, when the module loads, and shared by all renders. The children's JSX is
 * evaluated by the caller even while loading, so its expressions must cope with a record that is
 * not there yet.
 */
const skeleton = (bannerHeight: number, inset: number, boxes: ReactNode) =>
  function Skeleton({
    isLoading,
    style,
    children,
  }: {
    isLoading: boolean;
    style?: StyleProp<ViewStyle>;
    children: ReactNode;
  }) {
    // The children come back bare: `style` applies to the placeholder only.
    if (!isLoading) return children;
    return (
      <View accessible role="progressbar" aria-label="Loading" style={style}>
        <Box height={bannerHeight} borderRadius={0} />
        <View style={[styles.boxes, { padding: inset }]}>{boxes}</View>
      </View>
    );
  };

/**
 * Must stay above the two skeletons, whose boxes read `styles` while the module loads. Further
 * down, the access would throw.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { paddingBottom: 40 },
  back: { position: 'absolute', start: 14 },
  box: { borderRadius: 4, backgroundColor: '#e0e0e0' },
  boxes: { gap: 16, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  heading: { justifyContent: 'space-between', marginBottom: 12 },
  lines: { gap: 8 },
  sections: { gap: 24 },
});

/**
 * The last boxes have the 150 by 113 of an `Episode`, so little shifts when the real ones arrive.
 */
export const DetailsSkeleton = skeleton(
  320,
  24,
  <>
    <Box width={180} height={20} />
    <Box height={58} borderRadius={16} />
    <Box height={14} />
    <Times count={3} style={styles.lines}>
      <Box height={10} />
    </Times>
    <Times count={4} style={styles.row}>
      <View style={styles.row}>
        <Box width={40} height={40} borderRadius={20} />
        <Times count={2} style={styles.lines}>
          <Box width={37} height={10} />
        </Times>
      </View>
    </Times>
    <Box width={180} height={20} />
    <Times count={3} style={styles.row}>
      <Box width={150} height={113} borderRadius={10} />
    </Times>
  </>,
);

/**
 * Four boxes of 150 with three gaps of 8 make 624, wider than a phone. `overflow: 'hidden'` on
 * `boxes` cuts the row off, which looks like a strip that scrolls on.
 */
export const StreamerSkeleton = skeleton(
  400,
  20,
  <Times count={3} style={styles.sections}>
    <View style={[styles.row, styles.heading]}>
      <Box width={160} height={24} />
      <Box width={60} height={14} />
    </View>
    <Times count={4} style={styles.row}>
      <Box width={150} height={200} borderRadius={12} />
    </Times>
  </Times>,
);
