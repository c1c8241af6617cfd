/*
 * Shows the member's own photo on the shared picture screen, with `useOwnPicture` supplying state
 * and handlers. `roundCrop` asks for cropping under a circle, to match the round avatar.
 */
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { BackHeader } from '@/ui/header/BackHeader';
import { Avatar, useProfileImageSource } from '@/ui/images';
import { roundCrop } from '../components/PhotoPicker';
import { PictureScreen } from '../components/PictureScreen';
import { useOwnPicture } from '../useOwnPicture';

export default function PhotoXprofile({ navigation }: ScreenInputs<'PhotoXprofile'>) {
  const { t } = useTranslation();
  const { user, screen } = useOwnPicture('photo');
  return (
    <PictureScreen
      {...screen}
      header={<BackHeader title={t('profile:profilePhoto')} navigation={navigation} />}
      sheetTitle={t('profile:photoOptionsTitle')}
      imagePickerProps={roundCrop}
    >
      <Avatar size={140} source={useProfileImageSource(user)} style={styles.ring} />
    </PictureScreen>
  );
}

/**
 * Half the avatar's 140 plus the padding of 4 gives the radius of 74, so the ring stays round;
 * change the three together.
 */
const styles = StyleSheet.create({ ring: { padding: 4, borderRadius: 74, backgroundColor: '#EDEEF2' } });
