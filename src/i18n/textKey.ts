import type { en } from './en';

type English = typeof en;
type KnownKey = { [Namespace in keyof English]: `${Namespace}:${keyof English[Namespace] & string}` }[keyof English];

/** Any text will do, since keys are also built at run time; editors suggest the built-in ones. */
export type TextKey = KnownKey | (string & {});
