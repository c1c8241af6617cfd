/*
 * Asks for confirmation in a bottom sheet and follows the deletion until it is answered. Pressing
 * the button hands `onDelete` to `send`, which watches for one of the success or refusal actions.
 * Success closes the sheet; a refusal closes it and shows the site's message. The caller owns the
 * sheet and opens it, while this component only closes it.
 */
import { StyleSheet } from 'react-native';
import { alert } from '@/platform/alert';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { useRequest } from '@/store/react/useRequest';
import { AppButton } from '@/ui/buttons';
import { BottomSheetHeader, PortalScrollableModal, type useScrollableModal } from '@/ui/modals';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

interface Props {
  sheet: ReturnType<typeof useScrollableModal>;
  onDelete: () => void;
}

/**
 * One sheet serves the photos of a profile, a group and an album, so it listens for the answers of
 * all three. Another kind of deletion needs its types in both lists, or the sheet won't notice its
 * answer.
 */
const successes = [
  ActionTypes.PROFILE_PHOTOS_DELETE_SUCCESS,
  ActionTypes.GROUP_PHOTOS_DELETE_SUCCESS,
  ActionTypes.PROFILE_ALBUM_DELETE_PHOTO_SUCCESS,
];
const refusals = [
  ActionTypes.PROFILE_PHOTOS_DELETE_FAILURE,
  ActionTypes.GROUP_PHOTOS_DELETE_FAILURE,
  ActionTypes.PROFILE_ALBUM_DELETE_PHOTO_FAILURE,
];

/** Without a message, it was told where the request was sent. */
const tell = (answer: Action) => {
  // Only refusals are shown. A late success passes through here without an alert.
  if (isOfType(answer, ...refusals) && answer.errorMessage) alert(answer.errorMessage);
};

/** Asks before the selected items are deleted, and stays until the site has answered. */
export function DeleteSheet({ sheet: { modalRef, closeModal }, onDelete }: Props) {
  const { t, colors } = useLook();
  const { send, isSending } = useRequest(successes, refusals, {
    onSuccess: closeModal,
    // The sheet is told to close before the alert is raised, so the question doesn't stay open
    // behind the message.
    onRefusal: (refusal) => {
      closeModal();
      tell(refusal);
    },
    onLate: tell,
  });
  // While the request runs the button is disabled, so a second tap can't send the deletion twice.
  return (
    <PortalScrollableModal
      ref={modalRef}
      HeaderComponent={
        <BottomSheetHeader title={t('photos:deleteConfirm')} onClose={closeModal} containerStyle={styles.header} />
      }
    >
      <AppButton
        label={t('photos:delete')}
        onPress={() => send(onDelete)}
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
