import { readCppMembers } from '../installed/cpp.ts';
import type { Hermes } from '../hermes.ts';
import { createObject } from './object.ts';

const inLibrary = (files: string) => readCppMembers(`node_modules/${files}`, /\bobj,\s*"(\w+)"/g);

/**
 * Functions that animate and answer gestures run in a JavaScript of their own on the phone, beside the app's. Here that
 * one never runs: the app's own side reads the values that it began with.
 */
export function installWorklets(hermes: Hermes) {
  const worklets = inLibrary('react-native-worklets/Common/cpp/worklets/NativeModules/JSIWorkletsModuleProxy.cpp');
  const reanimated = inLibrary('react-native-reanimated/Common/cpp/reanimated/NativeModules/ReanimatedModuleProxy.cpp');
  const made = [...worklets.keys()].filter((name) => name.startsWith('create'));
  const answers = Object.fromEntries(made.map((name) => [name, () => ({})]));
  Object.assign(hermes.global, {
    __RUNTIME_KIND: 1,
    _WORKLET: false,
    __workletsModuleProxy: createObject(hermes, worklets, { ...answers, getStaticFeatureFlag: () => false }),
    __reanimatedModuleProxy: createObject(hermes, reanimated, {
      getStaticFeatureFlag: () => false,
      registerEventHandler: () => 1,
      subscribeForKeyboardEvents: () => 1,
      registerSensor: () => 1,
    }),
  });
}
