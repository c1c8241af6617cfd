import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { AppButton } from '@/ui/buttons';
import { BottomSheetHeader, PortalScrollableModal, type useScrollableModal } from '@/ui/modals';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { useErrorAlert, useOutcome } from '../outcomes';

interface Props {
  sheet: ReturnType<typeof useScrollableModal>;
  onDelete: () => void;
  deleteLoading?: boolean;
  deleteError?: unknown;
}

/** Asks before the selected items are deleted, and stays until the site has answered. */
export function DeleteSheet({ sheet: { modalRef, closeModal }, onDelete, deleteLoading, deleteError }: Props) {
  const { t, colors } = useLook();
  // An earlier visit's deletion may never be answered.
  const [isSent, setIsSent] = useState(false);
  const isDeleting = isSent && deleteLoading;
  const send = () => {
    setIsSent(true);
    onDelete();
  };
  useOutcome(!deleteLoading, closeModal);
  useErrorAlert(deleteError);
  return (
    <PortalScrollableModal
      ref={modalRef}
      HeaderComponent={
        <BottomSheetHeader title={t('photos:deleteConfirm')} onClose={closeModal} containerStyle={styles.header} />
      }
    >
      <AppButton
        label={t('photos:delete')}
        onPress={send}
        loading={isDeleting}
        disabled={isDeleting}
        spinnerColor={colors.warningColor}
        labelStyle={{ color: colors.warningColor }}
        style={[styles.button, { backgroundColor: colors.bodyFrontBg }]}
      />
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  header: { marginVertical: 8 },
  button: { marginHorizontal: GUTTER, marginBottom: 12 },
});
