/** What lies in the browser's storage. A counter in place of an `iv` marks words written while the page closed. */
export type Sealed = { iv?: Uint8Array<ArrayBuffer>; counter?: Uint8Array<ArrayBuffer>; data: BufferSource };

const BLOCK = 16;
const LAST_WORDS_SIZE = 4 * 1024 * 1024;

const toBytes = (value: unknown) => new TextEncoder().encode(JSON.stringify(value));

/** Closes values with a key, so that the raw storage shows none of them. */
export async function createSeal<Value>(secret: string) {
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(secret));
  const importKey = (name: string) => crypto.subtle.importKey('raw', digest, name, false, ['encrypt', 'decrypt']);
  const [key, counterKey] = await Promise.all([importKey('AES-GCM'), importKey('AES-CTR')]);

  async function close(value: Value): Promise<Sealed> {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    return { iv, data: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, toBytes(value)) };
  }

  /** Nothing for what was closed with another key. */
  async function open({ iv, counter, data }: Sealed): Promise<Value | undefined> {
    try {
      const opened = iv
        ? await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, data)
        : await crypto.subtle.decrypt({ name: 'AES-CTR', counter: counter!, length: 64 }, counterKey, data);
      return JSON.parse(new TextDecoder().decode(opened));
    } catch {
      return undefined;
    }
  }

  /**
   * A page that closes has no time for the browser's encryption, which answers later. The key stream for its last
   * words is therefore made ahead, and each part of it serves once.
   */
  async function prepareLastWords(): Promise<(value: Value) => Sealed | undefined> {
    const start = new Uint8Array(BLOCK);
    crypto.getRandomValues(start.subarray(0, 8));
    const algorithm = { name: 'AES-CTR', counter: start, length: 64 };
    const stream = new Uint8Array(await crypto.subtle.encrypt(algorithm, counterKey, new Uint8Array(LAST_WORDS_SIZE)));
    let used = 0;
    return (value) => {
      const data = toBytes(value);
      if (used + data.length > stream.length) return undefined;
      const counter = start.slice();
      new DataView(counter.buffer).setUint32(BLOCK - 4, used / BLOCK);
      for (let at = 0; at < data.length; at += 1) data[at]! ^= stream[used + at]!;
      used += Math.ceil(data.length / BLOCK) * BLOCK;
      return { counter, data };
    };
  }

  return { close, open, prepareLastWords };
}
