/*
 * Draws the coloured group chips and the popover that opens from one. A pressed chip measures
 * itself in the window and passes its label and anchor point up; the parent keeps them and renders
 * the popover with them. The popover then measures its own layer and turns the window point into a
 * place inside it, so nothing but the layer is drawn until that measurement is in.
 */
import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { onBackPress } from '@/kit';
import { bibleColors, inFont } from '../look/theme';

/** A pressed chip, with the middle of its lower edge in the window. */
export interface OpenChip {
  /**
   * Group and book joined, such as "Gospels-John"; the popover shows it as its text.
   */
  key: string;
  x: number;
  y: number;
}

interface ChipProps {
  name: string;
  color: string;
  bookName: string;
  onOpen: (chip: OpenChip) => void;
}

export function Chip({ name, color, bookName, onOpen }: ChipProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  // Measured at the press and not earlier, because scrolling moves the chip without a new layout.
  const open = () =>
    view.current?.measureInWindow((x, y, width, height) =>
      onOpen({ key: `${name}-${bookName}`, x: x + width / 2, y: y + height }),
    );
  return (
    <Pressable
      ref={view}
      accessibilityRole="button"
      hitSlop={10}
      onPress={open}
      style={[styles.chip, { backgroundColor: color }]}
    >
      <Text style={styles.name}>{name}</Text>
    </Pressable>
  );
}

const WIDTH = 210;
const MARGIN = 8;
/** Nearer to the screen's foot than this, the popover stands above its chip. */
const ROOM_BELOW = 150;
/**
 * The least height of a chip, also used to clear the chip when the popover stands above it, since
 * the stored point is at its lower edge.
 */
const CHIP_HEIGHT = 24;

/** Covers the screen, so that a tap anywhere closes it. */
export function ChipPopover({ chip, onClose }: { chip: OpenChip; onClose: () => void }) {
  const layer = useRef<ComponentRef<typeof View>>(null);
  const [place, setPlace] = useState<{ arrow: number; bubble: number; edge: { top: number } | { bottom: number } }>();
  useEffect(
    () =>
      onBackPress(() => {
        onClose();
        return true;
      }),
    [onClose],
  );

  // Counted from the middle, which is the same in both writing directions.
  const measure = () =>
    layer.current?.measureInWindow((x, y, width, height) => {
      // Window coordinates become an offset from the layer's middle. In a layer 400 wide at x 0, a
      // chip at 40 gives -160.
      const arrow = chip.x - x - width / 2;
      // The farthest the bubble may move and still keep its margin. For a width of 400 this is 95
      // - 8 = 87, so the chip at 40 gets a bubble from 8 to 218, while the arrow still points at
      // 40.
      const furthest = (width - WIDTH) / 2 - MARGIN;
      const top = chip.y - y;
      // With a height of 800 and a chip ending at 700, only 100 remain, so the popover is placed
      // 124 from the bottom, at the chip's upper edge.
      const edge = height - top > ROOM_BELOW ? { top } : { bottom: height - top + CHIP_HEIGHT };
      setPlace({ arrow, bubble: Math.max(-furthest, Math.min(furthest, arrow)), edge });
    });

  return (
    <View ref={layer} onLayout={measure} style={styles.layer}>
      <Pressable accessibilityRole="button" aria-label="Close" onPress={onClose} style={StyleSheet.absoluteFill} />
      {place && (
        <View style={[styles.popover, place.edge, 'bottom' in place.edge && styles.above]}>
          <View style={[styles.arrow, { transform: [{ translateX: place.arrow }, { rotate: '45deg' }] }]} />
          <Text role="alert" style={[styles.bubble, { transform: [{ translateX: place.bubble }] }]}>
            {chip.key}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * The arrow is a square turned by 45 degrees. Its margins of -6 cancel its height of 12, so its
 * middle lies on the bubble's edge and half of it shows as a tip. `above` reverses the column to
 * put that tip under the bubble.
 */
const styles = StyleSheet.create({
  chip: { minHeight: CHIP_HEIGHT, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 20 },
  name: { ...inFont('sansBold', 12), color: bibleColors.white },
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', backgroundColor: 'rgba(0,0,0,0.2)' },
  popover: { position: 'absolute', alignItems: 'center', paddingVertical: 10 },
  above: { flexDirection: 'column-reverse' },
  arrow: { width: 12, height: 12, marginVertical: -6, backgroundColor: bibleColors.white },
  bubble: {
    ...inFont('sansRegular', 16),
    width: WIDTH,
    padding: 12,
    borderRadius: 8,
    overflow: 'hidden',
    textAlign: 'center',
    backgroundColor: bibleColors.white,
  },
});
