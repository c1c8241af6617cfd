import type { NetworkState } from './index';

const read = (): NetworkState =>
  navigator.onLine ? { isConnected: true, type: 'wifi' } : { isConnected: false, type: 'none' };

export const getNetworkState = async (): Promise<NetworkState> => read();

export function onNetworkChange(listener: (state: NetworkState) => void): () => void {
  const tell = () => listener(read());
  const isOver = new AbortController();
  window.addEventListener('online', tell, isOver);
  window.addEventListener('offline', tell, isOver);
  queueMicrotask(() => isOver.signal.aborted || tell());
  return () => isOver.abort();
}
