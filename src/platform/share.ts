export type Shared = {
  /** Android writes it over the sheet; mail programs take it as the subject. */
  title?: string;
  message?: string;
  /** An address on the web, or the uri of a file on this device. */
  url?: string;
};

/** Opens the system's share sheet; false when it was closed without a choice (Android never tells). */
export async function share(_what: Shared): Promise<boolean> {
  throw new Error('Being written');
}
