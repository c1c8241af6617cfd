/*
 * Builds the store for one launch in an effect and opens SQLite next to it, without either waiting
 * for the other. The store reaches onStoreCreated as soon as it is built, but the caller of the
 * hook gets it only once SQLite is ready too. A failure on either side goes to onFailure, and the
 * cleanup closes what was opened.
 */
import { useEffect, useRef, useState } from 'react';
import { getExternalCodeSetup } from '@/hooks';
import { getDownloadManager } from '@/learn/offline/downloads/DownloadManager';
import { loadAheadOnceDownloaded } from '@/learn/offline/loadAhead';
import { initSqlite } from '@/learn/offline/start';
import { reportError } from '@/platform/crash';
import { getUserAgent } from '@/platform/device';
import { purchaseClient } from '@/platform/purchases';
import { endConnection } from '@/purchases/connection';
import type { BuildConfig } from '@/store/config';
import { storeClosed } from '@/store/lifecycle/closing';
import type { AppStore } from '@/store/lifecycle/createStore';
import type { Persistor } from '@/store/persistence';
import type { IoOptions } from '@/store/state';
import { isInitialisationError } from '../startup/appInitialisation';
import { initStore, type Launch } from './initStore';
import { disconnectSiteSignals } from './siteSignals';

interface Options {
  launch: Launch;
  buildConfig: BuildConfig;
  io: IoOptions;
  onStoreCreated: (store: AppStore) => void;
  onFailure: (failure: unknown) => void;
}

/** Makes the store of this launch and opens the local database beside it; both end with the component. */
export const useStore = (options: Options) => {
  const [store, setStore] = useState<AppStore>();
  const [sqliteInit, setSqliteInit] = useState(false);
  const persistor = useRef<Persistor>(undefined);
  // One launch lives as long as the component: what it began with stays.
  const [{ launch, buildConfig, io, onStoreCreated, onFailure }] = useState(options);

  useEffect(() => {
    // Set by the cleanup, since initStore can still be running when the component goes.
    let isGone = false;
    let opened: AppStore | undefined;
    const fail = (error: unknown) => {
      if (!isGone) onFailure(error);
    };
    const start = async () => {
      const built = await initStore({ ...launch, buildConfig, io, userAgent: await getUserAgent() });
      persistor.current = built.persistor;
      // The cleanup ran before this persistor existed, so it is paused here and the store is never
      // handed out.
      if (isGone) return built.persistor?.pause();
      opened = built.store;
      onStoreCreated(built.store);
      setStore(built.store);
    };
    start().catch((error: unknown) => {
      // The report gets the inner error, while onFailure gets the wrapper as it came.
      reportError(isInitialisationError(error) ? error.error : error, { error_type: 'app_initialisation' });
      fail(error);
    });
    initSqlite().then(() => setSqliteInit(true), fail);
    const stopLoadingAhead = loadAheadOnceDownloaded();

    return () => {
      isGone = true;
      stopLoadingAhead();
      persistor.current?.pause();
      // Undefined when the component went before the store was built; then there is nothing to
      // close.
      opened?.dispatch(storeClosed());
      disconnectSiteSignals();
      endConnection(purchaseClient);
      if (getExternalCodeSetup().sqliteApi.enabled) getDownloadManager().destroy();
    };
  }, [launch, buildConfig, io, onStoreCreated, onFailure]);

  return { store: sqliteInit ? store : undefined, pauseKeeping: () => persistor.current?.pause() };
};
