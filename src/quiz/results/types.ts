import type { QuizResult } from '@/api/records';
import type { quizToViewModel } from '@/store/viewModels';
import type { Look } from '@/ui/theme/look';

/** What the parts of the results and of the details are drawn from. */
export interface ResultPartProps extends Required<Look> {
  result: QuizResult;
  quizVM: ReturnType<typeof quizToViewModel>;
}
