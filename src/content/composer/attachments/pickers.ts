/*
 * Opens the camera, the gallery or the document picker, and hands over what passes the checks.
 * `takePicture` and `pickImage` do their work inside `run`, which reports the end and turns every
 * error, from the picker or from the checks here, into an alert. The checks refuse by throwing an
 * error with a code, so their order decides which message is shown. `pickFile` has no limits and
 * handles its own errors, and `chooseSource` only asks and calls the opener that was chosen.
 */
import type { Translate } from '@/i18n';
import { actionSheet } from '@/platform/alert';
import { pickDocuments, type PickedDocument } from '@/platform/documents';
import { pickMedia, takeMedia, type GalleryOptions, type PickedMedia } from '@/platform/mediaPicker';
import { isImageExceedingCountLimit, isImageExceedingSizeLimit } from '@/ui/sharing/fileTypes';
import { codeOf, EXCEEDS_MAX_SIZE_ERROR_MESSAGE, handlePickerErrors, showGeneralError } from './pickerErrors';

interface Picking {
  t: Translate;
  /** In megabytes. A limit that is not given is none. */
  maxSize?: number;
  /**
   * It also goes to the gallery as `maxFiles`, and to the error text as the count.
   */
  uploadLimit?: number;
  /** What counts against `uploadLimit` already; without it nothing is counted. */
  uploadedImagesCount?: number;
  /** Called when the picker is done, however it went. */
  doneCallback?: () => void;
  /** Hears what the phone is still making ready, and at the end of nothing. */
  onPreparing?: (uris: string[]) => void;
  /** Laid over the picker's own options. */
  config?: GalleryOptions;
}

const optionsByType = {
  photo: { mediaType: 'photo', width: 1200, height: 1200 },
  video: { mediaType: 'video' },
  both: { mediaType: 'any' },
} as const;
type MediaType = keyof typeof optionsByType;

/**
 * Later entries win, so `config` can replace anything here, even `onPicked`. The cropper's texts
 * are added only if `config` asks for cropping.
 */
const pickerOptions = (type: MediaType, { t, config, onPreparing }: Picking): GalleryOptions => ({
  ...optionsByType[type],
  onPicked: onPreparing,
  ...(config?.cropping && {
    cropperToolbarTitle: t('common:tqMediaCropTitle'),
    loadingLabelText: t('common:tqMediaLoadingLabel'),
    cropperChooseText: t('common:tqMediaCropChoose'),
    cropperCancelText: t('common:tqMediaCropCancel'),
  }),
  ...config,
});

/**
 * The code makes a refusal look like a picker's own error, so `handlePickerErrors` treats both
 * alike.
 */
const refusal = (code: string) => Object.assign(new Error(code), { code });
const unsupported = (type: MediaType) => refusal(type === 'video' ? 'UNSUPPORTED_VIDEO' : 'UNSUPPORTED_MEDIA');
const isTooLarge = ({ size }: PickedMedia, { maxSize = Infinity }: Picking) => isImageExceedingSizeLimit(size, maxSize);

function checkCount(picked: number, { uploadedImagesCount, uploadLimit = Infinity }: Picking) {
  // A count of 0 is still counted; only a missing one skips the check. With 1 uploaded, 2 picked
  // and a limit of 2, the sum of 3 throws.
  if (uploadedImagesCount !== undefined && isImageExceedingCountLimit(uploadedImagesCount + picked, uploadLimit)) {
    throw refusal('FILE_EXCEEDS_MAX_COUNT');
  }
}

/**
 * The promise is fulfilled even after a refusal, so callers can't learn from it whether anything
 * was handed over. An error thrown by `handleSelection` also ends in an alert.
 */
async function run(pick: Picking, source: 'camera' | 'photos', work: () => Promise<void>) {
  try {
    // `doneCallback` runs before the error is handled, so it doesn't wait for an alert.
    await work().finally(pick.doneCallback);
  } catch (error) {
    await handlePickerErrors(error, pick.t, pick.maxSize, source, pick.uploadLimit);
  }
}

