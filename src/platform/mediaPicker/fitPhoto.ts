import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { getFileInfo } from '../files';
import type { PickedMedia, PickOptions } from './index';
import { askForArea } from './askForArea';

/** Phones also hold photos that sites and browsers can't show. */
const shownEverywhere = ['image/jpeg', 'image/png'];

const changeEnding = (name: string | undefined, ending: string) => name?.replace(/\.\w+$/, `.${ending}`);

/** Cuts a photo as the person wants it and makes it as small as the caller does. Films and GIFs stay as they are. */
export async function fitPhoto(photo: PickedMedia, options: PickOptions): Promise<PickedMedia> {
  if (!photo.mime.startsWith('image/') || photo.mime === 'image/gif') return photo;

  const area = options.cropping ? await askForArea(photo, options) : undefined;
  const { width, height } = area ?? photo;
  const scale = Math.min(1, (options.width ?? width) / width, (options.height ?? height) / height);
  if (!area && scale === 1 && shownEverywhere.includes(photo.mime)) return photo;

  const edit = ImageManipulator.manipulate(photo.path);
  if (area) edit.crop(area);
  if (scale < 1) edit.resize({ width: Math.round(width * scale) });
  const isPng = photo.mime === 'image/png';
  const image = await edit.renderAsync();
  const saved = await image.saveAsync({ format: isPng ? SaveFormat.PNG : SaveFormat.JPEG, compress: 1 });
  return {
    path: saved.uri,
    mime: isPng ? 'image/png' : 'image/jpeg',
    size: (await getFileInfo(saved.uri)).size,
    width: saved.width,
    height: saved.height,
    filename: changeEnding(photo.filename, isPng ? 'png' : 'jpg'),
  };
}
