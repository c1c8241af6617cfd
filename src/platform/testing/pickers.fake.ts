import type { PickedDocument } from '../documents';
import type { GalleryOptions, PickedMedia } from '../mediaPicker';
import { PickerError, type PickerErrorCode } from '../mediaPicker/pickerError';
import { openTab } from '../standIns/tabs';

// The files of their names, for tests: the person picks what the test said, or closes the picker.

type Media = PickedMedia[] | PickerErrorCode;

let nextMedia: Media = 'E_PICKER_CANCELLED';
let nextDocuments: PickedDocument[] = [];

/** What each picker was asked for, and what was put into the photo library. */
export const asked: { picks: GalleryOptions[] } = { picks: [] };

export const willPick = (media: Media) => {
  nextMedia = media;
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
  const picked = nextMedia;
  willPick('E_PICKER_CANCELLED');
  if (typeof picked === 'string') throw new PickerError(picked);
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
