import { isGone, type CancelableRequest, type SiteApiClient } from '@/api';
import type { DeletedMedia } from '@/api/records';
import { object } from '@/api/replies';
import { t } from '@/i18n';
import type { Id } from '@/lib/id';
import type { Action } from '@/store/action';

/** Some sites give one answer for all. */
const answerFor = (id: Id, deleted: DeletedMedia['deleted']) => (typeof deleted === 'object' ? deleted?.[id] : deleted);

/** The site refuses all where one was deleted on another phone, so then each is asked for by itself. */
export const deleteMedia = (api: SiteApiClient, ids: Id[]): CancelableRequest<DeletedMedia | null | undefined> =>
  api.deletePhoto(ids).catch(async (error) => {
    if (!isGone(error)) throw error;
    if (ids.length === 1) return { deleted: { [ids[0]!]: true } };
    const answers = await Promise.all(ids.map((id) => deleteMedia(api, [id])));
    return {
      deleted: Object.fromEntries(ids.map((id, at) => [id, answerFor(id, answers[at]?.deleted) ?? null])),
      previous: answers.flatMap((answer) => answer?.previous ?? []),
    };
  });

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
    const answer = answerFor(id, deleted);
    return typeof answer === 'object' ? Boolean(answer?.errors) : answer === false;
  };
  const goneIds = photoIds.filter((id) => !isRefused(id));
  if (goneIds.length === photoIds.length) return [success(goneIds)].flat();
  return [goneIds.length ? success(goneIds) : [], refusal(t('photos:deleteRefused'))].flat();
};
