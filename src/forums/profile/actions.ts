/*
 * Defines the request, loading, success and failure actions for the lists of topics and replies on
 * a profile, each list kept per userId.
 */
import { listFamily } from '@/store/families';
import { normalized, repliesSchema, topicsSchema } from '@/store/records/schemas';

export const profileTopicsList = listFamily('PROFILE_TOPICS', normalized(topicsSchema), { parent: 'userId' });
export const {
  requested: profileTopicsRequested,
  loading: profileTopicsLoading,
  success: profileTopicsSuccess,
  fail: profileTopicsFail,
} = profileTopicsList;

export const profileRepliesList = listFamily('PROFILE_REPLIES', normalized(repliesSchema), { parent: 'userId' });
export const {
  requested: profileRepliesRequested,
  loading: profileRepliesLoading,
  success: profileRepliesSuccess,
  fail: profileRepliesFail,
} = profileRepliesList;

/**
 * Adds the fields of both families to the store's action type, so that reducers and epics can read
 * them with types.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof profileTopicsList | typeof profileRepliesList> {}
}
