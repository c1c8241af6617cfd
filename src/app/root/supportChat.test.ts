/*
 * Checks that, when the app starts again while an administrator sees it as another member, the
 * support chat is told the administrator's id, once.
 */
import { setUpApp } from '@/app/testing';
import { viewAsSwitchSuccess } from '@/auth/viewAs/actions';
import * as chat from '@/platform/supportChat';
import { buildConfig } from '@/store/config';

const app = setUpApp();
afterEach(() => jest.restoreAllMocks());

test('the support chat knows an administrator also where the app starts while they see it as a member', async () => {
  await app.launch();
  await app.logIn(app.site.logins.administrator);
  app.store.dispatch(viewAsSwitchSuccess({ id: 3, name: 'Amina' }));
  // The spy comes after the first launch and the login, so it counts only what the second launch
  // does.
  const identify = jest.spyOn(chat, 'identifyChatUser').mockResolvedValue();
  jest.spyOn(chat, 'updateChatUser').mockResolvedValue();
  const intercom = { is_enabled_ios: true, is_enabled_android: true, intercom_app_id: 'garden' };
  jest.replaceProperty(buildConfig, 'intercom', { ...buildConfig.intercom, ...intercom });
  await app.launch();
  expect(identify.mock.calls).toEqual([[{ userId: '2' }]]);
});
