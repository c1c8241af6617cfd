import type { Map } from 'immutable';
import type { Activity } from '@/api/records';
import type { Id } from '@/lib/id';

/** A post or comment in the cache: what the site sent, and what the app notes about it. */
export interface ActivityRecord extends Activity {
  commentsLoading?: boolean;
  commentsFailed?: boolean;
  /** The last page of comments was not empty. */
  isThereAnyMoreComments?: boolean;
  /** The whole thread is known, since the site sends it back with a new comment. */
  hideLoadMore?: boolean;
  /** What a like or an edit has changed ahead of the site's answer, as it was before. */
  told?: Partial<ActivityRecord>;
  /** How many likes are on their way. */
  pendingLikes?: number;
}

export type ActivityRecords = Map<string, ActivityRecord>;

/** An entry of `comments` is a record or its id. */
export const idOfComment = (entry: Activity | Id): Id => (typeof entry === 'object' ? entry.id : entry);

/** Once a like or an edit is answered: its fields as the site had told them before, without a note of that. */
export function withTold(record: ActivityRecord, fields: readonly (keyof ActivityRecord)[]): ActivityRecord {
  const told = Object.entries(record.told ?? {});
  const isOwn = ([field]: [string, unknown]) => fields.includes(field as keyof ActivityRecord);
  const others = told.filter((one) => !isOwn(one));
  return {
    ...record,
    ...Object.fromEntries(told.filter(isOwn)),
    told: others.length ? Object.fromEntries(others) : undefined,
  };
}
