/*
 * Keeps the topic that was loaded or completed last, along with which topics are loading, loaded
 * or watched. A load puts an id into `loading` and takes it out again on success or failure, and a
 * completion does the same with the single id in `completing`. The reducers return a copy of the
 * state, so untouched fields keep their identity. Of all this, `persistorTransform` stores
 * `videoWatched` alone.
 */
import { Set } from 'immutable';
import type { LearnTopic } from '@/api/records';
import type { Id } from '@/lib/id';
import type { PersistorTransform } from '@/store/lists';
import { slice } from '@/store/slice';

/** Ids are numbers here. */
interface LearnTopicState {
  /** The one that was loaded or completed last. */
  topic: LearnTopic | null;
  /** The topics whose video has played to its end. */
  videoWatched: Set<Id>;
  loading: Set<Id>;
  loaded: Set<Id>;
  errorCode: string | null;
  completingErrorMessage: string | null;
  completing: number | null;
}

const initialState: LearnTopicState = {
  topic: null,
  videoWatched: Set(),
  loading: Set(),
  loaded: Set(),
  errorCode: null,
  completingErrorMessage: null,
  completing: null,
};

export const singleLearnTopic = slice(initialState, {
  TOPIC_VIDEO_WATCHED: (state, { id }) => ({ ...state, videoWatched: state.videoWatched.add(id) }),

  SINGLE_TOPIC_LOAD_LOADING: (state, { id }) => ({ ...state, loading: state.loading.add(id) }),
  SINGLE_TOPIC_LOAD_SUCCESS: (state, { topic }) => ({
    ...state,
    topic,
    loading: state.loading.delete(topic.id),
    loaded: state.loaded.add(topic.id),
  }),
  // `topic` and `loaded` stay as they were, so a failed reload doesn't take away what is held.
  SINGLE_TOPIC_LOAD_FAILURE: (state, { id, errorCode }) => ({ ...state, loading: state.loading.delete(id), errorCode }),

  SINGLE_TOPIC_COMPLETE_REQUEST: (state) => ({ ...state, completingErrorMessage: null }),
  SINGLE_TOPIC_COMPLETE_LOADING: (state, { id }) => ({ ...state, completing: id }),
  SINGLE_TOPIC_COMPLETE_SUCCESS: (state, { topic }) => ({ ...state, topic, completing: null }),
  SINGLE_TOPIC_COMPLETE_FAILURE: (state, { errorCode, message }) => ({
    ...state,
    completing: null,
    errorCode,
    completingErrorMessage: message,
  }),
});

/**
 * Progress starts from `initialState` after a restart, because no request is left that could clear
 * a stored `loading` or `completing`.
 */
export const persistorTransform: PersistorTransform<LearnTopicState, Pick<LearnTopicState, 'videoWatched'>> = {
  beforeWrite: ({ videoWatched }) => ({ videoWatched }),
  // The storage gives the set back as a plain list.
  afterRead: ({ videoWatched }) => ({ ...initialState, videoWatched: Set(videoWatched) }),
};
