import type { Navigation } from '@/navigation';
import { ActionTypes } from '@/store/actionTypes';
import { useFormRequest } from '@/content/composer/useFormRequest';

/** For a screen that posts or moves media: goes back on success, and shows a failure. */
export const useCreation = (navigation: Navigation) =>
  useFormRequest([ActionTypes.PHOTO_NEW_SUCCESS], [ActionTypes.PHOTO_NEW_FAIL], () => navigation.goBack());
