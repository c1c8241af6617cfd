import { awaited } from '@/store/effects';
import { forumEpics } from './forum/effects';
import { gatheredEpics } from './gathered/effects';
import { topicEpics } from './topic/effects';

export const effects = {
  ...forumEpics,
  ...topicEpics,
  ...gatheredEpics,
  ...awaited('loadDropdownTopics doMergeEpic doSplitEpic doMoveEpic'),
};
