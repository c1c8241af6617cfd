import { en } from './en';
import type { FlatTexts } from './tables';

/**
 * Texts that a build sets for the screens and alerts that show while `t` can't be relied on: flat keys of the
 * `tqAppBuildTime` namespace. This build sets none.
 */
export const buildTimeTranslations: Record<string, FlatTexts | ''> = { en_US: '' };

type BuildTimeKey = keyof typeof en.tqAppBuildTime;

/** The build's own English text, if it has one. */
export function buildTimeText(key: BuildTimeKey): string | undefined {
  const texts = buildTimeTranslations.en_US;
  return texts ? texts[`tqAppBuildTime.${key}`] : undefined;
}

/** English whatever the user's language: for alerts about a crash or a restart. */
export const plainEnglishText = (key: BuildTimeKey): string => buildTimeText(key) ?? en.tqAppBuildTime[key];
