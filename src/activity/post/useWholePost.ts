import { useCallback, useEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import { ActionTypes } from '@/store/actionTypes';
import { follow } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import { activityActions } from '../actions';
import { getActivityById } from '../cache/selectors';
import { useActivityViewModel } from '../useActivityViewModel';
import type { ActivityViewModel } from '../viewModel';

/**
 * The post to edit, once all of it is there. A record that came with a photo lacks the text as it was written, and
 * saving it like that would delete the text.
 */
export function useWholePost(given?: ActivityViewModel) {
  const id = given?.id;
  const dispatch = useDispatch();
  const record = useAppSelector((state) => (id === undefined ? undefined : getActivityById(state)(id)));
  const isShort = record !== undefined && record.content?.raw === undefined && record.content?.rendered !== '';
  const loaded = useActivityViewModel(isShort ? undefined : record);
  // What happens to the post later must not change what is written.
  const [edited, setEdited] = useState(isShort ? undefined : given);
  if (given && !edited && loaded) setEdited(loaded);

  const [isAnswered, setAnswered] = useState(false);
  const load = useCallback(() => {
    if (id === undefined) return;
    const answer = follow(
      () => dispatch(activityActions.activityFetchRequest({ id })),
      ActionTypes.ACTIVITY_FETCH_SUCCESS,
    );
    void answer?.then(() => setAnswered(true));
  }, [dispatch, id]);
  const isMissing = given !== undefined && !edited;
  useEffect(() => {
    if (isMissing) load();
  }, [isMissing, load]);
  const retry = () => {
    setAnswered(false);
    load();
  };
  return { edited, isMissing, hasFailed: isMissing && isAnswered, retry };
}
