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
  cropperToolbarTitle?: string;
  cropperChooseText?: string;
  cropperCancelText?: string;
};

export type GalleryOptions = PickOptions & {
  /** Several at once, `maxFiles` at most. */
  multiple?: boolean;
  maxFiles?: number;
};

/** What a failed pick is rejected with. */
export type PickerErrorCode =
  | 'E_PICKER_CANCELLED'
  | 'E_NO_CAMERA_PERMISSION'
  | 'E_NO_LIBRARY_PERMISSION'
  | 'E_LOW_MEMORY_ERROR'
  | 'E_PICKER_CANNOT_RUN_CAMERA_ON_SIMULATOR'
  | 'E_UNKNOWN';

export class PickerError extends Error {
  readonly code: PickerErrorCode;
  constructor(code: PickerErrorCode, message: string = code) {
    super(message);
    this.code = code;
  }
}

/** Lets the person choose from the gallery; one record in a list unless `multiple`. */
export async function pickMedia(_options?: GalleryOptions): Promise<PickedMedia[]> {
  throw new Error('Being written');
}

/** Lets the person take a photo or a video. */
export async function takeMedia(_options?: PickOptions): Promise<PickedMedia> {
  throw new Error('Being written');
}

/** Puts a local picture or video into the phone's photo library. */
export async function saveToGallery(_uri: string): Promise<void> {
  throw new Error('Being written');
}
