import * as Font from 'expo-font';
import { isAndroid, isIos } from '../os';
import { phoneModule } from '../phoneModule';

/** Makes a font file, of the phone or of the web, usable under a family name. */
export const registerFont = (family: string, uri: string): Promise<void> => Font.loadAsync({ [family]: { uri } });

/** Android answers with this font for every name that it doesn't know, so it can't be asked for it. */
const isDefaultFont = (family: string) => isAndroid && /^(roboto|sans-serif)$/i.test(family);

/** Whether texts can be drawn in this family: one of the phone's, of the app's, or a registered one. */
export const hasFont = (family: string): boolean =>
  isDefaultFont(family) ||
  Font.isLoaded(family) ||
  Font.getLoadedFonts().includes(family) ||
  phoneModule?.isFontAvailable(family) === true;

/** Registers a font file that came with the app: what `import face from './Face.ttf'` gives. */
export const registerBundledFont = (family: string, file: number): Promise<void> => Font.loadAsync(family, file);

/** The names of the phone's fonts. Only iOS tells them. */
export const getAllAvailableFonts = async (): Promise<string[]> => (isIos && phoneModule?.getAllAvailableFonts()) || [];
