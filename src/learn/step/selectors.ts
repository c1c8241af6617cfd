import { List } from 'immutable';
import type { LearnTopic } from '@/api/records';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';

const noTopics = List<LearnTopic>();

export const getLesson = ({ singleLesson }: RootState, lessonId: Id) => singleLesson.cache.get(Number(lessonId));

export const getLessonTopics = ({ singleLesson }: RootState, lessonId: Id) =>
  singleLesson.topicsCache.get(Number(lessonId), noTopics);

/** Only one topic is held on its own; the others are in the lists of their lessons. */
export function getTopic(state: RootState, topicId: Id, lessonId: Id) {
  const { topic } = state.singleLearnTopic;
  const id = Number(topicId);
  return topic?.id === id ? topic : getLessonTopics(state, lessonId).find((listed) => listed.id === id);
}

export const mayMarkIncomplete = ({ settings }: RootState) =>
  Boolean(settings.settings?.learndash?.is_course_mark_incomplete_enabled);
