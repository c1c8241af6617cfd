import type { ReactNode } from 'react';
import type Animated from 'react-native-reanimated';
import type { AnimatedRef, SharedValue } from 'react-native-reanimated';
import type { FocusSource } from '@/content/html/renderers/source';
import type { QuestionAnswerState } from '../answers/types';
import type { QuestionViewModel } from './viewModel';

/** What the card gives the component of every question type. */
export interface QuestionProps {
  object: QuestionViewModel;
  questionState: QuestionAnswerState | undefined;
  updateQuestionState: (state: QuestionAnswerState) => unknown;
  showQuestionNumbers?: boolean;
  isLockedQuestion?: boolean;
  navigation?: FocusSource;
  /** Drawn above the answer and below or in it, and usable also when the answer is locked. */
  renderHeader?: () => ReactNode;
  renderFooter?: () => ReactNode;
  onDragStart?: () => unknown;
  /** Told the finger's distance from the top of the window. */
  onDragging?: (pageY: number) => unknown;
  onDragEnd?: () => unknown;
  /** How far the card has scrolled. A shared value, so that scrolling redraws nothing. */
  scrollOffset?: SharedValue<number>;
  /** The card's scroll view. */
  scrollRef?: AnimatedRef<Animated.ScrollView>;
  autoScrollBufferDistanceBasedOnFreeOptions?: (height: number, count: number, total: number) => unknown;
}
