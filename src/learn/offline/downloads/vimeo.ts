/*
 * Finds the file of a Vimeo video to download and the picture for its poster. The address leads to
 * a numeric id, the id to the video's record, and the record to a link for this device's width.
 * Empty strings stand for whatever can't be had.
 */
import { isAxiosError } from 'axios';
import { getApi, httpStatusOf, isArray } from '@/api';
import type { VimeoDownload, VimeoVideo } from '@/api/records';
import { getVimeoEmbedData } from '@/content/players/vimeoEmbed';
import type { AppConfig } from '@/store/config';
import { DEVICE_WIDTH } from '@/ui/theme';

export const getVimeoId = async (url: string) => (await getVimeoEmbedData(url))?.video_id ?? null;

/**
 * On a screen 400 wide, widths of 360 and 640 give 40 and 240, so 360 wins. A size without a width
 * counts as 0.
 */
const misfit = ({ width = 0 }: VimeoDownload) => Math.abs(width - DEVICE_WIDTH);

/** The size that is closest to the screen's. */
export const findVimeoDownloadSize = (sizes: VimeoDownload[]): VimeoDownload =>
  sizes.reduce((best, size) => (misfit(size) < misfit(best) ? size : best), sizes[0] ?? {});

export const findVimeoThumbnailDownloadSize = ({ pictures }: VimeoVideo) => pictures?.base_link;

/**
 * No status becomes NaN, which fails both comparisons. So 429 and 503 are thrown on, while 404
 * ends as empty strings.
 */
const isUnanswered = (failure: unknown) => {
  const status = Number(httpStatusOf(failure));
  return (isAxiosError(failure) && !failure.response) || status === 429 || status >= 500;
};

/** Where a video's file and poster are to be had. Only a lack of any answer fails, since that is worth another try. */
export async function getVimeoDownloadUrl(url: string, config: AppConfig) {
  const none = { thumbnail: '', videoDownloadUrl: '' };
  if (!config.vimeo?.auth_code) return none;
  try {
    const vimeoId = await getVimeoId(url);
    if (typeof vimeoId !== 'number') return none;
    const video = (await getApi(config).getVimeoInfo(vimeoId)) ?? {};
    const size = isArray(video.download) ? findVimeoDownloadSize(video.download) : video.download;
    return { thumbnail: findVimeoThumbnailDownloadSize(video) ?? '', videoDownloadUrl: size?.link ?? '' };
  } catch (failure) {
    if (isUnanswered(failure)) throw failure;
    return none;
  }
}
