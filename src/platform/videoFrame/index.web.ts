/*
 * Takes a still of a film in the browser: a video element outside the page loads the source and
 * seeks, a canvas copies the picture, and the PNG is returned both as a blob address and as
 * base64.
 */
import { playableUri, releaseUri } from '../video/playable.web';
import type { VideoSource } from '../video/types';
import { LONGEST_SIDE, type VideoFrame } from './frame';

const reach = (video: HTMLVideoElement, event: string) =>
  new Promise((resolve, reject) => {
    video.addEventListener(event, resolve, { once: true });
    video.addEventListener('error', () => reject(new Error('The video could not be read')), { once: true });
  });

export async function takeVideoFrame(source: VideoSource, milliseconds: number): Promise<VideoFrame> {
  const src = await playableUri(source);
  try {
    // The properties are set in this order, and `crossOrigin` has to come before `src`: a film
    // loaded from another site without it would taint the canvas, and `toDataURL` would throw.
    const video = Object.assign(document.createElement('video'), { muted: true, crossOrigin: 'anonymous', src });
    await reach(video, 'loadeddata');
    video.currentTime = milliseconds / 1000;
    await reach(video, 'seeked');

    // Only ever shrinks: 1920 × 1080 becomes 1280 × 720, while 640 × 360 stays as it is.
    const scale = Math.min(1, LONGEST_SIDE / Math.max(video.videoWidth, video.videoHeight));
    const size = { width: Math.round(video.videoWidth * scale), height: Math.round(video.videoHeight * scale) };
    const canvas = Object.assign(document.createElement('canvas'), size);
    canvas.getContext('2d')?.drawImage(video, 0, 0, size.width, size.height);
    const dataUri = canvas.toDataURL('image/png');
    const path = URL.createObjectURL(await (await fetch(dataUri)).blob());
    return { path, mime: 'image/png', ...size, base64: dataUri.slice(dataUri.indexOf(',') + 1) };
  } finally {
    releaseUri(src, source);
  }
}
