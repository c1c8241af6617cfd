/*
 * Waits for the theme's font manager and turns whatever it throws into the error record by which a
 * start tells where and how it failed.
 */
import type { AppSettings } from '@/api/records';
import { FontManager, type FontSettings } from '@/ui/theme';
import type { InitialisationError } from './appInitialisation';

/** Gives the settings back once their fonts can be drawn. */
export const loadFontsDynamic = async <Loaded extends AppSettings>(settings: Loaded): Promise<Loaded> => {
  try {
    return await new FontManager().loadFonts(settings as Loaded & FontSettings);
  } catch (error) {
    // A falsy reason becomes an empty object.
    const failure: InitialisationError = {
      errorPlace: 'fontloading',
      errorType: 'dynamicFontLoadingError',
      error: error || {},
    };
    throw failure;
  }
};
