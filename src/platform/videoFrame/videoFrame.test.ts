/*
 * Checks that `takeVideoFrame` loads a film a second time when the first load gives no frame, and
 * gives up after that. The library's answers come from `mockFrames`.
 */
import type * as Phone from './index';

// The phone's own file, on a library without films.
const { takeVideoFrame } = jest.requireActual<typeof Phone>('./index.ts');

const mockFrames = jest.fn();
jest.mock('expo-video', () => ({
  createVideoPlayer: () => ({ replaceAsync: async () => {}, generateThumbnailsAsync: mockFrames, release: () => {} }),
}));
jest.mock('expo-image-manipulator', () => ({
  SaveFormat: {},
  ImageManipulator: {
    manipulate: () => ({ renderAsync: async () => ({ saveAsync: async () => ({ uri: 'frame' }) }) }),
  },
}));

test('a film that is not in place yet is asked for its frame again', async () => {
  mockFrames.mockResolvedValueOnce([]).mockResolvedValueOnce(['frame']);
  expect(await takeVideoFrame({ uri: 'file:///film.mp4' }, 50)).toMatchObject({ path: 'frame' });
  // From here on each request finds no frame, so the second load is empty too and the call
  // rejects.
  mockFrames.mockResolvedValue([]);
  await expect(takeVideoFrame({ uri: 'file:///film.mp4' }, 50)).rejects.toThrow('no frame');
});
