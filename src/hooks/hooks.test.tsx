/*
 * Covers the life of the hook objects, from registering custom code to reading the slots it
 * changed, and the component that draws a replaceable part. Custom code has to be registered
 * before the first read, because that read runs it and closes registration. All tests work on the
 * same setup record, which is put back to its defaults before each one. The last group renders
 * `HookComponent` with a recording mock, to see which part is drawn, with which inputs and how
 * often.
 */
import { render } from '@testing-library/react-native';
import { Text } from 'react-native';
import { closeAlerts, pressAlert, shownAlert } from '@/platform/testing';
import {
  getExternalCodeSetup,
  getHookApiByName,
  HookComponent,
  registerCustomCode,
  resetExternalCodeSetup,
  type ExternalCodeSetup,
} from '.';

/** Starts the app's hooks with a piece of custom code, as a build does. */
const startWith = (customCode: (setup: ExternalCodeSetup) => unknown) => {
  registerCustomCode(customCode);
  return getExternalCodeSetup();
};

// Besides restoring the slots, this opens registration again, which `startWith` depends on.
beforeEach(resetExternalCodeSetup);

describe('custom code', () => {
  it('runs once, and may ask for the hook objects itself', () => {
    // The nested call is the point here: the code is marked as applied before it runs, so asking
    // for the setup inside it returns the record and doesn't start it again.
    const customCode = jest.fn(() => getExternalCodeSetup());
    const setup = startWith(customCode);
    expect(getExternalCodeSetup()).toBe(setup);
    expect(customCode.mock.calls).toEqual([[setup]]);
    expect(customCode).toHaveReturnedWith(setup);
  });

  it('is refused once a part of the app has read its hooks', () => {
    // Reading closes registration even when there was no custom code to run.
    getExternalCodeSetup();
    expect(() => registerCustomCode(jest.fn())).toThrow('too late');
  });

  it('leaves a working app when it fails', () => {
    const devSession = { reload: jest.fn(), end: jest.fn() };
    const customCode = ({ blogApi }: ExternalCodeSetup) => {
      // Called before the error, so the slot stays changed: a failure stops custom code where it
      // is and undoes nothing.
      blogApi.hideSearch();
      throw new Error('No such screen');
    };
    for (const [button, answer] of [
      ['Reload Bundle', devSession.reload],
      ['End Session', devSession.end],
    ] as const) {
      // The failure is shown by the first read only, so each button needs a fresh start to get an
      // alert of its own.
      resetExternalCodeSetup();
      registerCustomCode(customCode, () => devSession);
      expect(getExternalCodeSetup().blogApi.showSearch).toBe(false);
      expect(shownAlert()).toEqual({
        title: 'Error Occurred',
        message: 'No such screen',
        buttons: ['Reload Bundle', 'End Session'],
      });
      pressAlert(button);
      expect(answer).toHaveBeenCalledTimes(1);
    }
    closeAlerts();
  });
});

