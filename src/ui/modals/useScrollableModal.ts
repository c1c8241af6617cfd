import { useCallback, useRef } from 'react';
import type { SheetControls } from './ScrollableModal';

/** The reference of a screen's own sheet, and what opens and closes it. */
export const useScrollableModal = () => {
  const modalRef = useRef<SheetControls>(null);
  const openModal = useCallback(() => modalRef.current?.open(), []);
  const closeModal = useCallback(() => modalRef.current?.close(), []);
  return { modalRef, openModal, closeModal };
};
