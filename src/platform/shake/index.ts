import { phoneModule } from '../phoneModule';

/** Calls at each shake of the phone. Returns what ends it. */
export function onShake(listener: () => void): () => void {
  const subscription = phoneModule?.addListener('onShake', listener);
  return () => subscription?.remove();
}
