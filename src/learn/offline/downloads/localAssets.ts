import { getVideoInfo } from '@/lib/videoInfo';
import { viewableUri } from '@/platform/files';
import { findAnySiteFile } from '@/ui/sharing/siteFiles';
import { getDownloadManager } from './DownloadManager';

/** The downloaded copy of a picture, a video or another file, as an address that views can show. */
export async function findLocalAsset(url: string): Promise<string | undefined> {
  // Every picture of the app asks, and most phones hold no course.
  if (!getDownloadManager().state.parentDownloads.size) return undefined;
  try {
    const file = await findAnySiteFile(getVideoInfo(url).url);
    return file && (await viewableUri(file));
  } catch {
    return undefined;
  }
}
