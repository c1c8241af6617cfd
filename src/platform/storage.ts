export type StoredValue = string | boolean;

/** Small named values that outlive the process, read and written at once. */
export type EncryptedStorage = {
  /** Undefined where the key is absent or holds a truth value. */
  getString(key: string): string | undefined;
  /** Undefined where the key is absent or holds a text. */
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
};

export async function openStorage(_id: string, _encryptionKey: string): Promise<EncryptedStorage> {
  throw new Error('Being written');
}

export const legacyStorage: LegacyStorage = {
  keys: async () => [],
  get: async () => null,
};
