import { useCallback, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { validateEmail } from '@/lib/patterns';
import type { RootState } from '@/store/state';
import type { QuizViewModel } from '../viewModel';
import type { FormValues } from '../actions';
import { getProgress } from '../selectors';

const noMarks: Record<'invalidFields' | 'invalidEmails', string[]> = { invalidFields: [], invalidEmails: [] };

/**
 * The values of the quiz's own form. They are kept out of the state, so that typing redraws only the form. Once the first
 * question is there, the attempt keeps them.
 */
export function useQuizForm(quiz: QuizViewModel, hasBegun: () => boolean) {
  const store = useStore<RootState>();
  const kept = useDraft<FormValues>(`form of quiz ${quiz.id}`);
  const [entered] = useState(() => getProgress(store.getState(), quiz.id)?.form ?? kept.draft);
  const values = useRef<FormValues | null>(null);
  useFormDraft(kept, () => (hasBegun() ? undefined : (values.current ?? kept.draft)));
  const [marks, setMarks] = useState(noMarks);

  const onFormChange = useCallback((changed: FormValues) => {
    values.current = changed;
    setMarks(noMarks);
  }, []);

  /** An e-mail field that is left empty is invalid even where it is optional. */
  const checkForm = () => {
    const entered = values.current ?? {};
    const emailIds = (quiz.form || []).filter(({ type }) => type === 'email').map(({ id }) => String(id));
    const invalidFields = Object.keys(entered).filter((id) => entered[id] === undefined || entered[id] === null);
    const invalidEmails = emailIds.filter((id) => !validateEmail(entered[id]));
    setMarks({ invalidFields, invalidEmails });
    return !invalidFields.length && !invalidEmails.length;
  };

  return {
    isBefore: quiz.formActivated && Number(quiz.formShowPosition) === 0,
    isAfter: quiz.formActivated && Number(quiz.formShowPosition) === 1,
    formProps: { quiz, entered, onFormChange, ...marks },
    checkForm,
    getValues: () => values.current,
  };
}
