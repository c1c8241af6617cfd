import { EMPTY, merge, of, type Observable } from 'rxjs';
import { delay, filter, ignoreElements, take, takeUntil, tap } from 'rxjs/operators';
import { titleTrim } from '@/lib/text';
import { findRestriction } from '@/navigation/root/inputs';
import { courseActions } from '@/learn/course/actions';
import { alert } from '@/platform/alert';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { settingsRequested, shouldLockApp } from '@/store/config';
import { ofType, untilLogout } from '@/store/effects';
import type { IoOptions, RootState } from '@/store/state';

interface Bought {
  product: { name: string };
  productLocation?: { isAppLock?: boolean };
  itemId?: string;
  itemType?: 'course';
}

const isOpen = (state: RootState) => !shouldLockApp(state) && !findRestriction(state.settings.settings);

/** Thanks the buyer, and asks the site again for what the purchase has changed. */
export function openWhatWasBought(
  { product, productLocation, itemType, itemId }: Bought,
  action$: Observable<Action>,
  getState: () => RootState,
  { navigationService, t }: IoOptions,
): Observable<Action> {
  // From here and not from a screen, since the new menu may close every screen.
  alert(
    t('inAppPurchases:successOrderPopupTitle'),
    t('inAppPurchases:successOrderPopupMessage', { productTitle: titleTrim(product.name) }),
  );
  const leaveLock = action$.pipe(
    ofType(ActionTypes.SETTINGS_LOADING_SUCCESS),
    // The navigator is first rebuilt from the new settings.
    delay(0),
    filter(() => isOpen(getState())),
    take(1),
    // Where one page alone was locked, the buyer has gone on elsewhere by the time of later settings.
    takeUntil(
      action$.pipe(
        ofType(ActionTypes.SETTINGS_LOADING_ERROR),
        filter(() => isOpen(getState())),
      ),
    ),
    tap(() => navigationService.switchNavigator('Main')),
    ignoreElements(),
  );
  return merge(
    productLocation?.isAppLock ? untilLogout(leaveLock, action$) : EMPTY,
    of(settingsRequested()),
    itemType === 'course' && itemId ? of(courseActions.requestSingleCourse({ id: Number(itemId) })) : EMPTY,
  );
}
