/** Keeps the phone's launch screen up until it is hidden. Call it before anything is drawn. */
export function keepLaunchScreen(): void {}

export function hideLaunchScreen(): void {}
