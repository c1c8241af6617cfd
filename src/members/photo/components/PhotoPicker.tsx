/*
 * Renders its children in a view and hands them a function that first asks for the source, then
 * opens the gallery or the camera. Both sources end in the same handler, which checks the file's
 * type before the caller's `imageRequested` sees it. Nothing is uploaded or stored here; what
 * becomes of the path is up to the caller.
 */
import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { chooseSource, pickImage, takePicture } from '@/content/composer/attachments/pickers';
import type { Translate } from '@/i18n';
import { alert } from '@/platform/alert';
import type { GalleryOptions, PickedMedia } from '@/platform/mediaPicker';
import { useLook } from '@/ui/theme/look';

export interface PhotoPickerProps {
  /** Gets the function that opens the choice between gallery and camera. */
  children: (open: () => void) => ReactNode;
  /** Of that choice. */
  title: string;
  disable?: boolean;
  imageRequested: (path: string, mediaType: 'uri', media: PickedMedia) => unknown;
  imagePickerProps?: Omit<GalleryOptions, 'multiple'>;
  /** A video is taken too. */
  bothMimeTypes?: boolean;
  /** In megabytes. */
  maxSizeAllowed?: number;
  t?: Translate;
  style?: StyleProp<ViewStyle>;
  opacity?: number;
}

export const roundCrop = { cropping: true, cropperCircleOverlay: true };

/** Lets what it holds ask for one picture from the gallery or the camera. */
export const PhotoPicker = (props: PhotoPickerProps) => {
  const { children, title, disable, imageRequested, imagePickerProps, bothMimeTypes, style, opacity } = props;
  const { t } = useLook(props);

  const handleSelection = (media: PickedMedia) => {
    const accepted = ['image/jpeg', 'image/png', ...(bothMimeTypes ? ['video/mp4'] : [])];
    // A GIF ends in the alert, and an MP4 passes only with `bothMimeTypes`.
    if (accepted.includes(media.mime)) imageRequested(media.path, 'uri', media);
    else alert(t('profile:invalidFileType'));
  };

  const open = () => {
    if (disable) return;
    // The caller's props come last and win over the 1200 by 1200 default, so `roundCrop` adds
    // cropping and keeps the size.
    const config = { width: 1200, height: 1200, ...imagePickerProps };
    const pick = { t, handleSelection, maxSize: props.maxSizeAllowed };
    const type = bothMimeTypes ? 'both' : 'photo';
    const sources = {
      // `multiple` follows the spread, so no config can turn it on; the handler takes a single
      // file.
      gallery: () => void pickImage({ ...pick, uploadLimit: 1, type, config: { ...config, multiple: false } }),
      camera: () => void takePicture({ ...pick, config }),
    };
    void chooseSource(t, sources, title);
  };

  return <View style={[style, { opacity }]}>{children(open)}</View>;
};
