import { ignoreElements, tap } from 'rxjs/operators';
import { ActionTypes } from '@/store/actionTypes';
import { ofType, type Epic } from '@/store/effects';
import { TrackPlayer } from './TrackPlayer';

/** The player outlives the screens, and without its bar nobody could stop it. */
export const emptyPlayerOnLogout: Epic = (action$) =>
  action$.pipe(
    ofType(ActionTypes.LOGOUT),
    tap(() => void TrackPlayer.reset().catch(() => undefined)),
    ignoreElements(),
  );
