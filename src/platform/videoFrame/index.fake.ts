import { cacheDirectory, writeFile } from '../files';
import type { VideoSource } from '../video/types';
import type { VideoFrame } from './frame';

const ONE_PIXEL = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

/** The frames that the app asked for. */
export const takenFrames: (VideoSource & { milliseconds: number })[] = [];

/** A video with "broken" in its address has no frames. */
export async function takeVideoFrame(source: VideoSource, milliseconds: number): Promise<VideoFrame> {
  const path = `${cacheDirectory}frame-${takenFrames.push({ ...source, milliseconds })}.png`;
  if (source.uri.includes('broken')) throw new Error('The video could not be read');
  await writeFile(path, Buffer.from(ONE_PIXEL, 'base64'));
  return { path, mime: 'image/png', width: 640, height: 360, base64: ONE_PIXEL };
}
