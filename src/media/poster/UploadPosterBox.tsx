/*
 * Shows the picture just picked from the device, else the poster uploaded before, else a dashed
 * box that opens the picker. A pick is kept here for display and handed to the parent as a file,
 * but is not sent from here. Removing works in the same order: first the pick is taken back, which
 * uncovers the uploaded poster, and only then is the parent asked to remove that one.
 */
import { useState } from 'react';
import {
  ActivityIndicator,
  PixelRatio,
  Pressable,
  StyleSheet,
  Text,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import type { PosterRecord } from '@/api/records';
import { pickImage } from '@/content/composer/attachments/pickers';
import type { Id } from '@/lib/id';
import type { PickedMedia } from '@/platform/mediaPicker';
import { Icon } from '@/ui/icons';
import { AppImage, useImageSize } from '@/ui/images';
import { useLook } from '@/ui/theme/look';
import { CONTENT_WIDTH, fileOfPicked, type PosterFile } from './files';

/**
 * The caller's style stands last and so wins over the button's own. The hitSlop widens the touch
 * area by 10 on every side.
 */
export const RemovePosterButton = ({ onPress, style }: { onPress: () => void; style?: StyleProp<ViewStyle> }) => {
  const { t } = useLook();
  return (
    <Pressable
      role="button"
      aria-label={t('photos:delete')}
      hitSlop={10}
      onPress={onPress}
      style={({ pressed }) => [styles.remove, pressed && styles.pressed, style]}
    >
      <Icon icon={{ fontIconName: 'times', weight: 400 }} size={18} tintColor="#fff" />
    </Pressable>
  );
};

interface Props {
  /** The posters that were uploaded before. */
  videoThumbs: readonly PosterRecord[];
  /**
   * Changes only the content of the empty box; a picture that is already there is shown
   * regardless.
   */
  loading: boolean;
  /** In megabytes. */
  maxSize?: number;
  /** Gets the picked file, and nothing when it is removed again. */
  getImageHandler: (file: PosterFile | undefined) => void;
  /** Missing while another one is being removed. */
  onRemoveThumbnail?: (attachmentId: Id) => void;
}

/**
 * Uses only the first of the earlier uploads. Once the parent drops it from the list, the next one
 * takes its place.
 */
export const UploadPosterBox = ({
  videoThumbs: [uploaded],
  loading,
  maxSize,
  getImageHandler,
  onRemoveThumbnail,
}: Props) => {
  const { t, global, colors } = useLook();
  const [picked, setPicked] = useState<PickedMedia>();
  const uploadedSize = useImageSize(uploaded?.url?.full);
  const uri = picked?.path ?? uploaded?.url?.full;
  // Follows the same order as uri, so that the measurements belong to the picture on screen.
  const { width, height } = picked ?? uploadedSize ?? {};
  // The ratio of 11 to 16 stands in while a side is unknown or 0, which would otherwise spoil the
  // height. A picture of 1600 by 900 makes the box 0.5625 times as high as it is wide.
  const size = {
    width: CONTENT_WIDTH,
    height: PixelRatio.roundToNearestPixel(CONTENT_WIDTH * (width && height ? height / width : 11 / 16)),
  };

  // Changes the picture here and the parent's file together, so that what is seen is what would be
  // sent.
  const show = (image: PickedMedia | undefined) => {
    setPicked(image);
    getImageHandler(image && fileOfPicked(image));
  };
  const remove = () => {
    if (picked) show(undefined);
    else if (uploaded) onRemoveThumbnail?.(uploaded.attachment_id);
  };

  // A pick can be taken back even while onRemoveThumbnail is missing, because that needs no
  // request.
  if (uri) {
    return (
      <View>
        <AppImage source={{ uri }} style={[size, styles.image]} />
        {(picked || onRemoveThumbnail) && <RemovePosterButton onPress={remove} style={styles.corner} />}
      </View>
    );
  }
  return (
    <Pressable
      role="button"
      onPress={() => void pickImage({ t, maxSize, config: { multiple: false }, handleSelection: show })}
      style={[size, styles.empty, { borderColor: colors.borderColor, backgroundColor: colors.bodyBg }]}
    >
      {loading ? (
        <ActivityIndicator color={colors.linkColor} />
      ) : (
        <>
          <Icon icon={{ fontIconName: 'plus', weight: 300 }} size={24} tintColor={colors.linkColor} />
          <Text style={[global.text, { color: colors.linkColor }]}>{t('videos:uploadThumbImage')}</Text>
        </>
      )}
    </Pressable>
  );
};

const styles = StyleSheet.create({
  image: { borderRadius: 6 },
  corner: { position: 'absolute', top: 8, end: 8 },
  remove: { padding: 3, borderRadius: 12, backgroundColor: '#888' },
  pressed: { opacity: 0.9 },
  empty: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderRadius: 6,
  },
});
