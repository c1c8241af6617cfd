import { getExternalCodeSetup, registerCustomCode, resetExternalCodeSetup, type ExternalCodeSetup } from '.';

/** Starts the app's hooks with a piece of custom code, as a build does. */
const startWith = (customCode: (setup: ExternalCodeSetup) => unknown) => {
  resetExternalCodeSetup();
  registerCustomCode(customCode);
  return getExternalCodeSetup();
};

test('custom code runs once, against the one setup', () => {
  const customCode = jest.fn();
  const setup = startWith(customCode);
  expect(getExternalCodeSetup()).toBe(setup);
  expect(customCode.mock.calls).toEqual([[setup]]);
  expect(setup.storeApi.constructor.name).toBe('StoreApi');
  const { enableClearCache, setAchievementsParams } = setup.requestApi;
  enableClearCache();
  setAchievementsParams({ a: 1 });
  expect(setup.requestApi).toMatchObject({ isClearCacheEnabled: true, achievementsParams: { a: 1 } });
});
