import { createMMKV } from 'react-native-mmkv';
import { initialWindowMetrics, type EdgeInsets } from 'react-native-safe-area-context';

function readInsets(): EdgeInsets | undefined {
  const notes = createMMKV({ id: 'window' });
  const { insets, frame } = initialWindowMetrics ?? {};
  if (frame && frame.height > frame.width) notes.set('insets', JSON.stringify(insets));
  const last = notes.getString('insets');
  return last === undefined ? insets : JSON.parse(last);
}

/**
 * What the phone's bars and cut-outs take of the window. An app that a push has started unseen has no window yet, and
 * one that was started sideways will be used upright: both count on the last upright window.
 */
export const windowInsets = readInsets();
