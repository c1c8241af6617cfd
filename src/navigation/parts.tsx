/*
 * Small presentational pieces, from a header row and buttons to an empty list. They hold no state:
 * what is shown, whether a modal is open and what a press does come in as props. Those props are
 * typed `any`, so the compiler doesn't notice a misspelt or forgotten one.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, Image, Modal, Pressable, Text, View } from 'react-native';
import { Icon, IconButton } from '@/ui/icons';
import { useTheme } from '@/ui/theme';

/**
 * The caller's `style` stands last and so wins over `headerBgColor`, which falls back to
 * transparent only when null or undefined.
 */
export const FakeHeader = ({ headerLeft, headerTitle, headerRight, headerBgColor, style }: any) => {
  const { global } = useTheme();
  return (
    <View style={[global.row, global.fakeHeader, { backgroundColor: headerBgColor ?? 'transparent' }, style]}>
      <View style={global.headerButtonLeft}>{headerLeft}</View>
      <View style={global.headerCustomTitle}>{headerTitle}</View>
      <View style={global.headerButtonRight}>{headerRight}</View>
    </View>
  );
};
/**
 * Takes `global` from the caller instead of the theme hook, so it can't be drawn without that
 * prop. `loading` adds a spinner beside the label and leaves `onPress` active.
 */
export const AppButton = ({ global, label, style, labelStyle, onPress, loading, children }: any) => (
  <Pressable role="button" style={[global.button, style]} onPress={onPress}>
    <View style={global.buttonInner}>
      {children}
      {label && <Text style={[global.primaryButtonColorText, global.primaryButtonColor, labelStyle]}>{label}</Text>}
      {loading && <ActivityIndicator />}
    </View>
  </Pressable>
);
export const CloseButton = ({ onClose, style }: any) => (
  <IconButton pressHandler={onClose} fontIconName="times" touchableStyle={style} accessibilityLabel="Close" />
);
export const AppImage = (props: any) => <Image {...props} />;
/**
 * The dimmed area takes all the height that the children leave, which pushes them to the bottom
 * edge. Pressing it only asks to close: the modal stays until the caller changes `visible`.
 */
export const BottomModal = ({ visible, onRequestClose, children }: any) => (
  <Modal transparent visible={visible} onRequestClose={onRequestClose}>
    <Pressable style={{ flex: 1, backgroundColor: 'rgba(0,0,0,0.3)' }} onPress={onRequestClose} />
    {children}
  </Modal>
);
/**
 * A plain function without hooks, so it can be called outside a component's render. `navigation`
 * is touched only when no `handlePressParam` is given.
 */
export const backButton = ({ navigation, headerColor, handlePressParam, text }: any): ReactNode => (
  <IconButton
    pressHandler={handlePressParam ?? (() => navigation.goBack())}
    fontIconName="angle-left"
    tintColor={headerColor}
    size={30}
    accessibilityLabel={text}
  />
);
/**
 * `tintColor` and `size` follow the spread, so an icon's own values for them have no effect.
 */
export const EmptyList = ({ title, text, icon }: any) => {
  const { global, colors } = useTheme();
  return (
    <View style={{ alignItems: 'center', padding: 40, gap: 10 }}>
      <Icon {...icon} tintColor={colors.borderColor} size={80} />
      <Text style={global.emptyTitle}>{title}</Text>
      <Text style={global.emptyDesc}>{text}</Text>
    </View>
  );
};
