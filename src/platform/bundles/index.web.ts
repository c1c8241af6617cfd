// A browser runs the page's own script: the switch works, and the app stays the same.

const bundles = new Map<string, string>();
let active = '';

export const registerBundle = async (name: string, fileUri: string): Promise<void> => void bundles.set(name, fileUri);

export async function setActiveBundle(name: string): Promise<void> {
  if (name && !bundles.has(name)) throw new Error(`No bundle "${name}"`);
  active = name;
}

export const getActiveBundle = async (): Promise<string> => active;
