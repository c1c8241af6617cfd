/*
 * Draws the picker's bar over the app, with one cell for each reaction, and animates it in and
 * out. ReactionPicker reads the position from the shared picker and keeps a copy of the last one,
 * so that Layer still has a place to draw at while it fades. Layer turns that position into
 * coordinates, and each cell watches whether its own index is under the finger. Choosing and
 * closing go back through the context.
 */
import { useEffect, useLayoutEffect, useRef, useState, type ComponentRef, type Ref } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import type { ReactionEmotion } from '@/api/records';
import { useTranslation } from '@/i18n';
import { ReactionIcon } from '@/ui/icons';
import { useHeldWindow } from '@/ui/overlays/useHeldWindow';
import { BLACK_COLOR, WHITE_COLOR } from '@/ui/theme';
import { usePicker, useReactionContext } from './context';
import { BOX_HEIGHT, CELL, placePicker, type Position } from './placement';

/**
 * Serves both the fade and the timer that unmounts the layer; a shorter timer would cut the fade
 * off.
 */
const FADING = 100;
const fading = { duration: FADING, easing: Easing.inOut(Easing.quad) };
const spring = { duration: 250, dampingRatio: 0.7 };

function ReactionPickerItem({ data, index }: { data: ReactionEmotion; index: number }) {
  const { select } = useReactionContext();
  // The selector gives a boolean, so when the finger goes from cell 1 to cell 2 only those two
  // draw again.
  const scaled = usePicker(({ current }) => current === index);
  // Starting at no size and 40 down makes each icon spring up into place when the bar is mounted.
  const scale = useSharedValue(0);
  const drop = useSharedValue(40);
  useEffect(() => {
    scale.set(withSpring(scaled ? 1.5 : 1, spring));
    drop.set(withSpring(scaled ? -15 : 0, spring));
  }, [scaled, scale, drop]);
  const motion = useAnimatedStyle(() => ({ transform: [{ translateY: drop.get() }, { scale: scale.get() }] }));

  // Fingers are followed by the provider; the press is a screen reader's.
  return (
    <Pressable role="button" aria-label={data.icon_text} onPress={() => select(index)} style={styles.cell}>
      {scaled && (
        <View style={styles.aboveCell}>
          <Text numberOfLines={1} style={styles.bubble}>
            {data.icon_text}
          </Text>
        </View>
      )}
      <Animated.View style={motion}>
        <ReactionIcon icon={data} style={styles.icon} />
      </Animated.View>
    </Pressable>
  );
}

function ReactionPickerBackdrop(props: { ref: Ref<ComponentRef<typeof View>>; onPress: () => void }) {
  const { t } = useTranslation();
  return <Pressable {...props} role="button" aria-label={t('common:close')} style={StyleSheet.absoluteFill} />;
}

interface Props {
  reactionEmotions: ReactionEmotion[];
}

interface LayerProps extends Props {
  position: Position;
  isOpen: boolean;
  lightMode?: boolean;
}

function Layer({ reactionEmotions, position, isOpen, lightMode }: LayerProps) {
  const { clearReactionState } = useReactionContext();
  // For a button at y 400 the box runs from 255 to 435. The bar is 56 high and stands 40 above the
  // lower end, so it covers 339 to 395, just above the button. Flipped, it stands at the upper end
  // of the box instead.
  const { reactionsXPosition, reactionsYPosition, isFlipped } = placePicker(position, reactionEmotions.length);
  const bar = useRef<ComponentRef<typeof View>>(null);
  const held = useHeldWindow(isOpen, clearReactionState, bar);

  // On Android the app begins below the status bar.
  const backdrop = useRef<ComponentRef<typeof View>>(null);
  const [origin, setOrigin] = useState(0);
  // The placement counts from the top of the window but the style's top counts from this layer, so
  // the layer's own offset is taken off: with an origin of 24, a place of 255 becomes 231.
  useLayoutEffect(() => backdrop.current?.measureInWindow((_, y) => setOrigin(y)), []);

  const shown = useSharedValue(0);
  useEffect(() => shown.set(withTiming(isOpen ? 1 : 0, fading)), [isOpen, shown]);
  // The bar comes out of the button's side: it rises from 40 below its place, or, when flipped,
  // sinks from 40 above it. Closing runs the same way back.
  const motion = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{ translateY: (1 - shown.get()) * (isFlipped ? -40 : 40) }],
  }));

  // While it fades out the layer lets touches through, so the app below can be used at once.
  return (
    <View ref={held} aria-modal pointerEvents={isOpen ? 'auto' : 'none'} style={styles.layer}>
      <ReactionPickerBackdrop ref={backdrop} onPress={clearReactionState} />
      <View
        ref={bar}
        collapsable={false}
        style={[
          styles.box,
          !isFlipped && styles.upwards,
          { start: reactionsXPosition, top: reactionsYPosition - origin },
        ]}
      >
        <Animated.View
          role="toolbar"
          style={[styles.bar, { backgroundColor: lightMode ? BLACK_COLOR : WHITE_COLOR }, motion]}
        >
          {reactionEmotions.map((data, index) => (
            <ReactionPickerItem key={data.id} data={data} index={index} />
          ))}
        </Animated.View>
      </View>
    </View>
  );
}

/** The floating bar of reactions. It stays where it was until it has faded out. */
export function ReactionPicker({ reactionEmotions }: Props) {
  // The hidden picker has a position too, so the item is what tells that it is open.
  const position = usePicker((picker) => picker.item && picker.position);
  const lightMode = usePicker((picker) => picker.lightMode);
  const [last, setLast] = useState<Pick<LayerProps, 'position' | 'lightMode'>>();
  // Setting state while drawing makes React draw again at once, and the comparison by reference
  // ends that. A slide keeps the same position object, so it doesn't come through here.
  if (position && position !== last?.position) setLast({ position, lightMode });
  // The timer starts once the position is gone. Opening again within the 100 ms clears it;
  // otherwise it would unmount the bar that has just opened.
  useEffect(() => {
    const timer = position || !last ? undefined : setTimeout(() => setLast(undefined), FADING);
    return () => clearTimeout(timer);
  }, [position, last]);
  return last ? <Layer {...last} reactionEmotions={reactionEmotions} isOpen={Boolean(position)} /> : null;
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 200, elevation: 200, userSelect: 'none', outlineWidth: 0 },
  box: { position: 'absolute', height: BOX_HEIGHT },
  upwards: { justifyContent: 'flex-end', paddingBottom: 40 },
  bar: { flexDirection: 'row', paddingVertical: 3, borderRadius: 34, boxShadow: '0 2px 10px rgba(0,0,0,0.2)' },
  cell: { width: CELL, height: CELL, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 40, height: 40 },
  aboveCell: { position: 'absolute', top: -45, width: 3 * CELL, alignItems: 'center' },
  bubble: {
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderRadius: 10,
    overflow: 'hidden',
    fontSize: 12,
    textTransform: 'capitalize',
    color: WHITE_COLOR,
    backgroundColor: BLACK_COLOR,
  },
});
