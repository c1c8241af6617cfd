import { phoneModule } from '../phoneModule';

// Only builds of the type "dev" have the switch: no other ever runs code that was not shipped with it.

/** Makes a downloaded script bundle known under a name. */
export async function registerBundle(name: string, fileUri: string): Promise<void> {
  phoneModule?.registerBundle(name, fileUri);
}

/** Chooses the bundle that runs from the next start on; the empty name is the one shipped with the app. */
export async function setActiveBundle(name: string): Promise<void> {
  phoneModule?.setActiveBundle(name);
}

export const getActiveBundle = async (): Promise<string> => phoneModule?.getActiveBundle() ?? '';
