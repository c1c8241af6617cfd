import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import { getApi } from '@/api';
import type { Group } from '@/api/records';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';

/** A group as the site has it now, kept as long as the screen. Without an id nothing is requested. */
export const useFetchedGroup = (id: Id | undefined) => {
  const store = useStore<RootState>();
  const [record, setRecord] = useState<Group>();
  const [hasFailed, setHasFailed] = useState(false);
  useEffect(() => {
    if (!id || hasFailed) return undefined;
    const { auth, config } = store.getState();
    const request = getApi(config).fetchGroup(auth.token, { _embed: true }, id);
    let isDropped = false;
    request.promise.then(setRecord, () => isDropped || setHasFailed(true));
    return () => {
      isDropped = true;
      request.cancel();
    };
  }, [id, hasFailed, store]);
  return { record, hasFailed, retry: () => setHasFailed(false) };
};
