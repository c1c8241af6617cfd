/*
 * Shows a group's photo with the ways to replace or delete it. A picked picture can be cropped,
 * then its path goes out with the groupId, and send wraps the dispatch so that useGroupPicture can
 * follow the request. A default photo can't be deleted.
 */
import { useTranslation } from '@/i18n';
import { PictureScreen } from '@/members/photo/components/PictureScreen';
import type { ScreenInputs } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { BLACK_COLOR } from '@/ui/theme';
import { getGroupAvatarImage, useGroupImageSettings } from '../../cache/images';
import { GroupAvatar } from '../../directory/components/GroupAvatar';
import { pictureActions } from '../actions';
import { useGroupPicture } from '../useGroupPicture';

export default function GroupManagePhotoScreen(props: ScreenInputs<'GroupManagePhoto'>) {
  const { t } = useTranslation();
  const { groupImageRequested, deleteGroupPhotoRequested } = useActions(pictureActions);
  // The step's name must be one of the wizard's tabs, since its place among them decides what
  // comes next.
  const { groupId, group, send, screen } = useGroupPicture(props, 'photo', 'group:groupPhoto');
  return (
    <PictureScreen
      {...screen}
      kind="photo"
      sheetTitle={t('group:photoOptionsTitle')}
      imagePickerProps={{ cropping: true }}
      imageRequested={(path, mediaType) => send(() => groupImageRequested(path, mediaType, groupId))}
      onDelete={group?.avatar_urls?.is_default ? undefined : () => send(() => deleteGroupPhotoRequested(groupId))}
      spinner={{ size: 'small', color: BLACK_COLOR }}
    >
      <GroupAvatar source={getGroupAvatarImage(group ?? {}, useGroupImageSettings())} size={150} radius={25} />
    </PictureScreen>
  );
}
