import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

/** Each reason keeps the screen awake until it is released. */
export const keepAwake = (reason: string): void => void activateKeepAwakeAsync(reason).catch(() => {});
export const letSleep = (reason: string): void => void deactivateKeepAwake(reason).catch(() => {});
