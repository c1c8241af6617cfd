/*
 * Builds the menu behind the header's dots button and holds the modals for privacy, moving and the
 * video's poster. The record is turned into the shape that `photoActionButtons` expects, and that
 * function decides which entries there are. Entries that need a modal call back into this
 * component, which keeps the open one in its state. The modals are siblings of the button and stay
 * closed until then.
 */
import { use, useState } from 'react';
import { useReport } from '@/activity/reporting';
import type { MediaRecord } from '@/api/records';
import type { Target } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { MoreActionsButton } from '@/ui/actionSheet';
import { useSession } from '@/ui/images';
import { useLook } from '@/ui/theme/look';
import { ToastContext } from '@/ui/toasts';
import { MoveMediaModal } from '../move/MoveMediaModal';
import { PosterEditorModal } from '../poster/PosterEditor';
import { MediaPrivacyPicker } from '../privacy/PrivacyPicker';
import { photoActionButtons } from './actionButtons';
import type { ViewerProps } from './context';
import { getMediaDownloadState, mediaDownloadActions } from './downloads';
import { downloadNameOf, useViewedItem } from './records';
import { RoundPlate } from './RoundPlate';

/**
 * These props pass unchanged from the viewer's opener to this menu.
 */
type Opener = 'parentActivityId' | 'isActivityComponentEnabled' | 'isMoveButtonEnabled' | 'showActionButtons';

interface Props extends Pick<ViewerProps, Opener> {
  record: MediaRecord;
  navigation: Target;
  update: (item: MediaRecord, updates: { privacy: string }) => unknown;
  onClose: () => void;
}

/** The current item's menu, with the modals that it opens. */
export const ViewerMenu = ({ record, update, onClose, parentActivityId, ...opener }: Props) => {
  const { t } = useLook();
  const { showToast } = use(ToastContext);
  const { item, canMute, isMuted, isScheduled } = useViewedItem(record);
  // Downloads are looked up by post and item together, with 0 for an item that has no post.
  const isDownloading = useAppSelector(
    (state) => getMediaDownloadState(state)(item.activity_id ?? 0, item.id)?.loading,
  );
  // One state serves the three modals, so no two can be open together; undefined means none.
  const [modal, setModal] = useState<'privacy' | 'move' | 'poster'>();
  const closeModal = () => setModal(undefined);

  // The spread comes first, so the values below win over raw fields of the same name. The empty
  // `userPermissions` lets the check of `edit_privacy` further down work for an item without
  // permissions.
  const photo = {
    ...item,
    activityId: item.activity_id,
    parentActivityId,
    can_mute: canMute,
    is_muted: isMuted,
    userPermissions: item.user_permissions ?? {},
    downloadUrl: item.download_url,
    filename: downloadNameOf(item),
    isDownloading,
  };
  // Some arguments are hook calls, so this has to run on every render and before the early return.
  // The report kind comes from a loose match: any type containing "video", in either case, reports
  // as a video, while a missing type reports as media.
  const actionButtons = photoActionButtons({
    ...opener,
    photo,
    token: useSession().token,
    mediaDownloadActions: useActions(mediaDownloadActions),
    onReport: useReport(/video/i.test(item.type ?? '') ? 'video' : 'media'),
    handleClose: onClose,
    openPrivacyModal: () => setModal('privacy'),
    openMoveModal: () => setModal('move'),
    openThumbModal: () => setModal('poster'),
    disabledConfig: {
      moveDisabled: item.privacy === 'comment',
      onDisabledMovePress: () => showToast(t('photos:moveDisabledAlert')),
    },
  });
  // A scheduled item gets no menu at all.
  if (isScheduled) return null;

  // The privacy picker is mounted only with the permission to edit, and choosing the privacy that
  // is already set sends no update. The poster editor also gets `onClose`, so it can close the
  // whole viewer and not just itself.
  return (
    <>
      <MoreActionsButton
        object={photo}
        actionButtons={actionButtons}
        headerProps={{ id: item.id }}
        accessibilityLabel={t('common:more')}
        renderButton={() => <RoundPlate icon={{ fontIconName: 'ellipsis-h', weight: 300 }} />}
      />
      {photo.userPermissions.edit_privacy ? (
        <MediaPrivacyPicker
          type={item.type}
          visible={modal === 'privacy'}
          selectedPrivacy={item.privacy}
          onRequestClose={closeModal}
          onPrivacySelect={({ value: privacy }) => privacy !== item.privacy && update(item, { privacy })}
        />
      ) : null}
      <MoveMediaModal moveModalVisible={modal === 'move'} media={item} closeMoveModal={closeModal} />
      <PosterEditorModal
        thumbModalVisible={modal === 'poster'}
        video={item}
        parentActivityId={parentActivityId}
        closeThumbModal={closeModal}
        closeCollectionModal={onClose}
      />
    </>
  );
};
