import { onNetworkChange } from './index';

/** Calls when the phone loses its network or changes to another one. Returns what ends it. */
export function onOtherNetwork(listener: () => void): () => void {
  let last: string | undefined;
  return onNetworkChange(({ type }) => {
    // iPhones repeat what they said, and Android doesn't know at first.
    if (last && type !== last) listener();
    if (type !== 'unknown') last = type;
  });
}
