/*
 * The sizes are computed once, when their module loads, so the window is mocked first and the
 * module required only afterwards.
 */
import { Dimensions } from 'react-native';
import type * as Sizes from './sizes';

test('in a low window the editor is no smaller when it is dragged open', () => {
  jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 320, height: 500, scale: 2, fontScale: 1 });
  const { EDITOR_MAX_HEIGHT, EDITOR_MIN_HEIGHT } = jest.requireActual<typeof Sizes>('./sizes');
  expect(EDITOR_MAX_HEIGHT).toBeGreaterThanOrEqual(EDITOR_MIN_HEIGHT);
});
