import type { NetInfoState } from '@react-native-community/netinfo';
import type * as Phone from './index';

const mockTold = jest.fn();
jest.mock('@react-native-community/netinfo', () => ({ configure: () => {}, fetch: async () => mockTold() }));

// The phone's own file.
const { getNetworkState } = jest.requireActual<typeof Phone>('./index.ts');

const stateFor = (told: Partial<NetInfoState>) => {
  mockTold.mockReturnValue(told);
  return getNetworkState();
};

test('a phone is offline only once it says so', async () => {
  // Android begins with this.
  expect(await stateFor({ type: 'unknown' as never, isConnected: false })).toMatchObject({ isConnected: true });
  expect(await stateFor({ type: 'none' as never, isConnected: false })).toMatchObject({ isConnected: false });
});
