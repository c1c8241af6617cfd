import type { Navigation } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useErrorAlert, useOutcome } from '../outcomes';

/** For a screen that posts or moves media: goes back on success, shows a failure, and says whether it is waiting. */
export function useCreation(navigation: Navigation) {
  const { loading, success, error } = useAppSelector(({ globalPhotos }) => globalPhotos.createNewPhoto);
  useOutcome(success, () => navigation.goBack());
  useErrorAlert(error);
  return loading;
}
