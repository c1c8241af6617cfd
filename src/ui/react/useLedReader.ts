import { useEffect, useRef, type ComponentRef } from 'react';
import type { View } from 'react-native';
import { leadReaderTo } from '@/platform/screenReader';

/** Leads a screen reader to a view that takes the place of what it was reading on the same screen. */
export function useLedReader() {
  const view = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => leadReaderTo(view.current), []);
  return view;
}
