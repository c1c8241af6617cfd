/**
 * Loads no fonts: registering just notes the family name, and hasFont knows those names until
 * resetFonts empties the set.
 */
const families = new Set<string>();

export const registerFont = async (family: string, _uri: string) => {
  families.add(family);
};
export const registerBundledFont = async (family: string, _file: number) => registerFont(family, '');
export const hasFont = (family: string) => families.has(family);
export const getAllAvailableFonts = async (): Promise<string[]> => [];

export const resetFonts = () => families.clear();
