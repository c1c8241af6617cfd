import type { DeletedMedia } from '@/api/records';
import { object } from '@/api/replies';
import { t } from '@/i18n';
import type { Id } from '@/lib/id';
import type { Action } from '@/store/action';

/**
 * The site answers a deletion id by id, and may refuse some. Gives the success for those that are gone, and the
 * failure if any is left.
 */
export const outcomeOfDeletion = (
  photoIds: Id[],
  reply: DeletedMedia | null | undefined,
  success: (goneIds: Id[]) => Action | Action[],
  refusal: (message: string) => Action,
) => {
  const { deleted } = object('DeletedMedia').read(reply);
  const isRefused = (id: Id) => {
    const answer = typeof deleted === 'object' ? deleted?.[id] : deleted;
    return typeof answer === 'object' ? Boolean(answer?.errors) : answer === false;
  };
  const goneIds = photoIds.filter((id) => !isRefused(id));
  if (goneIds.length === photoIds.length) return [success(goneIds)].flat();
  return [goneIds.length ? success(goneIds) : [], refusal(t('photos:deleteRefused'))].flat();
};
