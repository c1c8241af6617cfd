import { CommonActions } from '@react-navigation/native';
import { EMPTY, merge, of, type Observable } from 'rxjs';
import { delay, filter, ignoreElements, take, tap } from 'rxjs/operators';
import { titleTrim } from '@/lib/text';
import { unlistedRoute, type NavigationService } from '@/navigation';
import { findRestriction } from '@/navigation/root/inputs';
import { courseActions } from '@/learn/course/actions';
import { reloadCourses } from '@/learn/course/refreshCoursesCache';
import { getCoursesMap } from '@/learn/course/selectors';
import { alert } from '@/platform/alert';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { settingsRequested, shouldLockApp } from '@/store/config';
import { ofType, untilLogout } from '@/store/effects';
import type { IoOptions, RootState } from '@/store/state';
import { isMainNavigator } from '@/ui/tabBar';

interface Bought {
  product: { name: string };
  productLocation?: { screenType?: string };
  itemId?: string;
  itemType?: 'course';
}

const isOpen = (state: RootState) => !shouldLockApp(state) && !findRestriction(state.settings.settings);

/** Into the app, once the site says that it is open. */
const leaveLock = (action$: Observable<Action>, getState: () => RootState, service: NavigationService) =>
  action$.pipe(
    ofType(ActionTypes.SETTINGS_LOADING_SUCCESS),
    // The navigator is first rebuilt from the new settings.
    delay(0),
    filter(() => isOpen(getState())),
    take(1),
    // A link that has waited for the purchase may be open by now.
    filter(() => !service.getNavigator()?.canGoBack()),
    tap(() => service.switchNavigator('Main')),
    ignoreElements(),
  );

const shop = ['AppLockScreen', 'ProductSingleScreen'];

/** Back to the page that needed the product. */
const leaveShop = (service: NavigationService) => {
  for (let at = 0; at < shop.length && shop.includes(service.getCurrentRoute()?.name ?? ''); at++)
    service.dispatch(CommonActions.goBack());
};

/** Keeps the buyer on the page, also where a new menu or new settings make all screens anew. */
const stayOnPage = (action$: Observable<Action>, getState: () => RootState, service: NavigationService) => {
  const place = service.getCurrentRoute();
  const { menu } = getState().menuSettings;
  let navigator = service.getNavigator();
  const findBack = () => {
    if (!place || service.getNavigator() === navigator) return;
    // Another menu opens on the bought tab by itself. The name that this tab had may now be that of another one.
    if (isMainNavigator(place) && getState().menuSettings.menu !== menu) return;
    service.navigate({ name: unlistedRoute(place.name), params: place.params, waitForNavigator: true });
    navigator = service.getNavigator();
  };
  return action$.pipe(
    ofType(
      ActionTypes.MENU_SCREEN_LOADING_SUCCESS,
      ActionTypes.MENU_SCREEN_LOADING_FAILURE,
      ActionTypes.SETTINGS_LOADING_SUCCESS,
      ActionTypes.SETTINGS_LOADING_ERROR,
    ),
    take(2),
    // The navigator is first rebuilt from them.
    delay(0),
    tap(findBack),
    ignoreElements(),
  );
};

/** A product may open more courses than the one that it was bought for. Only the site knows which. */
const reloadLockedCourses = (asked: RootState, io: IoOptions, boughtId?: string): Observable<Action> => {
  const locked = getCoursesMap(asked).filter(
    ({ id, has_course_access }) => !has_course_access && String(id) !== boughtId,
  );
  return locked.isEmpty() ? EMPTY : reloadCourses(asked, io, { include: [...locked.keys()], per_page: 100 });
};

/** Thanks the buyer, and asks the site again for what the purchase has changed. */
export function openWhatWasBought(
  { product, productLocation, itemType, itemId }: Bought,
  action$: Observable<Action>,
  getState: () => RootState,
  io: IoOptions,
): Observable<Action> {
  const { navigationService, t } = io;
  // From here and not from a screen, since the new menu may close every screen.
  alert(
    t('inAppPurchases:successOrderPopupTitle'),
    t('inAppPurchases:successOrderPopupMessage', { productTitle: titleTrim(product.name) }),
  );
  const goOn = () => {
    if (!isOpen(getState())) return leaveLock(action$, getState, navigationService);
    const isForLockedPage = productLocation?.screenType === 'AccessWrapper';
    if (isForLockedPage) leaveShop(navigationService);
    // A course is bought on its own page.
    return isForLockedPage || itemType === 'course' ? stayOnPage(action$, getState, navigationService) : EMPTY;
  };
  return merge(
    untilLogout(goOn(), action$),
    of(settingsRequested()),
    itemType === 'course' && itemId ? of(courseActions.requestSingleCourse({ id: Number(itemId) })) : EMPTY,
    untilLogout(reloadLockedCourses(getState(), io, itemId), action$),
  );
}
