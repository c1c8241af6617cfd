/*
 * Checks when a permission request really asks and when the known answer is enough. Each row sets
 * what the mocked libraries know, then compares the answer and the number of questions.
 */
import type * as Phone from './index';

const mockAsked = jest.fn();
let mockKnown = {};
/**
 * Grants whenever asked, so "granted" after a refusal shows that the question was put.
 */
const mockRequest = (what: string) => async () => {
  mockAsked(what);
  return { granted: true, canAskAgain: true };
};
jest.mock('expo-notifications', () => ({
  // Reads the variable at each call, which lets every row replace it after the mock is set up.
  getPermissionsAsync: async () => mockKnown,
  requestPermissionsAsync: mockRequest('notifications'),
}));
jest.mock('expo-image-picker', () => ({
  getCameraPermissionsAsync: async () => mockKnown,
  requestCameraPermissionsAsync: mockRequest('camera'),
}));

const granted = { granted: true, canAskAgain: true };
const refused = { granted: false, canAskAgain: true };
const refusedForGood = { granted: false, canAskAgain: false };

test.each([
  ['notifications', granted, 'granted', 0],
  ['notifications', refused, 'granted', 1],
  ['notifications', refusedForGood, 'blocked', 0],
  ['camera', granted, 'granted', 0],
  // It may stand on "Ask every time" by now.
  ['camera', refusedForGood, 'granted', 1],
] as const)('%s that stand at %j', async (permission, known, answer, questions) => {
  mockAsked.mockClear();
  mockKnown = known;
  const { requestPermission } = jest.requireActual<typeof Phone>('./index');
  expect(await requestPermission(permission)).toBe(answer);
  expect(mockAsked).toHaveBeenCalledTimes(questions);
});
