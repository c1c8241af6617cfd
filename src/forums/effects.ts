/*
 * Merges the epics of five feature folders into one object, in which a later spread replaces an
 * earlier entry of the same key.
 */
import { forumEpics } from './forum/effects';
import { moderationEpics } from './moderation/effects';
import { profileEpics } from './profile/effects';
import { tagEpics } from './tag/effects';
import { topicEpics } from './topic/effects';

export const effects = {
  ...forumEpics,
  ...topicEpics,
  ...profileEpics,
  ...tagEpics,
  ...moderationEpics,
};
