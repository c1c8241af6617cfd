import type { Navigation } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useErrorAlert, useOutcome, useOwnRequest } from '../outcomes';

/** For a screen that posts or moves media: goes back on success, and shows a failure. */
export function useCreation(navigation: Navigation) {
  const { loading, success, error } = useAppSelector(({ globalPhotos }) => globalPhotos.createNewPhoto);
  const request = useOwnRequest(loading);
  useOutcome(success, () => request.isSent && navigation.goBack());
  useErrorAlert(error);
  return request;
}
