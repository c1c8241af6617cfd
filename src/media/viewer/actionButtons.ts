/*
 * Puts together the menu entries for a photo or video. The small config functions each pair a
 * condition on the item with a button, and `photoActionButtons` lists them and runs them through
 * `filterActions`. Muting is handled apart from the rest, because it acts on the post that carries
 * the item and so needs another id.
 */
import { notifications } from '@/activity/item/actionButtons';
import { reportAction, type Report } from '@/activity/reporting';
import type { Reportable } from '@/api/records';
import type { Id } from '@/lib/id';
import { filterActions, oneOf, type ActionConfig } from '@/ui/actionSheet';
import {
  callingButton,
  deleteButton,
  downloadConfig,
  may,
  moveButton,
  postPrivacyConfig,
  privacyConfig,
} from '../actionButtons';
import type { DownloadActions, Item, PostPrivacyInputs } from '../actionButtons';
import { albumActions } from '../albums/actions';
import { photoActions } from '../photos/actions';

/**
 * Beside the item's own fields it carries those of its post and its owner, on which muting,
 * deleting and the album request depend.
 */
export interface MenuPhoto extends Item, Reportable {
  user_id?: Id;
  group_id?: Id;
  activityId?: Id;
  parentActivityId?: Id;
  can_mute?: boolean;
  is_muted?: boolean;
}

interface Inputs extends PostPrivacyInputs {
  photo: MenuPhoto;
  token?: string;
  mediaDownloadActions?: DownloadActions;
  openPrivacyModal: () => void;
  openMoveModal: () => void;
  openThumbModal: () => void;
  onReport?: Report;
  isMoveButtonEnabled?: boolean;
  showActionButtons?: boolean;
  disabledConfig?: { moveDisabled?: boolean; onDisabledMovePress?: () => unknown };
}

/**
 * Needs both the exact type 'video' and the permission. The modal is opened on the next animation
 * frame, not within the press itself.
 */
export const thumbVideoConfig = ({ openThumbModal }: Pick<Inputs, 'openThumbModal'>) =>
  oneOf<MenuPhoto>([
    (photo) => photo.type === 'video' && may('upload_poster')(photo),
    callingButton('videos:changeThumbnail', 'image', () => requestAnimationFrame(openThumbModal)),
  ]);

/**
 * `moveDisabled` isn't part of the condition: it marks the entry as inactive and gives it a press
 * handler of its own, so the user can be told why. The albums requested belong to the item's user
 * and group.
 */
export const movePhotoConfig = ({
  isMoveButtonEnabled,
  openMoveModal,
  disabledConfig,
}: Pick<Inputs, 'isMoveButtonEnabled' | 'openMoveModal' | 'disabledConfig'>) =>
  oneOf<MenuPhoto>([
    (photo) => isMoveButtonEnabled && may('move')(photo),
    {
      ...moveButton<MenuPhoto>('image-move', openMoveModal, ({ user_id, group_id }) =>
        albumActions.albumTreeRequest({ all: 1, user_id, group_id }),
      ),
      isInactive: disabledConfig?.moveDisabled,
      onInactivePress: disabledConfig?.onDisabledMovePress,
    },
  ]);

export const deletePhotoConfig = ({ handleClose }: Pick<Inputs, 'handleClose'>) =>
  oneOf<MenuPhoto>([
    may('delete'),
    deleteButton('photos:delete', ({ id, parentActivityId }) => {
      // The viewer is told to close before the delete action is handed back, so it doesn't stay
      // open on an item that is about to go.
      handleClose();
      return photoActions.deletePhotos([id], parentActivityId);
    }),
  ]);

export const photoActionButtons = (inputs: Inputs) => {
  const { photo, onReport } = inputs;
  // An array of one or none, so it can be spread into the full list and also stand alone as the
  // reduced menu.
  const report = onReport ? [reportAction(onReport, photo.report_button_text)] : [];
  const all: ActionConfig<MenuPhoto>[] = [
    thumbVideoConfig(inputs),
    movePhotoConfig(inputs),
    downloadConfig(inputs.token, inputs.mediaDownloadActions),
    postPrivacyConfig(inputs),
    privacyConfig(inputs.openPrivacyModal),
    ...report,
    deletePhotoConfig(inputs),
  ];
  // Only an explicit false cuts the menu down to reporting; undefined leaves it whole. Muting is
  // left out as well, since this returns before it is added.
  if (inputs.showActionButtons === false) return filterActions(report, photo);

  // Muting is done to the photo's post.
  const post = { ...photo, id: photo.activityId || photo.id };
  // Filtered against the post: for photo 12 in post 340 the id is 340, and with no post, or the id
  // 0, it stays 12.
  const muting = filterActions<MenuPhoto>([notifications as ActionConfig], post);
  // The menu is opened on the photo, so each muting button is wrapped to ignore what it is called
  // with and pass the post. Without that it would act on the photo's id.
  return [
    ...filterActions(all, photo),
    ...muting.map((button) => ({ ...button, doFunction: () => button.doFunction?.(post) })),
  ];
};
