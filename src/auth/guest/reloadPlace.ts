import type { Forum, ForumTopic } from '@/api/records';
import { singleForumActions } from '@/forums/forum/actions';
import { singleTopicActions } from '@/forums/topic/actions';
import { groupActions } from '@/groups/group/actions';
import type { Id } from '@/lib/id';
import { getAnyUserRequested } from '@/members/users/actions';
import type { Action } from '@/store/action';

export interface Place {
  name: string;
  params?: { group?: { id?: Id }; forum?: Forum; subForum?: { id: Id }; topic?: ForumTopic; user?: { id?: Id } };
}

/**
 * Asks again for the record that a guest had open. These screens load it only when it is missing, and the guest's copy
 * doesn't say what the member has joined and may do.
 */
export const reloadPlace = ({ name, params = {} }: Place): Action | undefined => {
  const { group, forum = params.subForum, topic, user } = params;
  if (name === 'GroupsSingleScreen' && group?.id) return groupActions.socialGroupRequested(group.id);
  if (name === 'ForumsSingleScreen' && forum) return singleForumActions.singleForumRequest(forum.id);
  if (name === 'TopicsSingleScreen' && topic)
    return singleTopicActions.singleTopicStarted({ topic: { ...topic, _embedded: undefined } });
  if (name === 'ProfileScreen' && user?.id) return getAnyUserRequested(user.id);
  return undefined;
};
