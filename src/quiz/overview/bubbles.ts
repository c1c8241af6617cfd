import type { ReviewBoxEntry } from '@/api/records';
import type { ThemeColors } from '@/ui/theme';
import type { QuestionAnswerState } from '../answers/types';

/** What a question's bubble tells of its answer in this visit, and of what was saved before. */
export const overviewStateOf = (state: QuestionAnswerState | undefined, saved: ReviewBoxEntry | null | undefined) => ({
  answered: state?.answerResult !== undefined && state.apiAnswer[0] !== undefined,
  skiped: state?.questionSkiped ?? false,
  isCorrect: state?.answerResult?.isCorrect === true,
  isCorrectFromApi: Boolean(saved?.correct),
  isInCorrectFromApi: Boolean(saved?.incorrect),
});

interface Bubble extends ReturnType<typeof overviewStateOf> {
  isCurrent: boolean;
  /** For review, and not checked since. */
  isMarked: boolean;
}

/** Undefined for a neutral bubble. */
export function stateLabelOf(bubble: Bubble) {
  if (bubble.isCurrent) return 'currentLabel';
  if (bubble.isMarked) return undefined;
  if (bubble.answered) return bubble.isCorrect ? 'correctLabel' : 'incorrectLabel';
  if (bubble.skiped) return 'reviewLabel';
  if (bubble.isCorrectFromApi) return 'correctLabel';
  return bubble.isInCorrectFromApi ? 'incorrectLabel' : undefined;
}

type StateLabel = ReturnType<typeof stateLabelOf>;

export const getBackgroundColor = (label: StateLabel, colors: ThemeColors) => colors[label ?? 'secondaryButtonBg'];

export const getTextColorColor = (label: StateLabel, colors: ThemeColors) =>
  label ? colors.primaryButtonColor : colors.secondaryButtonColor;

/** How far to scroll so that the current bubble is in the middle. */
export const calculateStartOffset = (width: number, itemSize: number, _count: number, activeIndex: number) =>
  Math.max(0, itemSize * activeIndex - (width - itemSize) / 2);
