/*
 * Wraps DocumentView in a modal of full height and drives it through a ref. Closing goes through
 * closeModal first; onClosed is what tells the owner that it can unmount the sheet.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { PortalScrollableModal, useScrollableModal } from '@/ui/modals';
import { DocumentView, type DocumentViewProps } from './DocumentView';

export interface DocumentSheetProps extends Omit<DocumentViewProps, 'handleClose'> {
  onClosed: () => unknown;
}

/** One document in a sheet that fills the screen. It opens when it mounts. */
export default function DocumentSheet({ onClosed, ...document }: DocumentSheetProps) {
  const { modalRef, openModal, closeModal } = useScrollableModal();
  // An effect, because modalRef is not attached while the first render is still running.
  useEffect(() => openModal(), [openModal]);
  return (
    <PortalScrollableModal
      ref={modalRef}
      useFullHeight
      adjustToContentHeight={false}
      onClosed={onClosed}
      modalStyle={styles.sheet}
      scrollViewProps={{ scrollEnabled: false, style: styles.filling, contentContainerStyle: styles.filling }}
    >
      <DocumentView {...document} handleClose={closeModal} />
    </PortalScrollableModal>
  );
}

/**
 * The scroll view doesn't scroll here, so its content has to grow to the full height for the flex:
 * 1 page of DocumentView to fill.
 */
const styles = StyleSheet.create({
  sheet: { borderTopLeftRadius: 0, borderTopRightRadius: 0 },
  filling: { flexGrow: 1 },
});
