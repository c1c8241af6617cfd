/*
 * Derives the network state from the browser's online flag and a kept cellular choice, both read
 * afresh each time. The shortcut flips the choice and sends an online event of its own, so
 * listeners hear of it just as of a real change.
 */
import { keep, recall } from '../standIns/kept';
import { onAlt } from '../standIns/shortcut';
import type { NetworkState } from './index';

const isCellular = () => recall('cellular', false);

// A browser can't tell Wi-Fi from mobile data, so a key changes between them.
onAlt('M', () => {
  keep('cellular', !isCellular());
  window.dispatchEvent(new Event('online'));
});

const read = (): NetworkState =>
  navigator.onLine
    ? { isConnected: true, type: isCellular() ? 'cellular' : 'wifi' }
    : { isConnected: false, type: 'none' };

export const getNetworkState = async (): Promise<NetworkState> => read();

export function onNetworkChange(listener: (state: NetworkState) => void): () => void {
  const tell = () => listener(read());
  // Passed whole as the listener options, which take its signal: one abort removes both listeners
  // and silences a first call still waiting.
  const isOver = new AbortController();
  window.addEventListener('online', tell, isOver);
  window.addEventListener('offline', tell, isOver);
  queueMicrotask(() => isOver.signal.aborted || tell());
  return () => isOver.abort();
}
