/*
 * Shows the member's own cover on the shared picture screen. `useOwnPicture` brings the user, the
 * busy flag and the handlers; the screen adds titles, captions and the picture. No picker props
 * are passed, so no cropping is asked for.
 */
import { useTranslation } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BackHeader } from '@/ui/header/BackHeader';
import { useProfileCoverSource } from '@/ui/images';
import { CoverPicture, PictureScreen } from '../components/PictureScreen';
import { useOwnPicture } from '../useOwnPicture';

export default function CoverXprofile({ navigation }: ScreenInputs<'CoverXprofile'>) {
  const { t } = useTranslation();
  const { user, screen } = useOwnPicture('cover');
  // May be unset; `PictureScreen` leaves out an empty caption.
  const warning = useAppSelector((state) => getPlatformSettings(state)[Settings.COVER_IMAGE_WARNING]);
  return (
    <PictureScreen
      {...screen}
      header={<BackHeader title={t('group:itemCoverPhoto')} navigation={navigation} />}
      sheetTitle={t('profile:coverPhotoOptionsTitle')}
      captions={[t('profile:coverPhotoText'), warning]}
    >
      <CoverPicture source={useProfileCoverSource(user)} />
    </PictureScreen>
  );
}
