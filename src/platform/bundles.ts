/** Makes a downloaded script bundle known under a name. */
export async function registerBundle(_name: string, _fileUri: string): Promise<void> {
  throw new Error('Being written');
}

/** Chooses the bundle that runs from the next start on; none is the one shipped with the app. */
export async function setActiveBundle(_name: string | null): Promise<void> {
  throw new Error('Being written');
}

export async function getActiveBundle(): Promise<string | null> {
  throw new Error('Being written');
}

export async function reloadBundle(): Promise<void> {
  throw new Error('Being written');
}
