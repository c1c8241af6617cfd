/*
 * Checks which token the chat service is sent: on iOS the one from `getApnsToken`, with the passed
 * token ignored, and elsewhere the passed token itself.
 */
import Intercom from '@intercom/intercom-react-native';
import { isIos } from '../os';
import type * as Phone from './index';

jest.mock('@intercom/intercom-react-native', () => {
  const chat = { initialize: jest.fn(), sendTokenToIntercom: jest.fn() };
  return { __esModule: true, default: chat };
});
jest.mock('../push', () => ({ getApnsToken: async () => '0a1b' }));

const { setChatPushToken } = jest.requireActual<typeof Phone>('./index');

it('tells the chat by which token it reaches this phone', async () => {
  await setChatPushToken('firebase:token');
  expect(jest.mocked(Intercom).sendTokenToIntercom.mock.calls).toEqual([[isIos ? '0a1b' : 'firebase:token']]);
});
