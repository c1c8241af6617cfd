import type { ComponentType } from 'react';
import type { QuestionKind } from '../answers/forms';
import { AssessmentQuestion } from './AssessmentQuestion';
import { ChoiceQuestion } from './ChoiceQuestion';
import { ClozeAnswerQuestion } from './cloze/ClozeAnswerQuestion';
import { EssayQuestion, FreeAnswerQuestion } from './FreeAnswerQuestion';
import { MatrixSortQuestion } from './matrix/MatrixSortQuestion';
import { SortAnswerQuestion } from './SortAnswerQuestion';
import type { QuestionProps } from './types';
import { EssayUploadQuestion } from './upload/EssayUploadQuestion';

interface QuestionViews {
  Question: ComponentType<QuestionProps>;
}

/** What draws each kind of question. The rest of a kind is in `answers/forms.ts`, which the store loads without these. */
export const questionViews: Record<QuestionKind, QuestionViews> = {
  single: { Question: ChoiceQuestion },
  multiple: { Question: ChoiceQuestion },
  free_answer: { Question: FreeAnswerQuestion },
  essay: { Question: EssayQuestion },
  upload: { Question: EssayUploadQuestion },
  cloze_answer: { Question: ClozeAnswerQuestion },
  sort_answer: { Question: SortAnswerQuestion },
  matrix_sort_answer: { Question: MatrixSortQuestion },
  assessment_answer: { Question: AssessmentQuestion },
};
