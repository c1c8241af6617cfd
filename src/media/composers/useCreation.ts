import type { Navigation } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOwnRequest } from '../outcomes';

/** For a screen that posts or moves media: goes back on success, and shows a failure. */
export function useCreation(navigation: Navigation) {
  const creation = useAppSelector(({ globalPhotos }) => globalPhotos.createNewPhoto);
  return useOwnRequest(creation, () => navigation.goBack());
}
