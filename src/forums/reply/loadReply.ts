import type { ForumReply } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import type { Thunk } from '@/store/effects';
import { defaultReplyGetParam } from '../queries';

/** Asks the site for a reply as it is now, by the page of its topic that holds it. Resolves to nothing if that fails. */
export const loadReply =
  (topicId: Id, known: ForumReply): Thunk<Promise<ForumReply | undefined>> =>
  async (_dispatch, getState, io) => {
    const query = { ...defaultReplyGetParam, _embed: true, per_page: 15, parent: topicId, order: 'asc' };
    try {
      const api = io.getApi(getState().config);
      const { data } = await api.fetchRepliesFull({ ...query, reply_jump: known.id }).promise;
      // A site may leave replies out of its list that can still be edited.
      return data.find(({ id }) => isSameId(id, known.id)) ?? known;
    } catch {
      return undefined;
    }
  };
