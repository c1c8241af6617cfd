import type { Observable } from 'rxjs';
import { filter, map, startWith, take } from 'rxjs/operators';
import type { Action } from '@/store/action';
import type { StoreAccess } from '@/store/effects';
import type { RootState } from '@/store/state';

/**
 * Whether the site takes the app for the member who is logged in. What belongs to the phone, as its registration for push
 * messages and what its store was paid for, is theirs also while they see the app as somebody else. The site would book it
 * to that member.
 */
export const isOneself = ({ user }: Pick<RootState, 'user'>) => !user.isViewingAsUserId;

/** Emits at once, or when the administrator has switched back. */
export const onceOneself = (action$: Observable<Action>, { getState }: Pick<StoreAccess, 'getState'>) =>
  action$.pipe(
    startWith(undefined),
    filter(() => isOneself(getState())),
    take(1),
    map(() => true),
  );
