/*
 * Stands in for the encrypted store with plain maps in memory. The member names come from the C++
 * specs that the library ships, and the answers from here; `createObject` joins the two. Nothing
 * is written to disk, so each call of `installStorage` starts empty.
 */
import { readFileSync } from 'node:fs';
import { readCppMembers } from '../installed/cpp.ts';
import type { Hermes } from '../hermes.ts';
import { createObject, type Answers } from './object.ts';

/** The encrypted store. */
export function installStorage(hermes: Hermes) {
  const membersOf = (name: string) =>
    readCppMembers(
      `node_modules/react-native-mmkv/nitrogen/generated/shared/c++/Hybrid${name}Spec.cpp`,
      /registerHybridMethod\("(\w+)"/g,
    );
  const stores = new Map<string, Map<string, unknown>>();

  function createMMKV({ id }: { id: string }) {
    // Opening an id again finds the same map, so objects with one id see each other's values.
    const values = stores.get(id) ?? new Map<string, unknown>();
    stores.set(id, values);
    // A value of another type counts as missing: after `set('a', 5)`, `getNumber('a')` gives 5 and
    // `getString('a')` undefined.
    const getAs = (type: string) => (key: string) => (typeof values.get(key) === type ? values.get(key) : undefined);
    return createObject(hermes, membersOf('MMKV'), {
      getString: getAs('string'),
      getBoolean: getAs('boolean'),
      getNumber: getAs('number'),
      set: (key: string, value: unknown) => void values.set(key, value),
      remove: (key: string) => values.delete(key),
      contains: (key: string) => values.has(key),
      getAllKeys: () => [...values.keys()],
      clearAll: () => values.clear(),
      addOnValueChangedListener: () => ({ remove: () => undefined }),
    });
  }
  const answers: Record<string, Answers> = { MMKVFactory: { createMMKV }, MMKVPlatformContext: {} };
  hermes.global.NitroModulesProxy = {
    version: JSON.parse(readFileSync('node_modules/react-native-nitro-modules/package.json', 'utf8')).version,
    isHybridObject: () => false,
    box: (boxed: unknown) => ({ unbox: () => boxed }),
    createHybridObject: (name: string) => createObject(hermes, membersOf(name), answers[name]),
  };
}