/** Opens the camera, and hands over what was taken if it is within the limits. */
export function takePicture(
  pick: Picking & { mediaType?: 'photo' | 'video'; handleSelection: (item: PickedMedia) => void },
) {
  const { mediaType = 'photo' } = pick;
  return run(pick, 'camera', async () => {
    // The empty list is sent on failure too, or a cancelled capture would leave items shown as
    // being prepared.
    const item = await takeMedia(pickerOptions(mediaType, pick)).finally(() => pick.onPreparing?.([]));
    checkCount(1, pick);
    if (isTooLarge(item, pick)) throw refusal(EXCEEDS_MAX_SIZE_ERROR_MESSAGE);
    // Either kind passes, whatever `mediaType` is. That only selects the code of the refusal.
    if (!/image|video/.test(item.mime)) throw unsupported(mediaType);
    pick.handleSelection(item);
  });
}

type Several = { config?: { multiple?: true }; handleSelection: (items: PickedMedia[]) => void };
type Single = { config: { multiple: false }; handleSelection: (item: PickedMedia) => void };
/**
 * Only an explicit false means a single item. Without a `config`, the handler gets an array.
 */
const isSingle = (pick: Several | Single): pick is Single => pick.config?.multiple === false;

/** Opens the gallery. Of several items, those that are too large are left out and the others handed over. */
export function pickImage(pick: Picking & { type?: MediaType } & (Several | Single)) {
  const { type = 'photo' } = pick;
  const selection: Several | Single = pick;
  return run(pick, 'photos', async () => {
    // These two are defaults: `pickerOptions` comes after them and ends with `config`, so
    // `multiple: false` from a caller wins.
    const options = { multiple: true, maxFiles: pick.uploadLimit, ...pickerOptions(type, pick) };
    const items = await pickMedia(options).finally(() => pick.onPreparing?.([]));
    // Everything picked counts here, including items that the size check drops afterwards.
    checkCount(items.length, pick);
    const kept = items.filter((item) => !isTooLarge(item, pick));
    const wanted = { photo: 'image', video: 'video', both: '' }[type];
    // One item of the wrong kind refuses the whole selection, unlike one that is too large. For
    // photos, "image/png" contains "image" and passes, while "video/mp4" doesn't.
    if (kept.some(({ mime }) => !mime.includes(wanted))) throw unsupported(type);

    // Several can be an empty array, when every item was too large. A single item is handed over
    // only if it is there.
    if (!isSingle(selection)) selection.handleSelection(kept);
    else if (kept[0]) selection.handleSelection(kept[0]);
    // This must follow the handover: of a small, a large and a small item, two are delivered and
    // then the alert explains the missing one.
    if (kept.length < items.length) throw refusal(EXCEEDS_MAX_SIZE_ERROR_MESSAGE);
  });
}

/**
 * `allowMultiSelection` decides what the handler receives. Left out, it means several.
 */
type FilePick = { t: Translate } & (
  | { allowMultiSelection?: true; handleDocSelection: (documents: PickedDocument[]) => void }
  | { allowMultiSelection: false; handleDocSelection: (document: PickedDocument) => void }
);

export async function pickFile(pick: FilePick) {
  const { t } = pick;
  const choice = await actionSheet([t('common:browse'), t('common:cancel')], 1, undefined, {
    title: t('common:selectFile'),
  });
  // Browse is at 0, so any other answer ends here before the picker opens.
  if (choice !== 0) return;
  try {
    const documents = await pickDocuments({ multiple: pick.allowMultiSelection !== false });
    if (pick.allowMultiSelection !== false) pick.handleDocSelection(documents);
    else if (documents[0]) pick.handleDocSelection(documents[0]);
  } catch (error) {
    // Closing the picker is no error and stays silent.
    if (codeOf(error) !== 'DOCUMENT_PICKER_CANCELED') showGeneralError(t);
  }
}

export interface MediaButtonEntry {
  key: 'gallery' | 'camera' | 'cancel';
  index: number;
  label: string;
}

/**
 * Cancel must stay last, because `chooseSource` gives the last position, here 2, as the cancel
 * index. The keys of the other two must match the names in `open`.
 */
const getMediaButtons = (t: Translate): MediaButtonEntry[] =>
  (['gallery', 'camera', 'cancel'] as const).map((key, index) => ({ key, index, label: t(`actionSheet:${key}`) }));

/** Asks where a photo or a video is to come from, and opens that picker. */
export async function chooseSource(t: Translate, open: { camera?: () => void; gallery?: () => void }, title?: string) {
  const entries = getMediaButtons(t);
  const labels = entries.map(({ label }) => label);
  const chosen = entries[await actionSheet(labels, entries.length - 1, undefined, { title })];
  // An index outside the list finds no entry, and a source without an opener does nothing.
  if (chosen && chosen.key !== 'cancel') open[chosen.key]?.();
}
