import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { createVideoPlayer } from 'expo-video';
import { withoutRedirects } from '../video/redirects';
import type { VideoSource } from '../video/types';
import { LONGEST_SIDE, type VideoFrame } from './frame';

export type { VideoFrame };

/** The picture that a video shows at a time, as a PNG file. Rejects when the video can't be read. */
export async function takeVideoFrame(source: VideoSource, milliseconds: number): Promise<VideoFrame> {
  const direct = await withoutRedirects(source);
  const player = createVideoPlayer(null);
  try {
    const size = { maxWidth: LONGEST_SIDE, maxHeight: LONGEST_SIDE };
    const load = async () => {
      await player.replaceAsync(direct);
      return player.generateThumbnailsAsync([milliseconds / 1000], size);
    };
    let [frame] = await load();
    // iOS may call a source loaded a moment before it is in place, and then has no frames yet.
    if (!frame) [frame] = await load();
    if (!frame) throw new Error('The video has no frame at that time');
    const image = await ImageManipulator.manipulate(frame).renderAsync();
    const { uri, width, height, base64 = '' } = await image.saveAsync({ format: SaveFormat.PNG, base64: true });
    return { path: uri, mime: 'image/png', width, height, base64 };
  } finally {
    player.release();
  }
}
