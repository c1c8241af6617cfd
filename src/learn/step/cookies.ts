/** The site learns from cookies which videos were watched. Each step names its own. */
import type { LearnTopic, Lesson } from '@/api/records';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';

const watchedCookie = (step: Lesson | LearnTopic | null | undefined, isWatched: boolean) => {
  const key = step?.settings?.video?.cookie_key;
  return key && (isWatched || step?.completed) ? `${key}={"video_state":"complete"};` : '';
};

export const getLessonAssociatedCookie = ({ singleLesson: { cache, videoWatched } }: RootState, lessonId: Id) =>
  watchedCookie(cache.get(lessonId), videoWatched.has(lessonId));

export const getTopicAssociatedCookie = ({ singleLearnTopic: { topic, videoWatched } }: RootState, topicId: Id) =>
  topic?.id === topicId ? watchedCookie(topic, videoWatched.has(topicId)) : '';
