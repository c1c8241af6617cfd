import { integer } from '@/store/viewModels/shared';
import type { LikeAction } from '../actions';
import { withTold, type ActivityRecord } from './record';

type Counts = NonNullable<ActivityRecord['reacted_counts']>;

const counted = (counts: Counts, id: number | null | undefined, step: number): Counts => {
  if (!id) return counts;
  const all = counts.some((one) => one.id === id) ? counts : [...counts, { id, count: 0 }];
  return all
    .map((one) => (one.id === id ? { id, count: integer(one.count) + step } : one))
    .filter(({ count }) => count > 0);
};

/** A like or reaction as it shows before the site has answered. */
export function withLike(record: ActivityRecord, action: LikeAction, reaction?: number): ActivityRecord {
  const { favorite_count, favorited, reacted_counts, reacted_id, told, pendingLikes = 0 } = record;
  const step = action === 'favorite' || action === 'reaction' ? 1 : -1;
  const liked = {
    ...record,
    // The site doesn't have an earlier one that is still on its way.
    told: { favorite_count, favorited, reacted_counts, reacted_id, pendingLikes: 0, ...told },
    pendingLikes: pendingLikes + 1,
    favorite_count: String(integer(favorite_count) + step),
  };
  if (action === 'favorite' || action === 'unfavorite') return { ...liked, favorited: !favorited };

  const counts = Array.isArray(reacted_counts) ? reacted_counts : [];
  const withoutEarlier = reacted_id === reaction ? counts : counted(counts, reacted_id, -1);
  return { ...liked, reacted_counts: counted(withoutEarlier, reaction, step), reacted_id: step > 0 ? reaction : null };
}

/** One like fewer is on its way. Until the last one is answered, the record shows what the member has chosen. */
function answered(record: ActivityRecord, onSite: Partial<ActivityRecord> = {}): ActivityRecord {
  const left = (record.pendingLikes ?? 1) - 1;
  if (left > 0) return { ...record, pendingLikes: left, told: { ...record.told, ...onSite } };
  return { ...withTold(record, likeFields), pendingLikes: undefined, ...onSite };
}

export const withoutLike = (record: ActivityRecord) => answered(record);

export const withConfirmedLike = (
  record: ActivityRecord,
  { favorited = record.favorited, favorite_count, reacted_names, reacted_counts, reacted_id }: ActivityRecord,
) => answered(record, { favorited, favorite_count, reacted_names, reacted_counts, reacted_id });

/** What a like changes. */
export const likeFields = [
  'favorited',
  'favorite_count',
  'reacted_names',
  'reacted_counts',
  'reacted_id',
  'pendingLikes',
] as const;
