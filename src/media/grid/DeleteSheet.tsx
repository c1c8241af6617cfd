import { StyleSheet } from 'react-native';
import { AppButton } from '@/ui/buttons';
import { BottomSheetHeader, PortalScrollableModal, type useScrollableModal } from '@/ui/modals';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { useOwnRequest } from '../outcomes';

interface Props {
  sheet: ReturnType<typeof useScrollableModal>;
  onDelete: () => void;
  deleteLoading?: boolean;
  deleteError?: unknown;
}

/** Asks before the selected items are deleted, and stays until the site has answered. */
export function DeleteSheet({ sheet: { modalRef, closeModal }, onDelete, deleteLoading, deleteError }: Props) {
  const { t, colors } = useLook();
  const request = { loading: deleteLoading, success: !deleteLoading, error: deleteError };
  const { started, isSending } = useOwnRequest(request, closeModal);
  const send = () => {
    started();
    onDelete();
  };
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
        loading={isSending}
        disabled={isSending}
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
