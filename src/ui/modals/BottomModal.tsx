import { useEffect, type ReactNode } from 'react';
import { Portal } from './portal';
import { SheetWindow, type SheetWindowProps } from './SheetWindow';
import { usePhase } from './usePhase';

interface Props {
  visible: boolean;
  /** The back button, a pull down and a touch beside the content ask for it; the owner hides the modal. */
  onRequestClose: () => unknown;
  /** It is gone. */
  onClose?: () => unknown;
  disableSwipe?: boolean;
  modalProps?: Partial<SheetWindowProps>;
  children: ReactNode;
}

/** Slides its content in over the whole, dimmed screen, at whose bottom it stands as high as it is. */
export const BottomModal = ({ visible, onRequestClose, onClose, disableSwipe, modalProps, children }: Props) => {
  const { isThere, isOpen, open, close } = usePhase({ onClosed: onClose });
  useEffect(() => (visible ? open() : close()), [visible, open, close]);
  if (!isThere) return null;
  return (
    <Portal>
      <SheetWindow isOpen={isOpen} onRequestClose={onRequestClose} isEnabled={!disableSwipe} {...modalProps}>
        {children}
      </SheetWindow>
    </Portal>
  );
};
