import { useEffect, useEffectEvent, useRef, type ComponentRef } from 'react';
import type { View } from 'react-native';
import { holdWindow } from '@/platform/modalWindow';

/** The reference of what lies over the screen; while it is open, the back button and Escape close it. */
export const useHeldWindow = (isOpen: boolean, onRequestClose: () => unknown) => {
  const layer = useRef<ComponentRef<typeof View>>(null);
  const close = useEffectEvent(() => void onRequestClose());
  useEffect(() => (isOpen ? holdWindow(layer.current, () => close()) : undefined), [isOpen]);
  return layer;
};
