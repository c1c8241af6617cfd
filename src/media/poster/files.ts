import { isIos } from '@/platform/os';
import type { PickedMedia } from '@/platform/mediaPicker';
import type { VideoFrame } from '@/platform/videoFrame';
import { getUrlFileFormat } from '@/ui/sharing/fileTypes';
import { DEVICE_WIDTH } from '@/ui/theme';

/** The width inside an option box. */
export const CONTENT_WIDTH = DEVICE_WIDTH - 66;

export interface PosterFile {
  path: string;
  mimeType: string;
  name: string;
}

/** iOS hands a HEIC photo over as a JPEG, but under its old name. */
export const fileOfPicked = ({ path, mime, filename }: PickedMedia): PosterFile => {
  const name = filename || getUrlFileFormat(path)?.filename || 'poster.jpg';
  return { path, mimeType: mime, name: isIos && /\.(heic|HEIC)$/.test(name) ? `${name.split('.')[0]}.JPG` : name };
};

export const fileOfFrame = ({ path, mime }: Pick<VideoFrame, 'path' | 'mime'>): PosterFile => {
  const name = path.split(/[/\\]/).at(-1) ?? '';
  return { path, mimeType: mime, name: name.includes('.png') ? name : `${name}.png` };
};
