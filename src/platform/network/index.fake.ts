/*
 * Holds one network state in memory, Wi-Fi at first, and passes it to the registered listeners
 * whenever playNetwork replaces it.
 */
import type { NetworkState } from './index';

const wifi: NetworkState = { isConnected: true, type: 'wifi' };

let state = wifi;
const listeners = new Set<(state: NetworkState) => void>();

export const getNetworkState = async (): Promise<NetworkState> => state;

export function onNetworkChange(listener: (state: NetworkState) => void): () => void {
  listeners.add(listener);
  // Waits a microtask, so the caller already holds the function that ends it; ending it before
  // then prevents this call.
  queueMicrotask(() => listeners.has(listener) && listener(state));
  return () => void listeners.delete(listener);
}

export function playNetwork(next: NetworkState = wifi) {
  state = next;
  listeners.forEach((listener) => listener(next));
}
