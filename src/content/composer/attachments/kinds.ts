/*
 * Describes photos, videos and documents to the upload code in one common shape, and asks before
 * an attachment is removed. Each `UploadKind` knows where its slice of the state keeps loading
 * items, results and errors, and how to get a path, an id and a record out of them. Code that
 * works on an `UploadKind` therefore needs no cases for the three.
 */
import type { TextKey, Translate } from '@/i18n';
import { documentRemoved, mediaRemoved, videoRemoved } from '@/media/uploads/actions';
import { alert } from '@/platform/alert';
import type { PickedDocument } from '@/platform/documents';
import type { UploadedFile, UploadedMedia } from '../types';
import type { UploadKind } from './useUploads';

/**
 * Photos and videos differ only in their slice and their removal action. A picked item is a plain
 * string here and serves as its own path.
 */
const mediaKind = (
  slice: 'media' | 'videos',
  removed: typeof mediaRemoved | typeof videoRemoved,
): UploadKind<string, UploadedMedia, { path: string; media: UploadedMedia }> => ({
  pathOf: (path) => path,
  idOf: ({ upload_id }) => upload_id,
  isLoading: (state, path) => state[slice].mediaLoading.has(path),
  results: (state) => state[slice].mediaResult,
  recordOf: ({ media }) => media,
  errorOf: (state) => state[slice].mediaErrorMessageCode?.errorCode,
  // The second argument marks the first as a uri.
  cancel: (path) => removed(path, 'uri'),
});

export const photoKind = mediaKind('media', mediaRemoved);
export const videoKind = mediaKind('videos', videoRemoved);

export const documentKind: UploadKind<PickedDocument, UploadedFile, { path: string; document: UploadedFile }> = {
  pathOf: ({ uri }) => uri,
  idOf: ({ id }) => id,
  // Documents that load are kept as objects, so they are searched by uri instead of being looked
  // up by path.
  isLoading: ({ files }, path) => files.documentLoading.some(({ uri }) => uri === path),
  results: ({ files }) => files.documentResult,
  recordOf: ({ document }) => document,
  // Turns null into undefined, so that a missing error looks the same for every kind.
  errorOf: ({ files }) => files.documentErrorMessageCode ?? undefined,
  cancel: (uri) => documentRemoved({ uri }),
};

const noAndYes = ['newReply:removeModalCancel', 'newReply:removeModalOk'] as const;

/**
 * The order is title, message, no, yes, as `confirmRemoval` unpacks it. `as const` keeps the four
 * positions, and `satisfies` checks each text key.
 */
const questions = {
  photo: ['newReply:removeModalTitle', 'newReply:removeModalMessage', ...noAndYes],
  video: ['video:removeModalTitle', 'video:removeModalMessage', 'common:no', 'common:yes'],
  document: ['newReply:removeFileModalTitle', 'newReply:removeFileModalMessage', ...noAndYes],
  gif: ['gifs:removeTitle', 'gifs:removeMessage', 'common:cancel', 'common:ok'],
} as const satisfies Record<string, readonly TextKey[]>;

/**
 * `remove` runs only on yes. The other button has no handler.
 */
export function confirmRemoval(t: Translate, kind: keyof typeof questions, remove: () => void): void {
  const [title, message, no, yes] = questions[kind];
  alert(t(title), t(message), [
    { text: t(no), style: 'cancel' },
    { text: t(yes), onPress: remove },
  ]);
}
