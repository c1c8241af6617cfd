/** Hands an address to the system: a browser, the mail program, the telephone. Fails when nothing can open it. */
export async function openUrl(_url: string): Promise<void> {
  throw new Error('Being written');
}

export async function canOpenUrl(_url: string): Promise<boolean> {
  throw new Error('Being written');
}

/** The address that started the app, if one did. */
export async function getInitialUrl(): Promise<string | null> {
  throw new Error('Being written');
}

/** Calls with each address that is opened with the running app. Returns what ends it. */
export function onUrl(_listener: (url: string) => void): () => void {
  throw new Error('Being written');
}

/** Opens the app's page in the system settings. */
export async function openSettings(): Promise<void> {
  throw new Error('Being written');
}
