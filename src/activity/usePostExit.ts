import { useEffect } from 'react';
import { useDispatch } from 'react-redux';
import { activityActions } from './actions';

/** A screen with a composer stops its uploads and forgets its link preview when it closes. */
export function usePostExit() {
  const dispatch = useDispatch();
  useEffect(() => () => void dispatch(activityActions.activityPostExit()), [dispatch]);
}
