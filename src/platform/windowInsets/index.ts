import { createMMKV } from 'react-native-mmkv';
import { initialWindowMetrics, type EdgeInsets } from 'react-native-safe-area-context';

function readInsets(): EdgeInsets | undefined {
  const notes = createMMKV({ id: 'window' });
  const now = initialWindowMetrics?.insets;
  if (now) notes.set('insets', JSON.stringify(now));
  const last = notes.getString('insets');
  return last === undefined ? undefined : JSON.parse(last);
}

/**
 * What the phone's bars and cut-outs take of the window. An app that a push has started unseen has no window yet: it
 * will be like the last one.
 */
export const windowInsets = readInsets();