describe('hook objects', () => {
  it('have defaults under which the app is as built', () => {
    const { forumsHooksApi, courseSingleApi, configApi, questionApiHooks } = getExternalCodeSetup();
    const params = { page: 1 };
    expect(forumsHooksApi.ForumItemComponent).toBeUndefined();
    // `toBe` asks for the very same object: the default filter returns its first argument and
    // makes no copy.
    expect(forumsHooksApi.fetchParamsFilter(params, {} as any)).toBe(params);
    expect(courseSingleApi.isCourseStatusHidden({}, true, {})).toBe(false);
    expect(configApi.guestLoginEnabled).toBe(true);
    expect(questionApiHooks.imageSize(false, 280)).toBe(280);
  });

  it('take what custom code sets, also by an operation taken off its object; the last call wins', () => {
    // The setters are taken off their object here, which works because each one is bound to its
    // slot when the hook object is made.
    const { forumsHooksApi } = startWith(({ forumsHooksApi: { setFetchParamsFilter, setDefaultFilter } }) => {
      setDefaultFilter('mine');
      setDefaultFilter('new');
      setFetchParamsFilter((params, { filter }) => ({ ...params, filter }));
    });
    expect(forumsHooksApi.defaultFilter).toBe('new');
    expect(forumsHooksApi.fetchParamsFilter({ page: 2 }, { filter: 'new' } as any)).toEqual({ page: 2, filter: 'new' });
  });

  it('know translations by both names', () => {
    // Written under one name and read under the other, since both keys hold a single object.
    const { translationApi } = startWith(({ tranlsationApi }) =>
      tranlsationApi.addCustomTranslations({ hello: 'Moin' }),
    );
    expect(translationApi.customTranslations).toEqual([{ hello: 'Moin' }]);
  });

  it('gather or replace, each as its operation promises', () => {
    const [first, second] = ['First', 'Second'].map((title) => ({ title, onPress: jest.fn() }));
    const setup = startWith(({ configApi, shakeManagerApi, cssApi, entryPointApi }) => {
      configApi.provideCustomFeatures({ followingEnabled: false });
      // The cast allows an argument to be passed; it has no effect, and the flag is expected to be
      // true all the same.
      (configApi.setTrackPlayerEnabled as (isEnabled: boolean) => void)(false);
      shakeManagerApi.addMenuItems([first!]);
      // Unlike the entry point functions below, which add up, menu items and custom colours keep
      // just what the last call gave.
      shakeManagerApi.addMenuItems([second!]);
      cssApi.addCustomColors({ authBg: 'red' });
      cssApi.addCustomColors({ regBg: 'blue' });
      entryPointApi.addEntryPointFunction(first!.onPress);
      entryPointApi.addEntryPointFunction(second!.onPress);
    });
    expect(setup.configApi.features).toEqual({ followingEnabled: false, friendshipEnabled: true });
    expect(setup.configApi.trackPlayerEnabled).toBe(true);
    expect(setup.shakeManagerApi.menuItems).toEqual([second]);
    expect(setup.cssApi.customColors).toEqual({ regBg: 'blue' });
    expect(setup.entryPointApi.entryPointFunctions).toEqual([first!.onPress, second!.onPress]);
  });

  it('let a listener go once for each time it was added', () => {
    const { storeApi } = getExternalCodeSetup();
    const [listener, other] = [jest.fn(), jest.fn()];
    const remove = storeApi.addOnStoreCreateListener(listener);
    storeApi.addOnStoreCreateListener(other);
    storeApi.addOnStoreCreateListener(listener);
    // From [listener, other, listener] this takes the first match, at position 0, and leaves
    // [other, listener].
    remove();
    // A second call does nothing. If it searched the list again, it would take out the listener's
    // other registration.
    remove();
    expect(storeApi.storeCreateListeners).toEqual([other, listener]);
  });

  it('are found by name', () => {
    const { quizApi } = getExternalCodeSetup();
    expect(getHookApiByName('quizApi')).toBe(quizApi);
    // 'toString' is inherited by every plain object, so a lookup that didn't ask for own keys
    // would return a function.
    expect(['noSuchApi', 'toString', undefined].map(getHookApiByName)).toEqual([undefined, undefined, undefined]);
  });
});

describe('HookComponent', () => {
  // Both parts report to this one mock, so its calls show the draws in order, whichever part made
  // them.
  const shown = jest.fn();
  const BuiltIn = (inputs: object) => {
    shown(inputs);
    return <Text>built in</Text>;
  };
  const Own = (inputs: object) => {
    shown(inputs);
    return <Text>own</Text>;
  };
  // The mock outlives a single test, and the call counts below would otherwise include earlier
  // draws.
  beforeEach(() => shown.mockClear());

  it('draws the custom part, or else the built-in one, with the inputs it was given', async () => {
    const screen = await render(<HookComponent Default={BuiltIn} Custom={Own} title="A" />);
    expect(screen.getByText('own')).toBeTruthy();
    await screen.rerender(<HookComponent Default={BuiltIn} title="B" />);
    expect(screen.getByText('built in')).toBeTruthy();
    await screen.rerender(<HookComponent Default={BuiltIn}>child</HookComponent>);
    // The exact inputs matter: `Default` and `Custom` are held back from the part, while children
    // are passed on like any other input.
    expect(shown.mock.calls).toEqual([[{ title: 'A' }], [{ title: 'B' }], [{ children: 'child' }]]);
    // With neither part given, nothing is drawn.
    await screen.rerender(<HookComponent title="C" />);
    expect(screen.toJSON()).toBeNull();
  });

  it('draws anew only when an input changes', async () => {
    const screen = await render(<HookComponent Default={BuiltIn} title="A" />);
    // Equal inputs are skipped by `memo`, which compares them one by one by identity. An object or
    // function written inline would count as changed and draw again.
    await screen.rerender(<HookComponent Default={BuiltIn} title="A" />);
    expect(shown).toHaveBeenCalledTimes(1);
  });
});
