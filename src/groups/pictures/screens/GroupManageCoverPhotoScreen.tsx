/*
 * Shows a group's cover with the ways to replace or delete it. Both requests go through send from
 * useGroupPicture, which lets that hook follow them and mark the screen as busy. No deletion is
 * offered while the cover is the default one.
 */
import { useTranslation } from '@/i18n';
import { CoverPicture, PictureScreen } from '@/members/photo/components/PictureScreen';
import type { ScreenInputs } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { getGroupCoverImage, useGroupImageSettings } from '../../cache/images';
import { pictureActions } from '../actions';
import { useGroupPicture } from '../useGroupPicture';

export default function GroupManageCoverPhotoScreen(props: ScreenInputs<'GroupManageCoverPhoto'>) {
  const { t } = useTranslation();
  const { groupCoverRequested, deleteGroupCoverRequested } = useActions(pictureActions);
  const { groupId, group, send, screen } = useGroupPicture(props, 'coverPhoto', 'group:itemCoverPhoto');
  // The group can be absent from the store, hence the empty object. A cover given as text is an
  // address and has to be wrapped as a uri below.
  const cover = getGroupCoverImage(group ?? {}, useGroupImageSettings());
  return (
    <PictureScreen
      {...screen}
      kind="cover"
      sheetTitle={t('profile:coverPhotoOptionsTitle')}
      captions={[t('group:coverPhotoText'), t('group:coverPhotoDesc')]}
      imageRequested={(path, mediaType) => send(() => groupCoverRequested(path, mediaType, groupId))}
      onDelete={group?.cover_is_default ? undefined : () => send(() => deleteGroupCoverRequested(groupId))}
      spinner={{ size: 'small' }}
    >
      <CoverPicture source={typeof cover === 'string' ? { uri: cover } : cover} />
    </PictureScreen>
  );
}
