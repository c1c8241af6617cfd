import { useCallback } from 'react';
import { useStore } from 'react-redux';
import type { Id } from '@/lib/id';
import type { Action } from '@/store/action';
import type { RootState } from '@/store/state';
import { activityActions } from '../actions';
import { groupFields, type SubmitPost } from '../draft';

/** The post editor's `submit` for a new post. It goes into the group that the editor names, else into `ownGroupId`. */
export function useSubmitPost(ownGroupId?: Id) {
  const store = useStore<RootState, Action>();
  return useCallback<SubmitPost>(
    (content, medias, videos, files, mediaType, gif, extraFields, groupId, privacy, date) => {
      const group = groupFields(groupId || ownGroupId);
      const draft = { content, medias, videos, files, mediaType, gif, ...extraFields, ...group, privacy, date };
      store.dispatch(activityActions.newActivityRequest(draft));
    },
    [store, ownGroupId],
  );
}
