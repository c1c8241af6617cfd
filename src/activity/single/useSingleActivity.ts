import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import type { NativeScrollEvent } from 'react-native';
import { useDispatch } from 'react-redux';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { isScrollViewCloseToBottom } from '@/ui/device/scrolling';
import { useLinkedAgain } from '@/ui/react/useLinkedAgain';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { activityActions } from '../actions';
import type { ActivityRecord } from '../cache/record';
import { getActivityByIdWithComments } from '../cache/selectors';
import { useActivityViewModel } from '../useActivityViewModel';

/** A feed passes its row's view model instead, whose record is in the cache. */
const isRecord = (given?: object): given is ActivityRecord => Boolean(given && 'activity_data' in given);

/** A post with its comments, asked for anew at each visit. The opener's record shows until the cache has one. */
export function useSingleActivity(id: number, given: object | undefined, onDeleted: () => void) {
  const dispatch = useDispatch();
  const cached = useAppSelector((state) => getActivityByIdWithComments(state)(id));
  const record = useMemo<ActivityRecord>(
    () => ({ ...(!cached?.activity_data && isRecord(given) && given), id, ...cached }),
    [id, given, cached],
  );
  const item = useActivityViewModel(record);
  const load = () => void dispatch(activityActions.activityFetchRequest({ id }));
  const open = useEffectEvent(load);
  useEffect(() => open(), [id]);
  useLinkedAgain(load);

  // After a refusal the post is still in the cache, and the screen stays.
  const isDeleting = useAppSelector(({ activities }) => activities.deleteState.loading.has(id));
  useWhenSet(!isDeleting, () => !cached && requestAnimationFrame(onDeleted));
  // Its author was blocked, and all that they wrote is gone.
  const isBlocking = useAppSelector(({ blockUser }) => blockUser.blocking.loading);
  useWhenSet(!isBlocking, () => !cached && requestAnimationFrame(onDeleted));

  // A page that has failed is asked for again by a drag or by coming back to the end, not by every scroll event.
  const askedAfter = useRef<Id>(undefined);
  function loadAtEnd(scrolled: NativeScrollEvent, isDragEnd = false) {
    if (item.commentsLoading) return;
    const last = item.children.at(-1);
    const isAtEnd = isScrollViewCloseToBottom(scrolled);
    const isNew = isDragEnd || askedAfter.current !== last?.id;
    askedAfter.current = isAtEnd ? last?.id : undefined;
    if (isAtEnd && isNew && record.isThereAnyMoreComments) {
      dispatch(activityActions.activityCommentRequest({ id }, last?.date, last?.id));
    }
  }

  return { item, loadAtEnd };
}
