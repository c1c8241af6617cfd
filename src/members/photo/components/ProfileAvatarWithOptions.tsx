/*
 * Draws a member's avatar as a press target that opens the photo choice and dispatches the upload
 * of what was picked. The press works only on one's own account, and only while the platform
 * settings don't lock avatar uploads; otherwise the avatar is announced as an image with the
 * member's name. Progress comes back through the store's `uploadingImage`, which draws the spinner
 * and blocks further presses.
 */
import { ActivityIndicator, StyleSheet, TouchableOpacity, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';
import type { AvatarUrls } from '@/api/records';
import type { Id } from '@/lib/id';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Avatar, useNameWithStatus, useProfileImageSource } from '@/ui/images';
import { WHITE_COLOR } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { profilePictureActions } from '../actions';
import { PhotoPicker, type PhotoPickerProps } from './PhotoPicker';

interface Props extends Look, Pick<PhotoPickerProps, 'imagePickerProps'> {
  user: { id?: Id; fullname?: string; avatar_urls?: AvatarUrls | string };
  size?: number;
  isOwnAccount?: boolean;
  style?: StyleProp<ViewStyle>;
}

const onlineDotOn = (size: number) => {
  // At size 120 the dot is 16 wide with a radius of 8, and sits 120 / 14, about 8.6, from the top
  // and the end. At size 100 it is 14 wide and about 7.1 in.
  const width = size < 120 ? 14 : 16;
  return { width, height: width, borderRadius: width / 2, top: size / 14, end: size / 14 };
};

/** A member's photo. A press on one's own offers to replace it. */
export const ProfileAvatarWithOptions = (props: Props) => {
  const { user, size = 120, isOwnAccount, imagePickerProps, style } = props;
  const { t } = useLook(props);
  const dispatch = useDispatch();
  const source = useProfileImageSource(user);
  const isLocked = useAppSelector((state) => getPlatformSettings(state)[Settings.DISABLE_PROFILE_AVATAR_UPLOADS]);
  // `uploadingImage` belongs to the session's user, so it is ignored on other members' avatars;
  // they would show a spinner for an upload that isn't theirs.
  const isUploading = useAppSelector((state) => Boolean(isOwnAccount) && state.user.uploadingImage);
  const disable = !isOwnAccount || Boolean(isLocked);
  const title = t('profile:photoOptionsTitle');
  const name = useNameWithStatus(user.fullname, user.id);

  return (
    <PhotoPicker
      title={title}
      disable={disable}
      imagePickerProps={imagePickerProps}
      imageRequested={(path, mediaType) => dispatch(profilePictureActions.profileImageRequested(path, mediaType))}
      style={style}
    >
      {(open) => (
        <TouchableOpacity
          accessibilityRole={disable ? 'image' : 'button'}
          accessibilityLabel={disable ? name : title}
          disabled={disable || isUploading}
          activeOpacity={0.9}
          onPress={open}
        >
          <Avatar size={size} source={source} onlineStatusId={user.id} onlineStatusStyle={onlineDotOn(size)} />
          {isUploading && <ActivityIndicator color={WHITE_COLOR} style={StyleSheet.absoluteFill} />}
        </TouchableOpacity>
      )}
    </PhotoPicker>
  );
};
