import { Dimensions } from 'react-native';
import { isIos } from '@/platform/os';
import { DEVICE_HEIGHT } from './constants';

jest.mock('react-native-safe-area-context', () => ({
  initialWindowMetrics: { insets: { top: 24, right: 0, bottom: 48, left: 0 } },
}));

test('layouts are as high as the app, which on Android lies between the system’s bars', () => {
  const { height } = Dimensions.get('window');
  expect(DEVICE_HEIGHT).toBe(isIos ? height : height - 24 - 48);
});
