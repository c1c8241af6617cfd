/*
 * Builds a small dialog with a title, free content and two buttons, and a text input styled to go
 * with it. The dialog holds no state: `open` decides whether it is visible, and both buttons only
 * call back to the owner. What the input contains is likewise up to whoever passes it in as a
 * child.
 */
import type { ComponentProps, ReactNode } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View, type StyleProp, type ViewStyle } from 'react-native';
import type { TextKey } from '@/i18n';
import { useLook, type Look } from '../theme/look';
import { DialogModal } from '../modals';
import { useTheme } from '../theme';

interface InputProps extends ComponentProps<typeof TextInput> {
  height?: number;
}

/** The line to fill in of such a dialog. */
export const NativeModalTextInput = ({ height, style, ...input }: InputProps) => {
  const { colors } = useTheme();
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
  /**
   * Pressing OK calls only this and not `hideModal`, so the dialog stays until the owner sets
   * `open` to false.
   */
  onOk: () => unknown;
  title?: string;
  children?: ReactNode;
  modalHeight?: number;
  modalWidth?: number;
  modalProps?: Partial<ComponentProps<typeof DialogModal>>;
  popupStyle?: StyleProp<ViewStyle>;
  /** A key of translations. */
  confirmText?: TextKey;
}

/** Asks for something in the middle of the screen. Its owner closes it. */
export const PromptModal = (props: Props) => {
  // The height is a minimum, so longer content makes the dialog grow, while the width is fixed.
  const { open, hideModal, onOk, title, children, modalHeight = 150, modalWidth = 250 } = props;
  const { global, colors, t } = useLook(props);

  // The second button carries the dividing line on its start side, which keeps the line between
  // the two in either reading direction.
  const renderButton = (label: TextKey, press: () => unknown, isSecond = false) => (
    <Pressable
      role="button"
      onPress={() => void press()}
      style={[global.dialogPopupButton, isSecond && [styles.second, { borderStartColor: colors.borderColor }]]}
    >
      <Text style={isSecond ? global.nativeConfirmText : global.nativeCancelText}>{t(label)}</Text>
    </Pressable>
  );
  // `modalProps` can replace `visible` and `onRequestClose`, as it is spread after them. Its style
  // is merged in by hand, since the `style` below would otherwise discard it.
  return (
    <DialogModal
      visible={Boolean(open)}
      onRequestClose={hideModal}
      {...props.modalProps}
      style={[{ minHeight: modalHeight, width: modalWidth }, props.popupStyle, props.modalProps?.style]}
    >
      <View style={styles.content}>
        {title ? <Text style={global.bottomSheetAlertTitle}>{title}</Text> : null}
        {children}
      </View>
      <View style={styles.buttons}>
        {renderButton('common:cancel', hideModal)}
        {renderButton(props.confirmText ?? 'common:ok', onOk, true)}
      </View>
    </DialogModal>
  );
};

const styles = StyleSheet.create({
  content: { flexGrow: 1, justifyContent: 'center', padding: 16, gap: 12 },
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
