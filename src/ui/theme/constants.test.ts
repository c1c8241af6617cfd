/*
 * Checks sizes that are worked out once, while the constants module loads; hence each test loads
 * it itself, after its window is set up.
 */
import { Dimensions } from 'react-native';
import { isIos } from '@/platform/os';
import type * as Constants from './constants';

jest.mock('react-native-safe-area-context', () => ({
  initialWindowMetrics: { insets: { top: 24, right: 0, bottom: 48, left: 0 } },
}));

const load = () => jest.requireActual<typeof Constants>('./constants');

test('layouts are as high as the app, which on Android lies between the system’s bars', () => {
  const { height } = Dimensions.get('window');
  expect(load().DEVICE_HEIGHT).toBe(isIos ? height : height - 24 - 48);
});

test('layouts are upright, also when the app has started on a phone held sideways', () => {
  // Otherwise the copy measured earlier would come back. React Native is then required anew, since
  // the fresh module reads that instance's `Dimensions`.
  jest.resetModules();
  const { Dimensions: screen } = require('react-native') as { Dimensions: typeof Dimensions };
  jest.spyOn(screen, 'get').mockReturnValue({ width: 844, height: 390, scale: 2, fontScale: 1 });
  // The shorter side, 390, becomes the width; on Android the height is 844 - 72 = 772.
  expect(load()).toMatchObject({ DEVICE_WIDTH: 390, DEVICE_HEIGHT: isIos ? 844 : 844 - 24 - 48 });
});
