/*
 * Caches lessons and the topics of each lesson, and tracks their loading and completion. A request
 * puts in the lesson it was given, which a successful load replaces with the whole record and its
 * topics. The slice also listens to the topic actions, so that a topic loaded or completed
 * elsewhere is updated in the lists that hold it.
 */
import { List, Map, Set } from 'immutable';
import type { LearnTopic, Lesson } from '@/api/records';
import type { Id } from '@/lib/id';
import { createFieldsTransform } from '@/store/lists';
import { on, slice } from '@/store/slice';

/** Ids are numbers here. */
interface LessonState {
  cache: Map<Id, Lesson>;
  /** Each lesson's topics, in their order. */
  topicsCache: Map<Id, List<LearnTopic>>;
  /** The lessons whose video has played to its end. */
  videoWatched: Set<Id>;
  loading: Set<Id>;
  /** The lessons whose whole record is in the cache. */
  loaded: Set<Id>;
  errorCode: string | null;
  completing: number | null;
  completeErrorCode: string | null;
}

const initialState: LessonState = {
  cache: Map(),
  topicsCache: Map(),
  videoWatched: Set(),
  loading: Set(),
  loaded: Set(),
  errorCode: null,
  completing: null,
  completeErrorCode: null,
};

/**
 * A record that comes without `_embedded` would otherwise wipe out what the old one had there.
 */
const updateLearnTopic = (old: LearnTopic, topic: LearnTopic) =>
  topic._embedded ? topic : { ...topic, _embedded: old._embedded };

/** Lists without either topic stay the same, so that their screens don't redraw. */
function withTopics(topics: List<LearnTopic>, topic: LearnTopic, nextTopic?: LearnTopic) {
  if (!topics.some(({ id }) => id === topic.id || id === nextTopic?.id)) return topics;
  // With topics 1, 2 and 3, where 2 was completed and 3 comes as `nextTopic`, 1 stays the same
  // object, 2 goes through `updateLearnTopic` and 3 is replaced outright.
  return topics.map((old) =>
    old.id === topic.id ? updateLearnTopic(old, topic) : old.id === nextTopic?.id ? nextTopic : old,
  );
}

export const singleLesson = slice(initialState, {
  VIDEO_WATCHED: (state, { id }) => ({ ...state, videoWatched: state.videoWatched.add(id) }),

  // The lesson given here may be less than the whole record, so it must not overwrite one that is
  // in `loaded`.
  SINGLE_LESSON_LOAD_REQUEST: (state, { lesson }) => ({
    ...state,
    cache: state.loaded.has(lesson.id) ? state.cache : state.cache.set(lesson.id, lesson),
    errorCode: null,
  }),
  SINGLE_LESSON_LOAD_LOADING: (state, { id }) => ({ ...state, loading: state.loading.add(id) }),
  SINGLE_LESSON_LOAD_SUCCESS: (state, { lesson, topics }) => ({
    ...state,
    cache: state.cache.set(lesson.id, lesson),
    topicsCache: state.topicsCache.set(lesson.id, List(topics)),
    loading: state.loading.delete(lesson.id),
    loaded: state.loaded.add(lesson.id),
  }),
  SINGLE_LESSON_LOAD_FAILURE: (state, { id, errorCode }) => ({
    ...state,
    loading: state.loading.delete(id),
    errorCode,
  }),

  ...on(['SINGLE_TOPIC_LOAD_SUCCESS', 'SINGLE_TOPIC_COMPLETE_SUCCESS'], (state: LessonState, { topic, nextTopic }) => ({
    ...state,
    topicsCache: state.topicsCache.map((topics) => withTopics(topics, topic, nextTopic)),
  })),

  LESSON_COMPLETE_REQUEST: (state) => ({ ...state, completeErrorCode: null }),
  LESSON_COMPLETE_REQUEST_LOADING: (state, { id }) => ({ ...state, completing: id }),
  LESSON_COMPLETE_REQUEST_SUCCESS: (state, { lesson }) => ({
    ...state,
    completing: null,
    cache: state.cache.set(lesson.id, lesson),
  }),
  LESSON_COMPLETE_REQUEST_FAILURE: (state, { errorCode }) => ({
    ...state,
    completing: null,
    completeErrorCode: errorCode,
  }),
});

/**
 * `loaded` is not among the stored fields, so after a restart a cached lesson is there to show,
 * but the next request may overwrite it.
 */
export const persistorTransform = createFieldsTransform(initialState, 'cache', 'topicsCache', 'videoWatched');
