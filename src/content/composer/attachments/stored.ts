import type { SelectedGif, UploadedFile, UploadedMedia } from '../types';

// The attachments of something that is edited, as the composer keeps them.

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
    ? { gif: { mp4: stored.video_url, url: stored.preview_url }, image: { url: stored.preview_url } }
    : NO_GIF;
