import { of } from 'rxjs';
import { map } from 'rxjs/operators';
import type { SiteApiClient } from '@/api';
import type { Id } from '@/lib/id';
import { asObservable } from '@/store/effects';
import type { RootState } from '@/store/state';

/**
 * For `alongWith` of a list whose records name members by id, such as requests and invitations: loads those members,
 * and gives them to the page's success as `members`, where the cache finds them.
 */
export const withMembers =
  <Item>(idsToLoad: (items: Item[], state: RootState) => Id[]) =>
  (items: Item[], state: RootState, api: SiteApiClient) => {
    const include = idsToLoad(items, state);
    const members$ = include.length ? asObservable(api.fetchMembers({ include })) : of([]);
    return members$.pipe(map((members) => ({ members })));
  };
