export { GifSelector } from './GifSelector';
export { GifVideoPlayer } from './GifVideoPlayer';
