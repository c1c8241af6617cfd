/*
 * Joins the product pairs of one course with the person's standing (member record, test mode, app
 * version) into a list of what can be sold and a flag whether to offer a sale at all. The release
 * filter runs first, and the availability filter narrows its result.
 */
import { useMemo } from 'react';
import type { Id } from '@/lib/id';
import { os } from '@/platform/os';
import { getIapSettings, iapTestModeEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { filterReleaseProducts, isAvailable } from '../products';
import { getOfferOfCourse, selectProductsPairsOfCourse } from './products';

/** What this person may buy to open a course. */
export function useCourseProducts(course: { id: Id }) {
  const pairs = useAppSelector(selectProductsPairsOfCourse(course));
  const isLoading = useAppSelector((state) => getOfferOfCourse(state, course)?.loading ?? false);
  const user = useAppSelector((state) => state.user.userObject);
  const testMode = useAppSelector(iapTestModeEnabled);
  const appVersion = useAppSelector(({ config }) => config.app_version);
  const iapReviewVersion = useAppSelector((state) => getIapSettings(state).review_version);
  const released = useMemo(
    () => filterReleaseProducts(pairs ?? [], user, testMode, appVersion, iapReviewVersion),
    [pairs, user, testMode, appVersion, iapReviewVersion],
  );
  // `released` is kept apart because the flag below looks at all of it: a pair that the store
  // doesn't list is gone from `products`, yet its `has_access` still makes `possibleToBuy` false.
  const products = useMemo(() => released.filter((pair) => isAvailable(pair, testMode)), [released, testMode]);
  return {
    products,
    testMode,
    /** The first answer is still on its way. */
    isAwaited: isLoading && !pairs,
    possibleToBuy:
      products.length > 0 && released.every(([, product]) => product[os]?.status !== false && !product.has_access),
  };
}
