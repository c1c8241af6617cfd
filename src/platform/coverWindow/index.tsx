import { useEffect, type ReactNode } from 'react';
import { Modal, Platform } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';
import { phoneModule } from '../phoneModule';

type Props = {
  visible: boolean;
  fades: boolean;
  /** Android's back button. */
  onRequestClose?: () => void;
  children: ReactNode;
};

/**
 * Covers all that the app shows. On iOS it is no window of the system's: that could not open over a camera or a
 * document, and when it closes it would take along what was opened meanwhile.
 */
export const CoverWindow = ({ visible, fades, onRequestClose, children }: Props) => {
  // Android takes its picture for the list of recent apps before the cover is there.
  useEffect(() => {
    void phoneModule?.setRecentsScreenshotEnabled?.(false);
    return () => void phoneModule?.setRecentsScreenshotEnabled?.(true);
  }, []);

  return Platform.OS === 'ios' ? (
    visible && <FullWindowOverlay>{children}</FullWindowOverlay>
  ) : (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      visible={visible}
      animationType={fades ? 'fade' : 'none'}
      onRequestClose={onRequestClose}
    >
      {children}
    </Modal>
  );
};
