/*
 * Gets a file of the site onto the phone and passes it to the member. `shareToFiles` first asks
 * for permission, then takes a copy that is already there or downloads one, and leaves the rest to
 * `handOver`. That tries the photo library for pictures and films, then the share sheet on iOS, or
 * the downloads and a viewer on Android. A failure after the permission step ends in one alert.
 */
import { t } from '@/i18n';
import { viewFile } from '@/platform/documents';
import { deleteFile } from '@/platform/files';
import { saveToDownloads, saveToGallery } from '@/platform/gallery';
import { openSettings } from '@/platform/links';
import { apiLevel, isAndroid } from '@/platform/os';
import { share } from '@/platform/share';
import { AppAlert } from '../overlays/AppAlert';
import { FILE_TYPE_WHITELIST_ANDROID } from './fileTypes';
import {
  checkAndRequestIOSPhotoSavePermission,
  checkStorageWritePermission,
  requestFileWritePermission,
} from './permissions';
import { downloadSiteFile, findSiteFile, passedOnDirectory } from './siteFiles';

interface Callbacks {
  /**
   * Called only when a download starts, not when a copy is already there.
   */
  beginCallback?: () => unknown;
  /** In percent. */
  progressCallback?: (percent: number) => unknown;
  /**
   * Called once the file is on the phone, before it is handed over.
   */
  doneCallback?: () => unknown;
  /**
   * Called when the download or the handing over fails, but not when a permission is missing.
   */
  failCallback?: () => unknown;
}

const ANDROID_10 = 29;

const isPictureOrFilm = (name: string) => /\.(jpe?g|png|mp4|mov)$/i.test(name);

/** Whoever keeps the app away from their photos can still have a document. */
const isAllowed = async (name: string) => {
  if (!isAndroid) return !isPictureOrFilm(name) || checkAndRequestIOSPhotoSavePermission();
  if (apiLevel >= ANDROID_10) return true;
  return (await checkStorageWritePermission()) || (await requestFileWritePermission()) === 'granted';
};

const tellWhatIsMissing = () =>
  AppAlert.alert(
    t('media:tqMediaMissingPhotosPermissionTitle'),
    t('media:tqMediaMissingPhotosPermissionMessage'),
    isAndroid
      ? [
          { text: t('common:not_now'), style: 'cancel' },
          { text: t('common:enable_access'), onPress: () => void openSettings().catch(() => {}) },
        ]
      : undefined,
  );

/**
 * Turns a failure into `false`, so that `handOver` can go on to the next way.
 */
const succeeds = (work: Promise<unknown>) =>
  work.then(
    () => true,
    () => false,
  );

const isShownByAndroid = (name: string) =>
  FILE_TYPE_WHITELIST_ANDROID.some((type) => name.toLowerCase().endsWith(type) && name.length > type.length);

/** Into the photo library or, on Android, the downloads and an app that shows it. On iOS the person says where. */
const handOver = async (file: string) => {
  const name = decodeURIComponent(file.split('/').at(-1)!);
  if (isPictureOrFilm(name) && (await succeeds(saveToGallery(file)))) {
    // Only the copy made for passing on goes; one that the member opened stays for the next time.
    if (file.startsWith(passedOnDirectory)) await succeeds(deleteFile(file));
    return;
  }
  // A picture that the library didn't take ends up here too.
  if (!isAndroid) return share({ title: 'Share file', url: file });
  const isSaved = await succeeds(saveToDownloads(file));
  const isShown = isShownByAndroid(name) && (await succeeds(viewFile(file)));
  // Either place is enough. The error reaches the `catch` in `shareToFiles`.
  if (!isSaved && !isShown) throw new Error('The file is in no place where the member finds it');
};

/** Downloads a file of the site and gives it to the member. */
export const shareToFiles = async (
  url: string,
  token: string | undefined,
  name: string,
  /** Both phones' share sheets always offer to save the file. */
  _saveToFiles = true,
  callbacks: Callbacks = {},
  forceDownload = false,
): Promise<void> => {
  if (!(await isAllowed(name))) return tellWhatIsMissing();
  const kept = { url, name, token, onProgress: callbacks.progressCallback };
  const wanted = { ...kept, directory: passedOnDirectory };
  try {
    // What the member has opened, or has from a course, saves a download; next comes a copy from
    // earlier sharing.
    let file = forceDownload ? undefined : ((await findSiteFile(kept)) ?? (await findSiteFile(wanted)));
    if (!file) {
      callbacks.beginCallback?.();
      file = await downloadSiteFile(wanted);
    }
    callbacks.doneCallback?.();
    await handOver(file);
  } catch {
    callbacks.failCallback?.();
    AppAlert.alert('Download failed');
  }
};
