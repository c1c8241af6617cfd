/*
 * Combines the forum, topic and gathered epics into one object.
 */
import { forumEpics } from './forum/effects';
import { gatheredEpics } from './gathered/effects';
import { topicEpics } from './topic/effects';

export const forumsEpics = { ...forumEpics, ...topicEpics, ...gatheredEpics };
