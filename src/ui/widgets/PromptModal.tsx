import type { ComponentProps, ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  Modal,
  Pressable,
  StyleSheet,
  Text,
  TextInput,
  View,
  type ModalProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useLook, type Look } from '../look';
import { AppBlurView } from './AppBlurView';

interface InputProps extends ComponentProps<typeof TextInput> {
  height?: number;
}

/** The line to fill in of such a dialog. */
export const NativeModalTextInput = ({ height, style, ...input }: InputProps) => {
  const { colors } = useLook({});
  const ink = { color: colors.textColor, borderColor: colors.borderColor };
  return (
    <TextInput
      placeholderTextColor={colors.placeholderColor}
      {...input}
      style={[styles.input, ink, { height }, style]}
    />
  );
};

interface Props extends Look {
  open?: boolean;
  hideModal: () => unknown;
  onOk: () => unknown;
  title?: string;
  children?: ReactNode;
  modalHeight?: number;
  modalWidth?: number;
  modalProps?: Partial<ModalProps>;
  popupStyle?: StyleProp<ViewStyle>;
  /** A key of translations. */
  confirmText?: string;
}

/** Asks for something in the middle of the screen. Its owner closes it. */
export const PromptModal = (props: Props) => {
  const { open, hideModal, onOk, title, children, modalHeight = 150, modalWidth = 250 } = props;
  const { global, t } = useLook(props);

  const renderButton = (label: string, press: () => unknown, style: StyleProp<ViewStyle>) => (
    <Pressable role="button" onPress={() => void press()} style={[global.dialogPopupButton, style]}>
      <Text style={global.nativeConfirmText}>{t(label)}</Text>
    </Pressable>
  );
  return (
    <Modal
      transparent
      animationType="fade"
      visible={Boolean(open)}
      onRequestClose={() => void hideModal()}
      {...props.modalProps}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.screen}>
        <Pressable aria-hidden style={styles.backdrop} onPress={() => void hideModal()} />
        <AppBlurView style={[global.dialogPopup, { minHeight: modalHeight, width: modalWidth }, props.popupStyle]}>
          <View style={styles.content}>
            {title ? <Text style={global.bottomSheetAlertTitle}>{title}</Text> : null}
            {children}
          </View>
          <View style={styles.buttons}>
            {renderButton('common:cancel', hideModal, undefined)}
            {renderButton(props.confirmText ?? 'common:ok', onOk, styles.second)}
          </View>
        </AppBlurView>
      </KeyboardAvoidingView>
    </Modal>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.3)' },
  content: { flex: 1, justifyContent: 'center', padding: 16, gap: 12 },
  buttons: { flexDirection: 'row' },
  second: { borderStartWidth: StyleSheet.hairlineWidth },
  input: {
    width: '100%',
    paddingHorizontal: 8,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 6,
    fontSize: 15,
  },
});
