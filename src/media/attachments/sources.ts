import type { MediaRecord } from '@/api/records';

// Each endpoint names a photo's sizes in its own way.

export const thumbOf = (photo: MediaRecord) => photo.thumbnail || photo.thumb || photo.attachment_data?.thumb;

/** The largest size that is meant for screens. */
export const popupImageOf = ({ attachment_data: sizes, large }: MediaRecord) =>
  sizes?.media_theatre_popup || large || sizes?.large || sizes?.full;

export const tileImageOf = ({ attachment_data: sizes, large, full, download_url }: MediaRecord) =>
  large || full || sizes?.large || sizes?.full || download_url;

export const viewerImageOf = ({ attachment_data: sizes, large, full }: MediaRecord) =>
  sizes?.media_theatre_popup || full || large || sizes?.full || sizes?.large;
