/** Makes a font file, of the phone or of the web, usable under a family name. */
export async function registerFont(_family: string, _uri: string): Promise<void> {
  throw new Error('Being written');
}

/** Whether texts in this family are drawn in it. */
export function hasFont(_family: string): boolean {
  return false;
}
