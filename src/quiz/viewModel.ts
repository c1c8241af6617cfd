/*
 * Flattens a quiz record into the fields that the screens read, with a default for most settings.
 * A short record without settings therefore works too. The record isn't changed, and the two
 * content fields are worked out only when they are read.
 */
import type { QuizRecord, QuizResumeData } from '@/api/records';
import { authorOf, isAboveZero } from '@/learn/viewModels';
import { fullContent } from '@/lib/text';
import { blocksOf } from '@/store/records/contentBlocks';
import { titleOf } from '@/store/viewModels/shared';

/**
 * One shared object, so that quizzes without saved progress give the same reference at every call.
 * A new {} each time would look like a change to code that compares references.
 */
const noProgress: QuizResumeData = {};

export function quizToViewModel(quiz: QuizRecord, onClick?: (quiz: QuizRecord) => unknown) {
  const { settings } = quiz;
  // Undefined if the record has no resume activity, as when QuizSingleScreen clears it to take a
  // quiz again. The saved answers are then noProgress, the random flag is false and the order is
  // [].
  const saved = quiz.quiz_resume_activity?.data;
  // The defaults use ??, so a 0 or false from the site stays: a toplist limit of 0 remains 0, and
  // only a missing one becomes 1. autoStart and titleHidden fall back to null, which keeps a
  // missing setting apart from false.
  return {
    id: quiz.id,
    title: titleOf(quiz.title),
    timeLimit: isAboveZero(settings?._timeLimit) ? settings._timeLimit : undefined,
    // Runs again at each read. Spreading the view model reads it too, and leaves a plain value in
    // the copy.
    get content() {
      return fullContent(quiz.content?.rendered ?? '');
    },
    // The quiz's id is part of the key, so quiz 12 asks for its blocks under quiz-single-12.
    get contentNative() {
      return blocksOf(`quiz-single-${quiz.id}`, quiz.content_native);
    },
    author: authorOf(quiz),
    link: quiz.link,
    completed: quiz.completed,
    hasAccess: quiz.has_course_access,
    hasContentAccess: quiz.has_content_access,
    canTakeAgain: quiz.can_take_again,
    disabledAnswerMark: settings?._disabledAnswerMark ?? false,
    hideAnswerMessageBox: settings?._hideAnswerMessageBox ?? false,
    numberedAnswer: settings?._numberedAnswer ?? false,
    showReviewQuestion: settings?._showReviewQuestion ?? false,
    hideQuestionPositionOverview: settings?._hideQuestionPositionOverview ?? false,
    hideQuestionNumbering: settings?._hideQuestionNumbering ?? false,
    showCategory: settings?._showCategory ?? false,
    showPoints: settings?._showPoints ?? false,
    forcingQuestionSolve: settings?._forcingQuestionSolve ?? false,
    titleHidden: settings?._titleHidden ?? null,
    formActivated: settings?._formActivated ?? false,
    formShowPosition: settings?._formShowPosition ?? 0,
    form: quiz.form ?? (false as const),
    quizSummaryHide: settings?._quizSummaryHide ?? false,
    autoStart: settings?._autostart ?? null,
    quizSaving: settings?._quiz_saving?.quiz_resume ?? false,
    questionRandom: settings?._questionRandom ?? false,
    quizSavingTimeout: settings?._quiz_saving?.quiz_resume_cookie_send_timer ?? 0,
    quizSavedAnswers: saved ?? noProgress,
    quizSavedQuestionRandom: saved?.items?.randomQuestions ?? false,
    quizSavedQuestionOrder: saved?.items?.randomOrder ?? [],
    showCategoryScore: settings?._showCategoryScore ?? false,
    hideResultQuizTime: settings?._hideResultQuizTime ?? false,
    hideResultPoints: settings?._hideResultPoints ?? false,
    hideResultCorrectQuestion: settings?._hideResultCorrectQuestion ?? false,
    showAverageResult: settings?._showAverageResult ?? false,
    toplistActivated: settings?._toplistActivated ?? false,
    toplistData: {
      toplistDataShowLimit: settings?._toplistData?.toplistDataShowLimit ?? 1,
      toplistDataShowIn: settings?._toplistData?.toplistDataShowIn ?? false,
    },
    btnRestartQuizHidden: settings?._btnRestartQuizHidden ?? false,
    btnViewQuestionHidden: settings?._btnViewQuestionHidden ?? false,
    resultGradeEnabled: settings?._resultGradeEnabled ?? false,
    resultText: settings?._resultText ?? [],
    // Hands over the original record, not this view model, and does nothing without a callback.
    onClick: () => onClick?.(quiz),
  };
}

export type QuizViewModel = ReturnType<typeof quizToViewModel>;
