import { Set } from 'immutable';
import type { LearnTopic } from '@/api/records';
import type { PersistorTransform } from '@/store/lists';
import { slice } from '@/store/slice';

interface LearnTopicState {
  topic?: LearnTopic | null;
  /** The topics whose video has played to its end. */
  videoWatched: Set<number | string>;
}

export const singleLearnTopic = slice<LearnTopicState>({ videoWatched: Set() }, {});

export const persistorTransform: PersistorTransform<LearnTopicState> = {
  beforeWrite: ({ videoWatched }) => ({ videoWatched }),
  // The storage gives the set back as a plain list.
  afterRead: ({ videoWatched }) => ({ videoWatched: Set(videoWatched) }),
};
