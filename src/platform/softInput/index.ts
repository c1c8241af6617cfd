import { useEffect } from 'react';
import { makeListeners } from '@/lib/listeners';
import { isAndroid } from '../os';
import { phoneModule } from '../phoneModule';

let mode = 0x20;
const listeners = makeListeners();

/** What Android does to the app when the keyboard opens; iOS has no such modes. */
export const SoftInputMode = {
  /** The app gets smaller and ends above the keyboard. */
  ADJUST_RESIZE: 0x10,
  /** The app moves up so far that the field in use is seen. */
  ADJUST_PAN: 0x20,

  set(next: number): void {
    if (!isAndroid) return;
    mode = next;
    void phoneModule?.setSoftInputMode(next);
    listeners.tell();
  },
};

export const isResizing = () => mode === SoftInputMode.ADJUST_RESIZE;
export const onSoftInputChange = listeners.add;

/** One composer may open over another, which still needs the mode when the upper one closes. */
let resizingScreens = 0;

/** While this is mounted, Android's app ends above the keyboard, so that nothing of the screen is covered. */
export function useResizing({ staysSo = false } = {}) {
  useEffect(() => {
    resizingScreens += 1;
    SoftInputMode.set(SoftInputMode.ADJUST_RESIZE);
    return () => {
      resizingScreens -= 1;
      if (!resizingScreens && !staysSo) SoftInputMode.set(SoftInputMode.ADJUST_PAN);
    };
  }, [staysSo]);
}
