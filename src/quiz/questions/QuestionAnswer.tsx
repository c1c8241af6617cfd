import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { kindOf } from '../answers/forms';
import { slideHorizontalPadding } from './choiceLook';
import { questionViews } from './questionViews';
import type { QuestionProps } from './types';
import { isLocked } from './useAnswer';

/** The matrix puts the hint between its cells and its tray, and so locks those itself. */
const drawsFooter = ({ object }: Pick<QuestionProps, 'object'>) => kindOf(object) === 'matrix_sort_answer';

const Answer = memo((props: QuestionProps) => {
  const kind = kindOf(props.object);
  if (!kind) return null;
  const { Question } = questionViews[kind];
  const isOutOfReach = isLocked(props) && !drawsFooter(props);
  return (
    <View style={[styles.answer, kind === 'essay' && styles.grows, isOutOfReach && styles.locked]}>
      <Question key={props.object.id} {...props} />
    </View>
  );
});

/** What scrolls in a question's card: its header, the means to answer it, and its footer. */
export const QuestionAnswer = ({ renderHeader, renderFooter, ...props }: QuestionProps) => (
  <View style={[styles.grows, slideHorizontalPadding]}>
    {renderHeader?.()}
    <Answer {...props} renderFooter={drawsFooter(props) ? renderFooter : undefined} />
    {!drawsFooter(props) && renderFooter?.()}
  </View>
);

const styles = StyleSheet.create({
  // What is dragged passes over the footer.
  answer: { zIndex: 1 },
  grows: { flexGrow: 1 },
  locked: { pointerEvents: 'none' },
});
