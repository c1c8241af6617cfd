/*
 * Supplies small modal parts built on React Native's own views: a plain wrapper, a hook that keeps
 * a background state, and a bottom sheet with the hook that drives it. The sheet's open and close
 * functions travel through the ref object that both share.
 */
import { useState } from 'react';
import { Modal, ScrollView, View } from 'react-native';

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
  // Set anew on each render, so openModal and closeModal do nothing until the sheet has rendered
  // once with this ref. Closing calls onClose too, also by Android's back button.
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
