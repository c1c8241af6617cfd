import * as Font from 'expo-font';
import { viewableUri } from '../files';

const registered = new Set<string>();

export async function registerFont(family: string, uri: string): Promise<void> {
  if (registered.has(family)) return;
  const address = await viewableUri(uri);
  // Each file is one face of a family: in any weight it is drawn as it is, not thickened once more.
  const face = new FontFace(family, `url(${JSON.stringify(address)})`, { weight: '1 1000' });
  document.fonts.add(await face.load());
  registered.add(family);
}

/** A browser doesn't tell its fonts, but a text has another width where one is there. */
function isInstalled(family: string) {
  const pen = document.createElement('canvas').getContext('2d')!;
  const widthIn = (font: string) => {
    pen.font = `40px ${font}`;
    return pen.measureText('mmmmwwwiil10').width;
  };
  return ['monospace', 'serif'].some((other) => widthIn(`${JSON.stringify(family)}, ${other}`) !== widthIn(other));
}

export const hasFont = (family: string): boolean => registered.has(family) || isInstalled(family);

export const registerBundledFont = (family: string, file: number): Promise<void> => Font.loadAsync(family, file);

export const getAllAvailableFonts = async (): Promise<string[]> => [];
