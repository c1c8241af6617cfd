/*
 * Loads the module anew for each start, over mocked storage that outlives it as a phone's does the
 * app. The starts build on each other, so their order matters.
 */
import type * as Phone from './index';

const mockNotes = new Map<string, string>();
let mockMetrics: object | null = null;

jest.mock('react-native-mmkv', () => ({
  createMMKV: () => ({
    getString: (key: string) => mockNotes.get(key),
    set: (key: string, value: string) => mockNotes.set(key, value),
  }),
}));
jest.mock('react-native-safe-area-context', () => ({
  // A getter, so that each fresh load sees the metrics set just before.
  get initialWindowMetrics() {
    return mockMetrics;
  },
}));

test('an app that was started unseen or sideways counts on the upright window of an earlier run', () => {
  const start = (metrics: object | null) => {
    jest.resetModules();
    mockMetrics = metrics;
    return jest.requireActual<typeof Phone>('./index').windowInsets;
  };
  const insets = { top: 59, left: 0, right: 0, bottom: 34 };
  const sideways = { insets: { top: 0, left: 59, right: 59, bottom: 21 }, frame: { width: 852, height: 393 } };
  expect(start(null)).toBeUndefined();
  expect(start({ insets, frame: { width: 393, height: 852 } })).toEqual(insets);
  expect(start(null)).toEqual(insets);
  // 852 by 393 is wider than high, so nothing is stored and the upright insets remain.
  expect(start(sideways)).toEqual(insets);
  expect(start(null)).toEqual(insets);
});
