import type { PickedDocument } from '../documents';
import type { GalleryOptions, PickedMedia } from '../mediaPicker';
import { PickerError, type PickerErrorCode } from '../mediaPicker/pickerError';
import { openTab } from '../standIns/tabs';

// The files of their names, for tests: the person picks what the test said, or closes the picker.

type Media = PickedMedia[] | PickerErrorCode;

let nextMedia: Media = 'E_PICKER_CANCELLED';
let prepared: Promise<unknown> | undefined;
let nextDocuments: PickedDocument[] = [];

/** What each picker was asked for, and what was put into the photo library. */
export const asked: { picks: GalleryOptions[] } = { picks: [] };

/** Big photos and films take the phone a while: they are handed over when `until` has resolved. */
export const willPick = (media: Media, until?: Promise<unknown>) => {
  nextMedia = media;
  prepared = until;
};
export const willPickDocuments = (documents: PickedDocument[]) => {
  nextDocuments = documents;
};

export function resetPickers() {
  willPick('E_PICKER_CANCELLED');
  willPickDocuments([]);
  asked.picks.length = 0;
}

async function pickMedia(options: GalleryOptions = {}): Promise<PickedMedia[]> {
  asked.picks.push(options);
  const [picked, until] = [nextMedia, prepared];
  willPick('E_PICKER_CANCELLED');
  if (typeof picked === 'string') throw new PickerError(picked);
  // A film is named only when it has been converted.
  if (options.mediaType === 'video') await until;
  options.onPicked?.(picked.map(({ path }) => path));
  await until;
  return picked;
}

export const mediaPicker = {
  pickMedia,
  takeMedia: async (options?: GalleryOptions) => (await pickMedia(options))[0]!,
};

export const documents = {
  async pickDocuments(_options?: { multiple?: boolean }): Promise<PickedDocument[]> {
    const picked = nextDocuments;
    willPickDocuments([]);
    if (!picked.length) throw Object.assign(new Error('Closed'), { code: 'DOCUMENT_PICKER_CANCELED' });
    return picked;
  },
  viewFile: async (uri: string) => openTab(uri),
};
