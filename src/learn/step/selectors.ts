/*
 * Reads lessons and topics from the store, passing them through the course's tree when there is
 * one, so that screens and effects see the same records. Without a tree the stored record is
 * returned as it is.
 */
import { List } from 'immutable';
import type { CourseTree, LearnTopic } from '@/api/records';
import type { Id } from '@/lib/id';
import { rememberRecord } from '@/lib/remember';
import type { RootState } from '@/store/state';
import { getCourseTree } from '../course/selectors';
import { readBy } from '../tree/progress';

/**
 * One shared empty list, so a lesson without topics gives the same reference each time and causes
 * no new render.
 */
const noTopics = List<LearnTopic>();

/**
 * Remembered by tree and then by list: `map` would otherwise make a new list on each read, and
 * selectors would report a change every time.
 */
const topicsBy = rememberRecord((tree: CourseTree) =>
  rememberRecord((topics: List<LearnTopic>) => topics.map(readBy(tree).topic)),
);

export function getLesson(state: RootState, lessonId: Id) {
  const lesson = state.singleLesson.cache.get(Number(lessonId));
  const tree = getCourseTree(state, lesson?.course);
  return lesson && tree ? readBy(tree).lesson(lesson) : lesson;
}

export function getLessonTopics(state: RootState, lessonId: Id) {
  const topics = state.singleLesson.topicsCache.get(Number(lessonId), noTopics);
  // The first topic's course stands for the whole list; an empty list has none.
  const tree = getCourseTree(state, topics.first()?.course);
  return tree ? topicsBy(tree)(topics) : topics;
}

/** Only one topic is held on its own; the others are in the lists of their lessons. */
export function getTopic(state: RootState, topicId: Id, lessonId: Id) {
  const { topic } = state.singleLearnTopic;
  const id = Number(topicId);
  // When another topic is held, the lesson's list is searched, and a topic missing there gives
  // undefined.
  if (topic?.id !== id) return getLessonTopics(state, lessonId).find((listed) => listed.id === id);
  const tree = getCourseTree(state, topic.course);
  return tree ? readBy(tree).topic(topic) : topic;
}

export const mayMarkIncomplete = ({ settings }: RootState) =>
  Boolean(settings.settings?.learndash?.is_course_mark_incomplete_enabled);
