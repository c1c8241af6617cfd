/** What a lesson or topic shows, and what keeps it from being completed. */
import type { LearnTopic, LessonSettings } from '@/api/records';
import { inSentence, type Translate } from '@/i18n';
import { formatHhMmSs } from '@/lib/clockTimes';
import type { LessonViewModel, LearnTopicViewModel } from '../viewModels';
import type { Labels } from '../labels';
import { areCompleted } from '../tree/progress';

interface Progress {
  videoWatched: boolean;
  /** The step's own topics and quizzes are done. */
  stepsCompleted: boolean;
  /** The course lets the learner complete steps. */
  mayComplete: boolean;
}

/** A video "BEFORE" opens the step's topics and quizzes; one "AFTER" waits for them. */
export function displayRules(
  { settings: { video }, videoUrl }: { settings: LessonSettings; videoUrl?: string },
  { videoWatched, stepsCompleted, mayComplete }: Progress,
) {
  if (!video) return { showVideo: false, showComplete: false, completeDisabled: true, contentListUnlocked: false };
  const { shown } = video;
  return {
    showVideo: Boolean(videoUrl) && (shown === 'BEFORE' || (shown === 'AFTER' && stepsCompleted)),
    showComplete: shown !== 'AFTER' || Boolean(video.shown_after_lesson_video_show_complete_button) || videoWatched,
    completeDisabled: (Boolean(shown) && !videoWatched) || !mayComplete,
    contentListUnlocked: shown !== 'BEFORE' || videoWatched,
  };
}

export interface Refusal {
  title: string;
  message: string;
  /** What is still to do is listed at the end of the content. */
  pointsToList?: boolean;
}

export function lessonRefusal(
  lesson: LessonViewModel,
  topics: readonly LearnTopic[],
  spentSeconds: number,
  t: Translate,
  labels: Labels,
): Refusal | undefined {
  if (!lesson.quizCompleted) {
    const title = t('lesson:completeQuizTitle', labels);
    return { title, message: t('lesson:completeQuizMessage', labels), pointsToList: true };
  }
  if (!areCompleted(topics)) {
    const title = t('lesson:completeAllTopicsTitle', labels);
    return { title, message: t('lesson:completeAllTopicsMessage', labels), pointsToList: true };
  }
  if (lesson.requireTimer && spentSeconds <= lesson.timerRequiredTime) {
    const values = { duration: formatHhMmSs(lesson.timerRequiredTime), label: inSentence(labels.lesson) };
    return { title: t('lesson:notEnoughTimeTitle'), message: t('lesson:notEnoughTimeMessage', values) };
  }
  return undefined;
}

/** Unlike a lesson, a topic is content with exactly the required time. */
export function topicRefusal(
  { requiredTimer, duration = 0, quizzes }: LearnTopicViewModel,
  spentSeconds: number,
  t: Translate,
  labels: Labels,
): Refusal | undefined {
  const words = { topic: inSentence(labels.topic), quiz: inSentence(labels.quiz), quizzes: inSentence(labels.quizzes) };
  if (requiredTimer && spentSeconds < duration) {
    const message = t('lessonTopic:notEnoughTimeMessage', { ...words, duration: formatHhMmSs(duration) });
    return { title: t('lessonTopic:notEnoughTimeTitle'), message };
  }
  if (areCompleted(quizzes)) return undefined;
  return { title: t('lessonTopic:completeErrorTitle', words), message: t('lessonTopic:completeErrorMessage', words) };
}
