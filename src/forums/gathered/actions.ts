/*
 * Builds the actions for three paged lists: topics of a member, replies of a member and topics
 * with a tag. One generic factory makes four creators per list, and the three exports rename them
 * by destructuring. Each action carries its parent's id beside the filter, so a list can be told
 * apart from the same filter under another parent. Items pass through a normalizer before a
 * success action is made.
 */
import { makeAction } from '@/store/action';
import { familyOf, type Family } from '@/store/actionTypes';
import type { Id } from '@/store/lists';
import type { Reply, Topic } from '@/store/records';
import { normalize, repliesSchema, topicsSchema } from '@/store/schemas';

/** The four actions of a list that is gathered by a member's id or a tag, which each carries under `parent`. */
const listFamily = <Item>(family: Family, parent: 'userId' | 'tagId', toResponse: (items: Item[]) => object) => {
  const { request, loading, success, failure } = familyOf(family);
  return {
    // The computed key turns the plain id into the parent's own field: with 'tagId' and id 7 the
    // payload has tagId: 7 and no userId.
    requested: (
      filter: string,
      subfilters: object | undefined,
      refresh: boolean | undefined,
      searchTerm: string | undefined,
      id: Id,
    ) => makeAction(request, { filter, subfilters, refresh, searchTerm, [parent]: id }),
    loading: (filter: string, refresh: boolean | undefined, id: Id) =>
      makeAction(loading, { filter, refresh, [parent]: id }),
    // The search term comes last because it is optional, while the payload groups it freely. An
    // empty array is still normalized and sent.
    success: (
      items: Item[],
      filter: string,
      page: number,
      isLastPage: boolean,
      refresh: boolean | undefined,
      count: number,
      id: Id,
      searchTerm?: string,
    ) =>
      makeAction(success, {
        response: toResponse(items),
        filter,
        page,
        isLastPage,
        refresh,
        count,
        [parent]: id,
        searchTerm,
      }),
    fail: (error: string, filter: string, id: Id) => makeAction(failure, { error, filter, [parent]: id }),
  };
};

/**
 * Shared by both topic lists, so they get the same normalized shape.
 */
const asTopics = (topics: Topic[]) => normalize(topics, topicsSchema);

export const {
  requested: profileTopicsRequested,
  loading: profileTopicsLoading,
  success: profileTopicsSuccess,
  fail: profileTopicsFail,
} = listFamily('PROFILE_TOPICS', 'userId', asTopics);

export const {
  requested: profileRepliesRequested,
  loading: profileRepliesLoading,
  success: profileRepliesSuccess,
  fail: profileRepliesFail,
} = listFamily('PROFILE_REPLIES', 'userId', (replies: Reply[]) => normalize(replies, repliesSchema));

export const {
  requested: tagTopicsRequested,
  loading: tagTopicsLoading,
  success: tagTopicsSuccess,
  fail: tagTopicsFail,
} = listFamily('TAG_TOPICS', 'tagId', asTopics);
