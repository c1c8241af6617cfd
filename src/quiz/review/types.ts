import type { AnswerResultRecord } from '@/api/records';
import type { Navigation } from '@/navigation';
import type { Look } from '@/ui/theme/look';
import type { QuestionViewModel } from '../questions/viewModel';

/** What the review of each question type is drawn from. */
export interface ReviewProps extends Required<Look> {
  object: QuestionViewModel;
  answer: AnswerResultRecord;
  navigation: Navigation;
  slideHorizontalPadding: { paddingHorizontal: number };
  showQuestionNumbers: boolean;
  /** Nothing is marked right or wrong. */
  disabledAnswerMark: boolean;
}
