/*
 * Checks how the library's raw states become the app's, with NetInfo and the phone module mocked.
 * A test sets what the mock tells and reads it through the real functions. The phone mock is one
 * shared object, so a test can change its answer midway.
 */
import type { NetInfoState } from '@react-native-community/netinfo';
import type * as Phone from './index';

const mockTold = jest.fn();
const mockListeners = new Set<(state: NetInfoState) => void>();
jest.mock('@react-native-community/netinfo', () => ({
  configure: () => {},
  fetch: async () => mockTold(),
  // Nothing is awaited inside, so the listeners have heard by the time the timer's callback
  // returns.
  refresh: async () => mockListeners.forEach((listener) => listener(mockTold())),
  addEventListener: (listener: (state: NetInfoState) => void) => mockListeners.add(listener),
}));
const mockPhone: { isNetworkSuspended?: () => boolean } = {};
jest.mock('../phoneModule', () => ({ phoneModule: mockPhone }));

// The phone's own file.
const { getNetworkState, onNetworkChange } = jest.requireActual<typeof Phone>('./index.ts');

const stateFor = (told: object) => {
  mockTold.mockReturnValue(told);
  return getNetworkState();
};

test('a phone is offline only once it says so', async () => {
  // Android begins with this.
  expect(await stateFor({ type: 'unknown', isConnected: false })).toMatchObject({ isConnected: true });
  expect(await stateFor({ type: 'none', isConnected: false })).toMatchObject({ isConnected: false });
});

test('a mobile network without a signal is none until the signal is back', async () => {
  // Must come before the suspended reading below, whose five-second timer would otherwise run in
  // real time.
  jest.useFakeTimers();
  // iPhones have no such function, and never call the internet reachable.
  const cellular = { type: 'cellular', isConnected: true, isInternetReachable: false };
  expect(await stateFor(cellular)).toEqual({ isConnected: true, type: 'cellular' });
  mockPhone.isNetworkSuspended = () => true;
  expect(await stateFor(cellular)).toEqual({ isConnected: false, type: 'none' });
  mockPhone.isNetworkSuspended = () => false;
  const heard = jest.fn();
  onNetworkChange(heard);
  // A reading with the signal back leaves the pending timer alone; that timer's refresh is what
  // reaches the listener.
  await getNetworkState();
  jest.runAllTimers();
  expect(heard).toHaveBeenCalledWith({ isConnected: true, type: 'cellular' });
});
