import { useImperativeHandle, useState, type ReactNode, type Ref } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useTheme } from '../theme';
import { BottomModal } from './BottomModal';

export interface PopupDialogHandle {
  show: () => void;
  dismiss: () => void;
}

interface Props {
  ref?: Ref<PopupDialogHandle>;
  /** The back button and a pull down close it too, but no touch beside it. Without this only `dismiss` does. */
  isDismissible?: boolean;
  /** It has slid out of view. */
  onDismissed?: () => unknown;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Slides in from the bottom when its owner says so, as wide as the screen and as high as its content. */
export function PopupDialog({ ref, isDismissible = false, onDismissed, style, children }: Props) {
  const { colors } = useTheme();
  const [visible, setVisible] = useState(false);
  useImperativeHandle(ref, () => ({ show: () => setVisible(true), dismiss: () => setVisible(false) }), []);
  return (
    <BottomModal
      visible={visible}
      disableSwipe={!isDismissible}
      onRequestClose={() => isDismissible && setVisible(false)}
      onClose={onDismissed}
      modalProps={{
        closeOnOverlayTap: false,
        style: [styles.dialog, { backgroundColor: colors.bodyBg }, style],
      }}
    >
      {children}
    </BottomModal>
  );
}

const styles = StyleSheet.create({
  dialog: { borderTopLeftRadius: 12, borderTopRightRadius: 12, overflow: 'hidden' },
});
