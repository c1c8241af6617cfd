import type { QuizResult } from '@/api/records';
import type { Look } from '@/ui/theme/look';
import type { quizToViewModel } from '../viewModel';

/** What the parts of the results and of the details are drawn from. */
export interface ResultPartProps extends Required<Look> {
  result: QuizResult;
  quizVM: ReturnType<typeof quizToViewModel>;
}
