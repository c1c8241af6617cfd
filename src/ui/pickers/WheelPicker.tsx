/*
 * Chooses one text by turning a wheel in a bottom sheet. The sheet holds the row that was turned
 * to and settles what "Done" reports; the wheel turns scroll offsets into row indexes, reports
 * them, and gets the new index back as a prop. Rows that go by after a tap, or while a screen
 * reader runs, aren't taken for choices.
 */
import { useRef, useState } from 'react';
import {
  FlatList,
  Pressable,
  StyleSheet,
  Text,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { shadeColor } from '@/lib/colors';
import { useScreenReaderRuns } from '@/platform/screenReader';
import { BottomModal, SheetScrollView } from '../modals';
import { MAX_SCALE_IN_BARS, useTheme } from '../theme';
import type { Choice, ChoicePickerProps } from './choices';
import { PickerBar } from './PickerBar';

/**
 * The layout of the list, its snapping and the sums in `turn` all rest on this one height, so a
 * row must not grow with its text.
 */
const ROW = 40;
const ROWS_AROUND = 2;
/**
 * Opacity by distance from the chosen row; rows farther off than these get 0.15.
 */
const FADING = [1, 0.6, 0.3];

interface WheelProps {
  choices: readonly Choice[];
  at: number;
  onTurn: (at: number) => void;
}

/** One column that turns. */
export const Wheel = ({ choices, at, onTurn }: WheelProps) => {
  const { colors, global } = useTheme();
  const list = useRef<FlatList<Choice>>(null);
  // Kept from the first render, because `at` changes with every turn and the list needs only its
  // starting row.
  const [start] = useState(at);
  const isHeard = useScreenReaderRuns();

  /** A tapped row counts at once. The rows that the wheel passes on its way there don't. */
  const glide = useRef<{ goal: number; distance: number }>(undefined);
  // The goal is set before the scroll begins, so that the first scroll event already finds it.
  // With Infinity as the distance before, any first event counts as coming nearer.
  const glideTo = (row: number) => {
    if (row === at) return;
    glide.current = { goal: ROW * row, distance: Infinity };
    onTurn(row);
    list.current?.scrollToOffset({ offset: ROW * row });
  };

  const turn = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // A screen reader scrolls to each row that it reads. There only a press chooses.
    if (isHeard) return;
    if (glide.current) {
      const { goal, distance: before } = glide.current;
      const distance = Math.abs(nativeEvent.contentOffset.y - goal);
      // Events are skipped while the wheel comes nearer and is still half a row or more away. On
      // the way from row 0 to row 3 the goal is 120: offset 40 is 80 away and skipped, while 105
      // is 15 away, ends the glide and rounds to row 3, which is already chosen. A growing
      // distance means that the wheel is going elsewhere, so its rows count again.
      glide.current = distance >= ROW / 2 && distance <= before ? { goal, distance } : undefined;
      if (glide.current) return;
    }
    const row = Math.round(nativeEvent.contentOffset.y / ROW);
    // A wheel pulled past its end gives rows that don't exist: offset -30 rounds to -1 and is held
    // at 0.
    const next = Math.min(Math.max(row, 0), choices.length - 1);
    // A browser tells of the last scroll once more after the wheel has gone, as if it stood at its top.
    if (list.current && next !== at) onTurn(next);
  };

  return (
    <View role="radiogroup" style={looks.wheel}>
      <View style={[looks.band, { backgroundColor: shadeColor(colors.textColor, 0.06) }]} />
      <FlatList
        ref={list}
        testID="wheel"
        data={choices}
        extraData={at}
        keyExtractor={({ value }) => value}
        initialScrollIndex={start}
        getItemLayout={(_, index) => ({ length: ROW, offset: ROW * index, index })}
        renderScrollComponent={(props) => <SheetScrollView {...props} />}
        snapToInterval={ROW}
        decelerationRate="fast"
        onScroll={turn}
        onScrollBeginDrag={() => {
          // A finger on the wheel drops the tapped goal, so the rows it turns to count from here
          // on.
          glide.current = undefined;
        }}
        style={snapping.wheel}
        contentContainerStyle={looks.around}
        renderItem={({ item, index }) => (
          <Pressable
            role="radio"
            aria-checked={index === at}
            onPress={() => glideTo(index)}
            style={[looks.row, snapping.row, { opacity: FADING[Math.abs(index - at)] ?? 0.15 }]}
          >
            <Text numberOfLines={1} maxFontSizeMultiplier={MAX_SCALE_IN_BARS} style={[global.text, looks.label]}>
              {item.label}
            </Text>
          </Pressable>
        )}
      />
    </View>
  );
};

/** Chooses as on an iPhone: a wheel to turn, and nothing counts until "Done". */
export const WheelPicker = ({ isOpen, onCancel, disableSwipe, ...choosing }: ChoicePickerProps) => (
  <BottomModal visible={isOpen} onRequestClose={onCancel} disableSwipe={disableSwipe} modalProps={{ isTopOnly: true }}>
    <WheelSheet {...choosing} onCancel={onCancel} />
  </BottomModal>
);

type SheetProps = Omit<ChoicePickerProps, 'isOpen' | 'disableSwipe'>;

const WheelSheet = ({ choices, chosen, onChoose, onCancel, doneText, cancelText }: SheetProps) => {
  const [turnedTo, setTurnedTo] = useState<number>();
  // A choice that isn't among the rows stands at row 0, but only for the eye: `pending` still
  // holds the old key, and "Done" reports that one.
  const at =
    turnedTo ??
    Math.max(
      0,
      choices.findIndex(({ value }) => value === chosen),
    );
  // A wheel that nobody has turned leaves the choice as it was.
  const pending = turnedTo === undefined ? (chosen ?? choices[0]?.value) : choices[turnedTo]?.value;
  // With no choice and no rows there is nothing to report, so "Done" acts as "Cancel".
  return (
    <PickerBar
      cancelText={cancelText}
      doneText={doneText}
      onCancel={onCancel}
      onDone={() => (pending === undefined ? onCancel() : onChoose(pending))}
    >
      <Wheel choices={choices} at={at} onTurn={setTurnedTo} />
    </PickerBar>
  );
};

/**
 * The wheel shows 5 rows of 40, so it is 200 high. The padding of 80 at both ends lets the first
 * and the last row reach the band, and makes the offset of a centred row exactly ROW times its
 * index.
 */
const looks = StyleSheet.create({
  wheel: { height: ROW * (2 * ROWS_AROUND + 1) },
  band: {
    position: 'absolute',
    top: ROW * ROWS_AROUND,
    start: 9,
    end: 9,
    height: ROW,
    borderRadius: 8,
  },
  around: { paddingVertical: ROW * ROWS_AROUND },
  row: { height: ROW, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 20 },
  label: { fontSize: 21 },
});

/** Browsers snap by these. */
const snapping: Record<'wheel' | 'row', object> = {
  wheel: { scrollSnapType: 'y mandatory' },
  row: { scrollSnapAlign: 'center' },
};
