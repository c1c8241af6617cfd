export type Orientation = 'portrait' | 'landscape';
/** The colour of the symbols in a bar: dark ones on a light bar. */
export type BarContent = 'dark' | 'light';

/** Holds the screen in one orientation; "any" lets the phone decide again. */
export async function lockOrientation(_orientation: Orientation | 'any'): Promise<void> {}

/** Each reason keeps the screen awake until it is released. */
export function keepAwake(_reason: string): void {}
export function letSleep(_reason: string): void {}

export type StatusBar = { content?: BarContent; color?: string; hidden?: boolean };
/** Changes what is named and leaves the rest. */
export function setStatusBar(_bar: StatusBar): void {}

/** Android's bar at the bottom of the screen; iOS has none. */
export function setNavigationBar(_color: string, _content: BarContent): void {}
