import { useEffect, useEffectEvent, useLayoutEffect, useRef, type ComponentRef, type RefObject } from 'react';
import type { View } from 'react-native';
import { holdWindow } from '@/platform/modalWindow';
import { leadReader } from '@/platform/screenReader';

type Layer = RefObject<ComponentRef<typeof View> | null>;

/**
 * The reference of what lies over the screen; while it is open, the back button and Escape close it. A screen reader is
 * led to its content, which may be a part of it, and back again.
 */
export const useHeldWindow = (isOpen: boolean, onRequestClose: () => unknown, content?: Layer) => {
  const layer: Layer = useRef(null);
  const close = useEffectEvent(() => void onRequestClose());
  const lead = useEffectEvent(() => leadReader((content ?? layer).current));
  // Before the phone hides what lies below, where the reader is.
  useLayoutEffect(() => (isOpen ? lead() : undefined), [isOpen]);
  useEffect(() => (isOpen ? holdWindow(layer.current, () => close()) : undefined), [isOpen]);
  return layer;
};
