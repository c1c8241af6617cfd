// Checked by tsc and never run: each line under `@ts-expect-error` is a mistake that must not compile.
import { HookComponent } from './HookComponent';

declare const Title: (props: { title: string; lines?: number }) => null;

export const right = <HookComponent Default={Title} title="Tea" onlyForCustomCode={1} />;
export const withoutDefault = <HookComponent Custom={Title} anything={1} />;

// @ts-expect-error: `title` is missing
export const misspelt = <HookComponent Default={Title} titel="Tea" />;
// @ts-expect-error: `lines` is a number
export const wrongType = <HookComponent Default={Title} title="Tea" lines="2" />;
