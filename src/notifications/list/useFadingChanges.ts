import type { List } from 'immutable';
import { useCallback, useEffect, useRef } from 'react';
import { LayoutAnimation } from 'react-native';
import { useStore } from 'react-redux';
import type { NotificationRecord } from '@/api/records';
import { isIos } from '@/platform/os';
import type { RootState } from '@/store/state';
import type { ListRef } from '@/ui/lists/useListScroll';
import { getNotifications } from './selectors';

const REMOVAL_TIME = 300;
const CHANGE_TIME = 200;

const fingerprintOf = (rows: List<NotificationRecord>) =>
  rows.map(({ id, user, rest_actions }) => [id, user?.id, rest_actions?.status].join()).join(';');

const fade = (listRef: ListRef, duration: number) => {
  listRef.current?.prepareForLayoutAnimationRender();
  LayoutAnimation.configureNext(LayoutAnimation.create(duration, 'linear', 'opacity'));
};

/** On iOS rows that come, go or are answered fade in. Gives what lets a row that the member removes fade out. */
export const useFadingChanges = (filter: string, listRef: ListRef, isFocused: boolean) => {
  const store = useStore<RootState>();
  const isRemoving = useRef(false);

  useEffect(() => {
    // An animation takes hold of whatever is laid out next, also of a screen that covers this one.
    if (!isIos || !isFocused) return undefined;
    isRemoving.current = false;
    let shown = getNotifications(store.getState())(filter);
    // The store tells before the list is drawn anew, which is when the animation must be set.
    return store.subscribe(() => {
      const rows = getNotifications(store.getState())(filter);
      if (rows === shown) return;
      if (!isRemoving.current && fingerprintOf(rows) !== fingerprintOf(shown)) fade(listRef, CHANGE_TIME);
      isRemoving.current = false;
      shown = rows;
    });
  }, [store, filter, listRef, isFocused]);

  return useCallback(() => {
    isRemoving.current = true;
    fade(listRef, REMOVAL_TIME);
  }, [listRef]);
};
