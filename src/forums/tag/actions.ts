/*
 * Creates the actions for listing a tag's topics, keyed by tagId, from one list family, and adds
 * their fields to the shared action type.
 */
import { listFamily } from '@/store/families';
import { normalized, topicsSchema } from '@/store/records/schemas';

export const tagTopicsList = listFamily('TAG_TOPICS', normalized(topicsSchema), { parent: 'tagId' });
export const {
  requested: tagTopicsRequested,
  loading: tagTopicsLoading,
  success: tagTopicsSuccess,
  fail: tagTopicsFail,
} = tagTopicsList;

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof tagTopicsList> {}
}
