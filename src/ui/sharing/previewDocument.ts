import type { Translate } from '@/i18n';
import { viewFile } from '@/platform/documents';
import { viewableUri } from '@/platform/files';
import { measureImage } from '@/platform/images';
import { AppAlert } from '../overlays/AppAlert';
import { getUrlFileFormat, previewName } from './fileTypes';
import { retryPromise } from '@/lib/functions';
import { DEVICE_HEIGHT, DEVICE_WIDTH, NAV_HEIGHT } from '../theme';
import { shareToFiles } from './shareToFiles';
import { downloadSiteFile, findSiteFile } from './siteFiles';

interface Preview {
  url: string;
  token?: string;
  t: Translate;
  /** The name to save the file under. */
  localName: string;
  beginCallback?: () => unknown;
  /** In percent. */
  progressCallback?: (percent: number) => unknown;
  /** Gets the address of a small picture that the caller is to show itself. */
  doneCallback?: (picture?: string) => unknown;
  failCallback?: () => unknown;
  /** Which attempt this is. */
  attempts?: number;
  /** Leaves small pictures to the caller. */
  skipOpeningImages?: boolean;
  /** Whether the member has left what they opened the file from. It opens over nothing else. */
  hasLeft?: () => boolean;
}

const MOST_ATTEMPTS = 3;
const NO_APP = 'No app associated with this mime type';

const extensionOf = (name: string) => getUrlFileFormat(name)?.extension ?? '';

const isSmallPicture = async (name: string, address: string) => {
  if (!/^(jpe?g|png)$/.test(extensionOf(name))) return false;
  const size = await measureImage(address);
  return size !== undefined && (size.width < DEVICE_WIDTH / 2 || size.height < (DEVICE_HEIGHT - NAV_HEIGHT) / 2);
};

const isUnknownKind = (error: unknown) => error instanceof Error && error.message === NO_APP;

const tellFailure = ({ url, token, t, localName }: Preview, error: unknown) => {
  const message = isUnknownKind(error) ? 'documents:previewFailedMessageLong' : 'documents:previewFailedMessageShort';
  AppAlert.alert(t('documents:previewFailed'), t(message), [
    { text: t('common:download'), onPress: () => void shareToFiles(url, token, localName, true, {}, true) },
    { text: t('common:cancel'), style: 'cancel' },
  ]);
};

/** Shows a file of the site in the phone's viewer, downloaded first where it isn't there yet. */
export const previewDocument = async (preview: Preview): Promise<void> => {
  const { url, token, localName, progressCallback, attempts = 1, skipOpeningImages = false } = preview;
  const wanted = { url, token, name: previewName(localName), onProgress: progressCallback };

  let isHeld = false;
  const getFile = async () => {
    preview.beginCallback?.();
    const held = await findSiteFile(wanted);
    isHeld = held !== undefined;
    if (held) progressCallback?.(100);
    return held ?? downloadSiteFile(wanted);
  };
  const show = async (file: string) => {
    const address = await viewableUri(file);
    if (skipOpeningImages && (await isSmallPicture(wanted.name, address))) return preview.doneCallback?.(address);
    if (preview.hasLeft?.()) return undefined;
    await viewFile(file);
    preview.doneCallback?.();
  };
  try {
    const file = await retryPromise(getFile, MOST_ATTEMPTS - attempts + 1);
    await show(file).catch(async (error: unknown) => {
      if (!isHeld || isUnknownKind(error)) throw error;
      // The copy may be damaged.
      await show(await downloadSiteFile(wanted));
    });
  } catch (error) {
    preview.failCallback?.();
    tellFailure(preview, error);
  }
};
