import { integer } from '@/store/viewModels/shared';
import type { LikeAction } from '../actions';
import type { ActivityRecord } from './record';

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
  const { favorite_count, favorited, reacted_counts, reacted_id, beforeLike } = record;
  const step = action === 'favorite' || action === 'reaction' ? 1 : -1;
  const liked = {
    ...record,
    // The site doesn't have an earlier one that is still on its way.
    beforeLike: beforeLike ?? { favorite_count, favorited, reacted_counts, reacted_id },
    favorite_count: String(integer(favorite_count) + step),
  };
  if (action === 'favorite' || action === 'unfavorite') return { ...liked, favorited: !favorited };

  const counts = Array.isArray(reacted_counts) ? reacted_counts : [];
  const withoutEarlier = reacted_id === reaction ? counts : counted(counts, reacted_id, -1);
  return { ...liked, reacted_counts: counted(withoutEarlier, reaction, step), reacted_id: step > 0 ? reaction : null };
}

export const withoutLike = ({ beforeLike, ...record }: ActivityRecord): ActivityRecord => ({
  ...record,
  ...beforeLike,
});

export const withConfirmedLike = (
  record: ActivityRecord,
  { favorite_count, reacted_names, reacted_counts, reacted_id }: ActivityRecord,
): ActivityRecord => ({ ...record, beforeLike: undefined, favorite_count, reacted_names, reacted_counts, reacted_id });
