// Checked by tsc and never run: each line under `@ts-expect-error` is a mistake that must not compile.
import { builtKey, t } from '.';

declare const status: string;

t('forums:closed');
t([builtKey(`group:${status}`), 'common:default']);

// @ts-expect-error: no such text
t('forums:clozed');
// @ts-expect-error: the namespace is missing
t('closed');
// @ts-expect-error: a built key goes through builtKey
t(`group:${status}`);
