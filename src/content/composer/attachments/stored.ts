import type { LinkPreview } from '@/api/records';
import { encodeEnt } from '@/lib/htmlCharacters';
import { plainTitle } from '@/lib/text';
import type {
  AttachmentsApi,
  InitialAttachments,
  Recorded,
  SelectedGif,
  Unfinished,
  UploadedFile,
  UploadedMedia,
} from '../types';

// The attachments of something that is edited or was begun, as the composer opens with them.

interface StoredAttachment {
  attachment_id?: number;
  attachment_data?: { full?: string; thumb?: string };
}

export const convertToPlatformMedia = (stored?: readonly StoredAttachment[] | null): UploadedMedia[] =>
  (stored ?? []).map(({ attachment_id = 0, attachment_data }) => ({
    upload_id: attachment_id,
    upload: attachment_data?.full,
    upload_thumb: attachment_data?.thumb,
  }));

/** Custom code relies on this spelling. */
export const convertToPlatfromDocument = (stored?: readonly StoredAttachment[] | null): UploadedFile[] =>
  (stored ?? []).map(({ attachment_id = 0, attachment_data }) => ({
    id: attachment_id,
    name: attachment_data?.full,
    uri: attachment_data?.thumb,
  }));

export const NO_GIF: SelectedGif = { gif: null, image: null };

export const getInitialGif = (stored?: { preview_url?: string; video_url?: string } | null): SelectedGif =>
  stored?.preview_url
    ? { gif: { mp4: stored.video_url ?? '', url: stored.preview_url }, image: { url: stored.preview_url } }
    : NO_GIF;

export const returnHrefUrl = (html?: string | null, fallback?: string): string | undefined =>
  /href="([^"]*)"/.exec(html ?? '')?.[1] ?? fallback;

export const storedLink = ({ previewData, linkEmbedUrl }: InitialAttachments) =>
  previewData === undefined ? undefined : encodeEnt(returnHrefUrl(previewData, linkEmbedUrl)) || undefined;

/** A record's link card, read from the HTML that shows it. Nothing if that is of another kind. */
export function storedCard({ previewData, linkEmbedUrl }: Recorded): LinkPreview | undefined {
  const html = previewData ?? '';
  if (linkEmbedUrl) return { wp_embed: true, description: html };
  const partOf = (name: string) =>
    plainTitle(new RegExp(`activity-link-preview-${name}[^>]*>([^]*?)</(?:p|div)>`).exec(html)?.[1]);
  const image = encodeEnt(/<img[^>]*\ssrc="([^"]*)"/.exec(html)?.[1]);
  const title = partOf('title');
  return title ? { title, description: partOf('excerpt'), images: image ? [image] : [] } : undefined;
}

const withLink = (link?: string) => link && { previewData: '', linkEmbedUrl: link };

/** A record's attachments as `attachedTo` gives them, so that the two can be compared. */
export const withAttachments = (stored: InitialAttachments): InitialAttachments => ({
  initialMediaState: stored.initialMediaState ?? [],
  initialVideosState: stored.initialVideosState ?? [],
  initialFilesState: stored.initialFilesState ?? [],
  initialGifValue: stored.initialGifValue ?? NO_GIF,
  ...withLink(storedLink(stored)),
});

/** All that is attached now, for a composer that opens with it. */
export function attachedTo({ tqMedia, tqVideos, tqFiles, gifParam, getPreviewUrl }: AttachmentsApi) {
  return {
    initialMediaState: tqMedia,
    initialVideosState: tqVideos,
    initialFilesState: tqFiles,
    initialGifValue: getInitialGif(gifParam && { preview_url: gifParam.url, video_url: gifParam.mp4 }),
    ...withLink(getPreviewUrl()),
  };
}

export const hasAttachment = ({ tqMedia, tqVideos, tqFiles, gifParam }: AttachmentsApi) =>
  tqMedia.length + tqVideos.length + tqFiles.length > 0 || Boolean(gifParam?.url);

/** What would be lost if the composer closed now. */
export function unfinishedOf(api: AttachmentsApi): Unfinished | undefined {
  const { preparing, tqMediaLocal, tqVideosLocal, tqFilesLocal } = api;
  const photos = preparing.photos.length + tqMediaLocal.length;
  // One without an address may not even be chosen yet.
  const videos = preparing.videos.filter(Boolean).length + tqVideosLocal.length;
  const documents = tqFilesLocal.map(({ name }) => name);
  return photos + videos + documents.length ? { photos, videos, documents } : undefined;
}
