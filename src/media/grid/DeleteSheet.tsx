import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { whenInView, type Navigation } from '@/navigation';
import { alert } from '@/platform/alert';
import { AppButton } from '@/ui/buttons';
import { BottomSheetHeader, PortalScrollableModal, type useScrollableModal } from '@/ui/modals';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

interface Props {
  sheet: ReturnType<typeof useScrollableModal>;
  onDelete: () => void;
  deleteLoading?: boolean;
  deleteError?: unknown;
}

/** Asks before the selected items are deleted, and stays until the site has answered. */
export function DeleteSheet({ sheet: { modalRef, closeModal }, onDelete, deleteLoading, deleteError }: Props) {
  const { t, colors } = useLook();
  const navigation = useNavigation<Navigation>();
  // Several grids may be open, so only what follows the press counts. Some items may be gone although others were refused.
  const [isSent, setSent] = useState(false);
  const answered = (act: () => void) => {
    if (!isSent) return;
    setSent(false);
    whenInView(navigation, act);
  };
  useWhenSet(!deleteLoading, () => answered(closeModal));
  useWhenSet(typeof deleteError === 'string' ? deleteError : '', (message) => answered(() => alert(message)));
  const isSending = isSent && deleteLoading;
  const send = () => {
    setSent(true);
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
