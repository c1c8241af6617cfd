import { getAppState, onAppStateChange } from '@/platform/appState';
import type { AppStore } from '../lifecycle/createStore';
import type { createSliceStore } from './sliceStore';

const GATHER_WRITES = 300;

interface Writer {
  store: AppStore;
  whitelist: readonly string[];
  slices: ReturnType<typeof createSliceStore>;
  /** The slices whose stored copy is up to date. */
  isStored: (slice: string) => boolean;
  /** Ends what is being written, too. */
  stopWriting: () => void;
}

/**
 * Writes the slices that changed, a moment after a change. In the background at once: Android's timers stand still there,
 * and the phone may end the app.
 */
export const createPersistor = ({ store, whitelist, slices, isStored, stopWriting }: Writer) => {
  const stateOf = () => store.getState() as unknown as Record<string, unknown>;
  const written = new Map(Object.entries(stateOf()).filter(([slice]) => isStored(slice)));
  let timer: ReturnType<typeof setTimeout> | undefined;
  let writing = Promise.resolve();

  const writeChanges = async () => {
    const state = stateOf();
    for (const slice of whitelist) {
      const live = state[slice];
      if (live === undefined || live === written.get(slice)) continue;
      written.set(slice, live);
      // A failed write is retried at the next change of any slice.
      await slices.write(slice, live).catch(() => written.delete(slice));
    }
  };

  const flush = () => {
    clearTimeout(timer);
    timer = undefined;
    writing = writing.then(writeChanges);
    return writing;
  };

  const stopListening = [
    store.subscribe(() => {
      if (getAppState() === 'background') void flush();
      else timer ??= setTimeout(() => void flush(), GATHER_WRITES);
    }),
    onAppStateChange((appState) => {
      if (appState !== 'active' && timer) void flush();
    }),
  ];

  return {
    flush,
    /** From here on nothing of this store is written. */
    pause: () => {
      clearTimeout(timer);
      stopListening.forEach((stop) => stop());
      stopWriting();
    },
  };
};

export type Persistor = ReturnType<typeof createPersistor>;
