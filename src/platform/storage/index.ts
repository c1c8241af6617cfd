import AsyncStorage from '@react-native-async-storage/async-storage';
import { createMMKV } from 'react-native-mmkv';

export type StoredValue = string | boolean;

/**
 * Small named values that outlive the process, read and written at once. A value is read as the kind that it was
 * set as: what the other getter says about it means nothing.
 */
export type EncryptedStorage = {
  getString(key: string): string | undefined;
  getBoolean(key: string): boolean | undefined;
  set(key: string, value: StoredValue): void;
  remove(key: string): void;
  clear(): void;
  keys(): string[];
};

/** The older store, which kept its texts unencrypted. */
export type LegacyStorage = {
  keys(): Promise<string[]>;
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
};

/** The key has at most 16 characters. */
export async function openStorage(id: string, encryptionKey: string): Promise<EncryptedStorage> {
  // After a sudden power-off it keeps what is whole. By itself it would discard everything.
  const entries = createMMKV({ id, encryptionKey, recoveryStrategy: 'recover-on-error' });
  return {
    getString: (key) => entries.getString(key),
    getBoolean: (key) => entries.getBoolean(key),
    set: (key, value) => entries.set(key, value),
    remove: (key) => void entries.remove(key),
    clear: () => entries.clearAll(),
    keys: () => entries.getAllKeys(),
  };
}

export const legacyStorage: LegacyStorage = {
  keys: async () => [...(await AsyncStorage.getAllKeys())],
  get: (key) => AsyncStorage.getItem(key),
  set: (key, value) => AsyncStorage.setItem(key, value),
};
