import {
  type ImagePickerAsset,
  launchCameraAsync,
  launchImageLibraryAsync,
  type MediaType,
  VideoExportPreset,
} from 'expo-image-picker';
import { isEmulator } from '../device';
import { getFileInfo } from '../files';
import { fitPhoto } from './fitPhoto';
import { withMarkedCamera } from './lostMedia';
import { PickerError } from './pickerError';
import { isIos } from '../os';
import { requestPermission } from '../permissions';

export type PickedMedia = {
  /** The local file's uri. */
  path: string;
  mime: string;
  /** In bytes. */
  size: number;
  width: number;
  height: number;
  filename?: string;
  /** Of a video, in milliseconds. */
  duration?: number;
};

export type MediaKind = 'photo' | 'video' | 'any';

export type PickOptions = {
  /** What may be picked or taken; a photo unless said otherwise. */
  mediaType?: MediaKind;
  /** Photos are made smaller to fit these, and with `cropping` cut to their proportions. */
  width?: number;
  height?: number;
  cropping?: boolean;
  cropperCircleOverlay?: boolean;
  /** The texts of the crop screen. */
  cropperToolbarTitle?: string;
  cropperChooseText?: string;
  cropperCancelText?: string;
  loadingLabelText?: string;
  /** Hears of the files that the person has chosen. Making big photos smaller then takes a while. */
  onPicked?: (uris: string[]) => void;
};

export type GalleryOptions = PickOptions & {
  /** Several at once, `maxFiles` at most; they are not cropped. */
  multiple?: boolean;
  maxFiles?: number;
};

const mediaTypes: Record<MediaKind, MediaType[]> = {
  photo: ['images'],
  video: ['videos'],
  any: ['images', 'videos'],
};

/**
 * Has iPhones hand over their films in the format that sites, browsers and Android play too. Left alone, they come as the
 * camera keeps them, for new iPhones only.
 */
const films = { videoExportPreset: VideoExportPreset.HighestQuality };

async function toPicked(asset: ImagePickerAsset): Promise<PickedMedia> {
  const { uri, width, height, type, mimeType, fileName, fileSize, duration, file } = asset;
  const isFromBrowser = file !== undefined;
  return {
    path: uri,
    mime: mimeType ?? (type === 'video' ? 'video/mp4' : 'image/jpeg'),
    size: fileSize ?? (await getFileInfo(uri)).size,
    width,
    height,
    filename: fileName ?? undefined,
    // Browsers count seconds.
    duration: duration ? Math.round(duration * (isFromBrowser ? 1000 : 1)) : undefined,
  };
}

/** One after the other: several big photos at once could ask too much of the phone's memory. */
async function prepare(assets: ImagePickerAsset[] | null, options: PickOptions): Promise<PickedMedia[]> {
  if (!assets?.length) throw new PickerError('E_PICKER_CANCELLED');
  options.onPicked?.(assets.map(({ uri }) => uri));
  const prepared: PickedMedia[] = [];
  for (const asset of assets) prepared.push(await fitPhoto(await toPicked(asset), options));
  return prepared;
}

/** Lets the person choose from the gallery; one record in a list unless `multiple`. */
export async function pickMedia({ multiple = false, maxFiles, ...options }: GalleryOptions = {}): Promise<
  PickedMedia[]
> {
  const { assets } = await launchImageLibraryAsync({
    ...films,
    mediaTypes: mediaTypes[options.mediaType ?? 'photo'],
    allowsMultipleSelection: multiple,
    selectionLimit: maxFiles,
  });
  return prepare(assets, { ...options, cropping: options.cropping && !multiple });
}

/** Lets the person take a photo or a video. */
export async function takeMedia(options: PickOptions = {}): Promise<PickedMedia> {
  const { mediaType = 'photo' } = options;
  if (isIos && isEmulator) throw new PickerError('E_PICKER_CANNOT_RUN_CAMERA_ON_SIMULATOR');
  const needed = mediaType === 'photo' ? (['camera'] as const) : (['camera', 'microphone'] as const);
  for (const permission of needed) {
    if ((await requestPermission(permission)) !== 'granted') throw new PickerError('E_NO_CAMERA_PERMISSION');
  }
  const { assets } = await withMarkedCamera(() => launchCameraAsync({ ...films, mediaTypes: mediaTypes[mediaType] }));
  const [taken] = await prepare(assets, options);
  return taken!;
}
