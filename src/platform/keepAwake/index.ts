import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

/** Each reason keeps the screen awake until it is released. */
export const keepAwake = (reason: string): void => void activateKeepAwakeAsync(reason).catch(() => {});
export const letSleep = (reason: string): void => void deactivateKeepAwake(reason).catch(() => {});

let uploads = 0;

/** Phones end an upload soon after they fall asleep, so the screen stays on until it has ended. */
export const whileAwake = <Answer>(upload: Promise<Answer>): Promise<Answer> => {
  const reason = `upload ${++uploads}`;
  keepAwake(reason);
  return upload.finally(() => letSleep(reason));
};
