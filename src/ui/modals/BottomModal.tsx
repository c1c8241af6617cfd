import { useEffect, type ReactNode } from 'react';
import { dismissKeyboard } from '@/platform/keyboard';
import { Portal } from './portal';
import { SheetWindow, type SheetWindowProps } from './SheetWindow';
import { usePhase } from './usePhase';

interface Props {
  visible: boolean;
  /** The back button, a pull down and a touch beside the content ask for it; the owner hides the modal. */
  onRequestClose: () => unknown;
  /** It is gone. */
  onClose?: () => unknown;
  /** Another screen covers its own, or no longer does. */
  onAside?: (isAside: boolean) => unknown;
  /** Changes where a modal that still waits behind another screen is opened anew. */
  opening?: unknown;
  disableSwipe?: boolean;
  modalProps?: Partial<SheetWindowProps>;
  children: ReactNode;
}

/** Slides its content in over the whole, dimmed screen, at whose bottom it stands as high as it is. */
export const BottomModal = ({ visible, opening, onClose, onAside, disableSwipe, modalProps, ...props }: Props) => {
  const { onRequestClose, children } = props;
  const { isThere, isOpen, isAside, open, close } = usePhase({ onClosed: onClose, onAside, onLeft: onRequestClose });
  useEffect(() => {
    if (!visible) return close();
    // An iPhone's would cover it: the modal hears only of a keyboard that moves.
    dismissKeyboard();
    open();
  }, [visible, opening, open, close]);
  if (!isThere) return null;
  return (
    <Portal isAside={isAside}>
      <SheetWindow
        isOpen={isOpen}
        isAside={isAside}
        onRequestClose={onRequestClose}
        isEnabled={!disableSwipe}
        {...modalProps}
      >
        {children}
      </SheetWindow>
    </Portal>
  );
};
