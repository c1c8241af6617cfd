/** The site learns from cookies that a video was watched and that the required time was spent. Each step names its own. */
import type { LearnTopic, Lesson } from '@/api/records';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';
import { getLesson, getTopic } from './selectors';

type Step = Lesson | LearnTopic | null | undefined;

/**
 * Gives a cookie ending in a semicolon, or an empty string but not undefined, so callers can join
 * it to others. With the key `k` and a watched video it is `k={"video_state":"complete"};`.
 */
const videoCookie = (step: Step, isWatched: boolean | undefined) => {
  const key = step?.settings?.video?.cookie_key;
  return key && isWatched ? `${key}={"video_state":"complete"};` : '';
};

export function getLessonAssociatedCookie(state: RootState, lessonId: Id) {
  const lesson = getLesson(state, lessonId);
  // The watched set is asked by number, so an id that came as a string is converted first. A
  // completed lesson counts as watched.
  return videoCookie(lesson, state.singleLesson.videoWatched.has(Number(lessonId)) || lesson?.completed);
}

/**
 * Only the topic held on its own is looked at; another id gets an empty string.
 */
export const getTopicAssociatedCookie = ({ singleLearnTopic: { topic, videoWatched } }: RootState, topicId: Id) =>
  topic?.id === Number(topicId) ? videoCookie(topic, videoWatched.has(topic.id) || topic.completed) : '';

export const getLessonDurationCookie = (state: RootState, lessonId: Id) =>
  getLesson(state, lessonId)?.duration?.cookie_key;

export const getTopicDurationCookie = (state: RootState, topicId: Id, lessonId: Id) =>
  getTopic(state, topicId, lessonId)?.duration?.cookie_key;

export function completionHeaders(step: Step, isWatched: boolean, durationKey: string | undefined) {
  const video = videoCookie(step, isWatched);
  // A space parts the two cookies: the keys `v` and `d` give `v={"video_state":"complete"}; d=0;`.
  // With neither, no headers are made.
  const Cookie = (video && `${video} `) + (durationKey ? `${durationKey}=0;` : '');
  return Cookie ? { Cookie } : undefined;
}
