import { useState, type ReactNode } from 'react';
import { Animated, Modal, ScrollView, StyleSheet, Text, View } from 'react-native';
import { DebouncedTouchable } from '@/ui/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { useTheme } from '@/ui/theme';
export { AppButton, AppImage, CloseButton, FakeHeader } from '@/navigation/parts';

export const ModalScaleView = ({ children, style }: any) => <View style={[{ flex: 1 }, style]}>{children}</View>;
export const useModalBg = () => {
  const [cardModalBgState, set] = useState('closeModal');
  return { cardModalBgState, openCardModalBg: () => set('openModal'), closeCardModalBg: () => set('closeModal') };
};
export const useScrollableModal = () => {
  const [modalRef] = useState<any>({ current: null });
  return { modalRef, openModal: () => modalRef.current?.open(), closeModal: () => modalRef.current?.close() };
};
export const ScrollableModal = ({ innerRef, children, onClose, modalHeight, FooterComponent }: any) => {
  const [visible, setVisible] = useState(false);
  innerRef.current = {
    open: () => setVisible(true),
    close: () => {
      setVisible(false);
      onClose?.();
    },
  };
  return (
    <Modal transparent visible={visible} onRequestClose={innerRef.current.close}>
      <View style={{ flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0,0,0,0.3)' }}>
        <View style={{ height: modalHeight, backgroundColor: '#fff', borderRadius: 12 }}>
          <ScrollView>{children}</ScrollView>
          {FooterComponent}
        </View>
      </View>
    </Modal>
  );
};
const Item = ({ title, titleStyle, onPress }: any) => (
  <DebouncedTouchable onPress={onPress} style={{ minHeight: 60, padding: 17, flexDirection: 'row' }}>
    <Text style={[titleStyle, { flex: 1 }]}>{title}</Text>
    <Icon icon={{ fontIconName: 'angle-right', weight: 400 }} />
  </DebouncedTouchable>
);
const Header = ({ headerStyle }: any) => <View style={headerStyle} />;
export const SettingsList = Object.assign(
  ({ children, listStyle, contentContainerStyle, backgroundColor }: any) => (
    <View style={[contentContainerStyle, listStyle, { backgroundColor }]}>{children as ReactNode}</View>
  ),
  { Item, Header },
);
export const LargeTitleHeader = ({ title, titleStyle }: any) => {
  const { global } = useTheme();
  return <Text style={[global.iosStyleScreenTitle, titleStyle]}>{title}</Text>;
};
export const AnimatedScreenHeader = ({ headerProps }: any) => {
  const { global } = useTheme();
  return (
    <Animated.View
      style={[
        StyleSheet.absoluteFill,
        { bottom: undefined },
        global.fakeHeader,
        { backgroundColor: 'transparent', alignItems: 'flex-end' },
      ]}
    >
      {headerProps.headerRight}
    </Animated.View>
  );
};
