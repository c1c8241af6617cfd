/*
 * Plays the end of the app behind an open camera and the starts that follow, using the real marker
 * logic with a mocked camera and gallery.
 */
import { launchCameraAsync } from 'expo-image-picker';
import { cacheDirectory, writeFile } from '../files';
import { saveToGallery } from '../gallery';
import { isAndroid } from '../os';
import type * as Phone from './index';
import { rescueLostMedia } from './lostMedia';

jest.mock('expo-image-picker', () => ({ launchCameraAsync: jest.fn(), VideoExportPreset: {} }));
jest.mock('../permissions', () => ({ requestPermission: async () => 'granted' }));
jest.mock('../gallery', () => ({ saveToGallery: jest.fn() }));

const { takeMedia } = jest.requireActual<typeof Phone>('./index');
const taken = (name: string) => `${cacheDirectory}ImagePicker/${name}`;

test('a photo that is taken while Android ends the app is in the gallery after the next start', async () => {
  await writeFile(taken('earlier.jpeg'), 'used long ago');
  jest.mocked(launchCameraAsync).mockResolvedValueOnce({ canceled: true, assets: null });
  await expect(takeMedia()).rejects.toThrow('E_PICKER_CANCELLED');
  // The camera came back, if empty-handed, so the marker is gone and nothing counts as lost.
  expect(await rescueLostMedia()).toBe(false);

  await new Promise<void>((resolve) => {
    jest.mocked(launchCameraAsync).mockImplementationOnce(async () => {
      await writeFile(taken('empty.jpeg'), '');
      await writeFile(taken('photo.jpeg'), 'photo');
      resolve();
      // A promise that never settles stands for the ended process: `finally` isn't reached, and
      // the marker stays. The empty file must be passed over later because its size is 0.
      return new Promise(() => {});
    });
    void takeMedia();
  });
  // A full phone keeps it for the start after.
  jest.mocked(saveToGallery).mockRejectedValueOnce('No space left');
  const start = () => rescueLostMedia().catch((error: unknown) => error);
  // On Android the first start fails to save and keeps the marker, the second saves and deletes
  // it, and the third finds none. Elsewhere no marker is ever written, so all three give false.
  expect([await start(), await start(), await start()]).toEqual([isAndroid && 'No space left', isAndroid, false]);
  expect(jest.mocked(saveToGallery).mock.calls.at(-1)).toEqual(isAndroid ? [taken('photo.jpeg')] : undefined);
});
