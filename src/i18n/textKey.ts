import type { en } from './en';

type English = typeof en;

/** A key of the built-in English texts, as in "forums:closed". */
export type TextKey = {
  [Namespace in keyof English]: `${Namespace}:${keyof English[Namespace] & string}`;
}[keyof English];

/**
 * A key that the compiler can't check: it is built at run time, or comes from the site or from custom code.
 * `t` shows a key that has no text as it is, so a ready text may pass here too.
 */
export const builtKey = (key: string) => key as TextKey;
