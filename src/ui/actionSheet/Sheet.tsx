/*
 * Slides a scrollable panel with a fixed header up over a dimmed backdrop. It holds its own
 * visibility, so a parent opens and closes it through the ref; a press outside or the system's
 * back request closes it too.
 */
import { useImperativeHandle, useState, type ReactNode, type Ref } from 'react';
import { Modal, Pressable, ScrollView, StyleSheet, View } from 'react-native';

export interface SheetControls {
  open: () => void;
  close: () => void;
}

interface Props {
  ref: Ref<SheetControls>;
  onClosed: () => void;
  HeaderComponent: ReactNode;
  children: ReactNode;
}

export const Sheet = ({ ref, onClosed, HeaderComponent, children }: Props) => {
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  // The empty list keeps one handle while the component is mounted, which works because the state
  // setter behind it stays the same.
  useImperativeHandle(ref, () => ({ open: () => setIsOpen(true), close }), []);
  return (
    <Modal transparent animationType="slide" visible={isOpen} onRequestClose={close} onDismiss={onClosed}>
      <Pressable style={styles.outside} onPress={close} />
      <View style={styles.sheet}>
        {HeaderComponent}
        <ScrollView>{children}</ScrollView>
      </View>
    </Modal>
  );
};

const styles = StyleSheet.create({
  outside: { flex: 1, backgroundColor: 'rgba(0,0,0,0.3)' },
  sheet: { maxHeight: '90%', backgroundColor: '#fff' },
});
