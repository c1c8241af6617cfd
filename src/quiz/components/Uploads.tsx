/*
 * Mounts an EssayUploader for each upload question of the attempt, whichever question is on show,
 * so that an upload doesn't depend on its question being in view. Each gets the stored answer of
 * its own question, and a failure becomes an alert with a retry unless that question is showing.
 */
import { useMemo } from 'react';
import { useTranslation } from '@/i18n';
import { alert } from '@/platform/alert';
import { kindOf } from '../answers/forms';
import type { Attempt } from '../attempt/useAttempt';
import { useStoredAnswer } from '../attempt/useStoredAnswer';
import { EssayUploader } from '../questions/upload/EssayUploader';
import { questionToViewModel, type QuestionViewModel } from '../questions/viewModel';

function Upload({ object, attempt }: { object: QuestionViewModel; attempt: Attempt }) {
  const { t } = useTranslation();
  const { quiz, courseId, questions, currentSwiperPosition, isFormOnEndQuizVisible } = attempt;
  // Positions count from 1, so position 3 reads questions[2]. A position without a question gives
  // undefined, which matches no id, and a failure then raises the alert.
  const isShowing = questions[currentSwiperPosition - 1]?.id === object.id && !isFormOnEndQuizVisible;
  return (
    <EssayUploader
      object={object}
      {...useStoredAnswer(quiz.id, object.index, courseId)}
      onFailure={(message, { name }, retry) => {
        // The card shows its own failure. Some modes have no way back to it.
        if (isShowing) return;
        alert(name || t('quiz:somethingWrong'), message, [
          { text: t('common:cancel'), style: 'cancel' },
          { text: t('common:retry'), onPress: retry },
        ]);
      }}
    />
  );
}

/** Keeps the uploads of an attempt going while the learner moves on. */
export function Uploads({ attempt }: { attempt: Attempt }) {
  const { questions } = attempt;
  const essays = useMemo(
    () => questions.map(questionToViewModel).filter((question) => kindOf(question) === 'upload'),
    [questions],
  );
  return essays.map((object) => <Upload key={object.id} {...{ object, attempt }} />);
}
