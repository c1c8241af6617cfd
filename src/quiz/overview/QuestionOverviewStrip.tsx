/*
 * Shows the questions as a sideways list of bubbles between two triangles and scrolls once to the
 * current one. The strip hands its props, with the default sizes filled in, to each Bubble, which
 * reads its own answer from the store, turns it into a state label and derives colours and spoken
 * text from that. Two layout callbacks of the list report the widths that the first scroll needs;
 * they are kept in refs, so measuring causes no new render.
 */
import { useRef } from 'react';
import { FlatList, StyleSheet, View, type FlatListProps, type StyleProp, type ViewStyle } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import type { QuizQuestion, ReviewBox } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useCompleteLabels } from '@/learn/labels';
import { isRtl } from '@/platform/layoutDirection';
import { sideScroll } from '@/platform/sideScroll';
import type { RootState } from '@/store/state';
import { useLook } from '@/ui/theme/look';
import { getQuestionState } from '../selectors';
import { calculateStartOffset, getBackgroundColor, getTextColorColor, overviewStateOf, stateLabelOf } from './bubbles';
import { Legend } from './Legend';
import { QuestionOverviewItem } from './QuestionOverviewItem';
import { TriangleEnd, TriangleStart } from './triangles';

interface Props {
  quizId: number;
  items: QuizQuestion[];
  /** The current question's position, from 0. */
  activeIndex: number;
  /** Of the attempt that is taken up again. */
  savedReviewBox?: ReviewBox;
  /**
   * Both this and getItemTitle are called while a bubble renders, with positions that count from
   * 0.
   */
  isMarked: (item: QuizQuestion, position: number) => boolean;
  getItemTitle: (item: QuizQuestion, position: number) => string;
  onPress: (item: QuizQuestion, position: number) => void;
  style?: StyleProp<ViewStyle>;
  itemSize?: number;
  markItemSize?: number;
  /**
   * These are spread last and win over the strip's own list props. An onLayout or
   * onContentSizeChange given here takes the place of the measuring one, and the first scroll then
   * doesn't happen.
   */
  flatListProps?: Partial<FlatListProps<QuizQuestion>>;
}

/** Each bubble follows its own question, so that typing an answer redraws none of them. */
function Bubble({ item, position, strip }: { item: QuizQuestion; position: number; strip: Props }) {
  const { t, colors } = useLook();
  const labels = useCompleteLabels();
  // The store is asked with a position from 1, the saved review box with one from 0. The selector
  // builds a new object at each call, so without shallowEqual every change in the store would
  // redraw the bubble.
  const answer = useSelector(
    (state: RootState) =>
      overviewStateOf(getQuestionState(state, strip.quizId, position + 1), strip.savedReviewBox?.[position]),
    shallowEqual,
  );
  // An answer checked in this visit takes the mark away; a result saved earlier doesn't.
  const isMarked = strip.isMarked(item, position) && !answer.answered;
  // The current question wins over every other state. A marked one that isn't current gets no
  // label, hence neutral colours, and only its corner dot shows the mark.
  const label = stateLabelOf({ ...answer, isMarked, isCurrent: position === strip.activeIndex });
  const title = strip.getItemTitle(item, position);
  // Missing parts are undefined or false here and are filtered out before joining. A marked
  // question 3 that isn't current is read as its title and the review text; if it is current, the
  // text for that comes in between.
  const spoken = [`${labels.question} ${title}`, label && t(`quiz:${label}`), isMarked && t('quiz:reviewLabel')];
  return (
    <HookComponent
      Default={QuestionOverviewItem}
      Custom={getExternalCodeSetup().questionApiHooks.QuestionNumberComponent}
      {...{ item, title, isMarked }}
      accessibilityLabel={spoken.filter(Boolean).join(', ')}
      itemSize={strip.itemSize}
      markItemSize={strip.markItemSize}
      markColor={colors.reviewLabel}
      titleColor={getTextColorColor(label, colors)}
      backgroundColor={getBackgroundColor(label, colors)}
      onPress={() => strip.onPress(item, position)}
    />
  );
}

/** A bubble for each question, coloured by its state, with a legend below. */
export function QuestionOverviewStrip({ itemSize = 40, markItemSize = 15, ...props }: Props) {
  const { items, activeIndex } = props;
  const { colors } = useLook();
  const list = useRef<FlatList<QuizQuestion>>(null);
  const widths = useRef<{ frame?: number; content?: number }>({});
  // Once set, later layouts and a new activeIndex leave the list where it is.
  const hasScrolled = useRef(false);
  // The bubbles must get the same itemSize that getItemLayout and the scroll reckon with, so the
  // defaults are put back in.
  const strip = { ...props, itemSize, markItemSize };

  // Once, when the frame and its content are both laid out, in whichever order.
  const onMeasured = (measured: typeof widths.current) => {
    // Each callback brings one of the two widths; assigning it into the ref keeps the other from
    // the earlier call.
    const { frame, content } = Object.assign(widths.current, measured);
    // A width of 0 counts as not measured yet, so the scroll waits for a later layout.
    if (hasScrolled.current || !frame || !content) return;
    hasScrolled.current = true;
    // The furthest the list can scroll. With 20 bubbles of 40 in a frame of 300 it is 500:
    // position 10 gives a way of 400 - 130 = 270, while position 19 would give 630 and is held at
    // 500. Content narrower than the frame gives 0, and nothing scrolls.
    const range = Math.max(0, content - frame);
    const way = Math.min(range, calculateStartOffset(frame, itemSize, items.length, activeIndex));
    // The way is counted from the first bubble, whichever side that is on, and is turned into the
    // list's own x here.
    if (way > 0) list.current?.getScrollResponder()?.scrollTo({ x: sideScroll.toOffset(way, range), animated: false });
  };

  return (
    <View>
      <View style={[styles.frame, { gap: itemSize / 4 }, props.style]}>
        <TriangleStart h={5} color={colors.secondaryButtonColor} />
        <FlatList
          ref={list}
          horizontal
          data={items}
          keyExtractor={({ id }) => String(id)}
          getItemLayout={(_, index) => ({ index, length: itemSize, offset: index * itemSize })}
          renderItem={({ item, index }) => <Bubble item={item} position={index} strip={strip} />}
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          windowSize={3}
          // Right to left, not every list knows which of its items are in view.
          initialNumToRender={isRtl() ? items.length : undefined}
          onLayout={({ nativeEvent }) => onMeasured({ frame: nativeEvent.layout.width })}
          onContentSizeChange={(content) => onMeasured({ content })}
          {...props.flatListProps}
        />
        <TriangleEnd h={5} color={colors.secondaryButtonColor} />
      </View>
      <Legend />
    </View>
  );
}

// Makes the calculation reachable through the component. The scroll above calls the imported
// function, so assigning another one here doesn't change it.
QuestionOverviewStrip.calculateStartOffset = calculateStartOffset;

const styles = StyleSheet.create({ frame: { flexDirection: 'row', alignItems: 'center' } });
