/*
 * Loads one section of a group's settings straight from the site into the component's own state,
 * not into the store. Nothing is requested until the caller runs load, and drop holds the way to
 * abandon the latest request.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { getApi } from '@/api';
import type { GroupSetting } from '@/api/records';
import type { Id } from '@/lib/id';
import { getErrorMessage } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { AppAlert } from '@/ui/overlays/AppAlert';

/** The fields of one section of a group's settings. They live as long as the screen that shows them. */
export const useSettingsSection = (groupId: Id, nav: string, given?: GroupSetting[]) => {
  const store = useStore<RootState>();
  const [fields, setFields] = useState(given);
  const [refreshing, setRefreshing] = useState(false);
  const drop = useRef<() => void>(undefined);
  useEffect(() => () => drop.current?.(), []);

  const load = useCallback(() => {
    // Without this, a slow earlier answer could overwrite a later one.
    drop.current?.();
    const request = getApi(store.getState().config).groupsSettings(groupId, nav);
    let isDropped = false;
    // The flag backs up the cancel: an answer or error that still arrives sets no state and shows
    // no alert.
    drop.current = () => {
      isDropped = true;
      request.cancel();
    };
    setRefreshing(true);
    void request.promise
      .then(
        (loaded) => isDropped || setFields(loaded),
        (error: unknown) => isDropped || AppAlert.alert(getErrorMessage(error)),
      )
      .then(() => isDropped || setRefreshing(false));
  }, [store, groupId, nav]);

  return { fields, setFields, refreshing, load };
};
