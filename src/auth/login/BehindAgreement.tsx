import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useScreenProps } from '@/navigation';
import { ModalBgState, ModalScaleView } from '@/ui/modals';
import { LIST_HEADER_BG } from '@/ui/theme';

interface Props {
  modalState: ModalBgState;
  /** What lies over the form. */
  over: ReactNode;
  children: ReactNode;
}

/** A form that steps back while a legal page is read over it. */
export const BehindAgreement = ({ modalState, over, children }: Props) => {
  const { authModal } = useScreenProps(['authModal']);
  const backgroundColor = authModal ? LIST_HEADER_BG : '#000';
  return (
    <View style={[styles.screen, modalState === ModalBgState.open && { backgroundColor }]}>
      <ModalScaleView modalState={modalState} style={styles.card}>
        {children}
      </ModalScaleView>
      {over}
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  card: { backgroundColor: 'transparent' },
});
