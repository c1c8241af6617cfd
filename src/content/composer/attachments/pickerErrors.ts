/*
 * Turns an error from a picker into an alert, or into silence. `handlePickerErrors` goes by the
 * error's code alone: a cancelled pick ends quietly, a missing permission leads to
 * `offerSettings`, and other codes are looked up in a table with a general text as fallback. The
 * only thing remembered between calls is the first refusal of each source, which is kept in
 * `AppStorage`.
 */
import type { TextKey, Translate } from '@/i18n';
import { alert } from '@/platform/alert';
import { openSettings } from '@/platform/links';
import { AppStorage } from '@/store/persistence/storage';

/**
 * `pickers.ts` throws this as a code and the table below has it as a key, so both must use this
 * constant.
 */
export const EXCEEDS_MAX_SIZE_ERROR_MESSAGE = 'FILE_EXCEEDS_MAX_SIZE';

/** Also the key under which a first refusal is remembered. */
type Source = 'camera' | 'photos';
type Texts = [title: TextKey, message: TextKey];

const general: Texts = ['newReply:tqMediaErrorTitle', 'newReply:tqMediaErrorMessage'];
const textsByCode: Record<string, Texts> = {
  UNSUPPORTED_VIDEO: ['newReply:tqMediaErrorTitle', 'newReply:tqMediaErrorUnsupportedVideo'],
  E_LOW_MEMORY_ERROR: ['newReply:tqMediaErrorTitle', 'newReply:tqErrorLowPhoneMemory'],
  [EXCEEDS_MAX_SIZE_ERROR_MESSAGE]: ['media:sizeExceededErrorTitle', 'media:sizeExceededErrorMessage'],
  FILE_EXCEEDS_MAX_COUNT: ['media:countExceededErrorTitle', 'media:countExceededErrorMessage'],
};
const permissionTexts: Record<Source, Texts> = {
  camera: ['media:tqMediaMissingCameraPermissionTitle', 'media:tqMediaMissingCameraPermissionMessage'],
  photos: ['media:tqMediaMissingPhotosPermissionTitle', 'media:tqMediaMissingPhotosPermissionMessage'],
};

/**
 * A thrown string, null or an object without a code matches no case and ends at the general text.
 * A numeric code is compared as a string.
 */
export const codeOf = (error: unknown): string =>
  error instanceof Object && 'code' in error ? String(error.code) : '';

export const showGeneralError = (t: Translate) => alert(t(general[0]), t(general[1]));

/**
 * Camera and photos are remembered separately, so a refusal of one doesn't use up the silent first
 * time of the other.
 */
async function isFirstRefusal(source: Source) {
  if (await AppStorage.getItem(source)) return false;
  await AppStorage.setItem(source, 'TRUE');
  return true;
}

/** Who has just said no to the system's question isn't asked again at once. */
async function offerSettings(t: Translate, source: Source) {
  // If the storage fails, the refusal counts as a repeated one. The user then sees the offer
  // instead of nothing.
  if (await isFirstRefusal(source).catch(() => false)) return;
  const [title, message] = permissionTexts[source];
  alert(t(title), t(message), [
    { text: t('common:not_now'), style: 'cancel' },
    { text: t('common:enable_access'), onPress: () => void openSettings().catch(() => {}) },
  ]);
}

/** Says why a pick came to nothing. `size` and `count` are the limits that it had. */
export async function handlePickerErrors(
  error: unknown,
  t: Translate,
  size: number | undefined,
  source: Source,
  count = 0,
) {
  const code = codeOf(error);
  if (code === 'E_PICKER_CANCELLED') return;
  // The texts follow `source`, not which of the two codes arrived.
  if (code === 'E_NO_CAMERA_PERMISSION' || code === 'E_NO_LIBRARY_PERMISSION') return offerSettings(t, source);
  if (code === 'E_PICKER_CANNOT_RUN_CAMERA_ON_SIMULATOR') {
    return alert('Running on simulator', 'The camera cannot be used on a simulator');
  }
  // A code without an entry, such as `UNSUPPORTED_MEDIA`, gets the general text.
  const [title, message] = textsByCode[code] ?? general;
  alert(t(title), t(message, { size, count }));
}
