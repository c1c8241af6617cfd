import { useEffect, useEffectEvent, useLayoutEffect, useRef, type ComponentRef, type RefObject } from 'react';
import type { View } from 'react-native';
import { holdWindow } from '@/platform/modalWindow';
import { leadReader } from '@/platform/screenReader';

type Layer = RefObject<ComponentRef<typeof View> | null>;

/** Leads a screen reader to the content of what opens over the screen, and back to what opened it. */
export const useLedReader = (isOpen: boolean, content: Layer) => {
  const lead = useEffectEvent(() => leadReader(content.current));
  // Before the phone hides what lies below, where the reader is.
  useLayoutEffect(() => (isOpen ? lead() : undefined), [isOpen]);
};

/**
 * The reference of what lies over the screen; while it is open, the back button and Escape close it. Its content may be
 * a part of it.
 */
export const useHeldWindow = (isOpen: boolean, onRequestClose: () => unknown, content?: Layer) => {
  const layer: Layer = useRef(null);
  const close = useEffectEvent(() => void onRequestClose());
  useLedReader(isOpen, content ?? layer);
  useEffect(() => (isOpen ? holdWindow(layer.current, () => close()) : undefined), [isOpen]);
  return layer;
};
