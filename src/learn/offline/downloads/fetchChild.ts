import { isObject } from '@/api';
import { thumbnailOf } from '@/content/players/thumbnails';
import { download } from '@/platform/downloads';
import { deleteFile } from '@/platform/files';
import { siteHeaders } from '@/ui/images/siteHeaders';
import { getSqliteQuery } from '../queries/SqliteQuery';
import { requestsNamedBy } from './assets';
import { fileToJSON, saveFile, temporaryFileOf } from './files';
import type { ChildDownload, DownloadRequest } from './kinds';
import { isVimeo } from './paths';
import type { StoreDownloadParams } from './storeParams';
import { getVimeoDownloadUrl } from './vimeo';

const canceled = () => new Error('canceled');

const unlessStopped = <Result>(work: Promise<Result>, signal: AbortSignal) =>
  new Promise<Result>((resolve, reject) => {
    signal.addEventListener('abort', () => reject(canceled()));
    work.then(resolve, reject);
  });

const isOnWeb = (url: string) => /^https?:\/\//i.test(url);

/** Fetches into the child's temporary file. Gives false for a video that its service doesn't hand out. */
export async function fetchChild(child: ChildDownload, params: StoreDownloadParams, signal: AbortSignal) {
  const headersFor = (url: string) => siteHeaders(url, { token: params.token, siteUrl: params.server_url });
  let { url } = child;
  if (child.type !== 'asset') {
    // A record may have changed since a part of it came.
    await deleteFile(temporaryFileOf(child));
  } else if (isVimeo(url)) {
    const { videoDownloadUrl, thumbnail } = await unlessStopped(getVimeoDownloadUrl(url, params.config), signal);
    if (!isOnWeb(videoDownloadUrl)) return false;
    const poster = thumbnailOf(url);
    if (poster && isOnWeb(thumbnail)) {
      download(thumbnail, poster, { headers: headersFor(thumbnail) }).result.catch(() => {});
    }
    url = videoDownloadUrl;
  }

  if (signal.aborted) throw canceled();
  // A URL encodes what isn't encoded yet.
  const task = download(new URL(url).href, temporaryFileOf(child), { headers: headersFor(url), resume: true });
  signal.addEventListener('abort', () => task.cancel());
  const { status } = await task.result;
  // The file has become shorter than the part that is held.
  if (status === 416) await deleteFile(temporaryFileOf(child));
  if (status >= 300) throw new Error('download_error');
  return true;
}

async function saveRecord(child: ChildDownload): Promise<DownloadRequest[]> {
  const { type, postId } = child;
  if (type === 'courseMembers') return [];
  const record = await fileToJSON(temporaryFileOf(child));
  const query = getSqliteQuery();
  if (type === 'courseDetails') {
    if (!isObject(record)) throw new Error('course_details_missing');
    await query.saveCourseDetails(child, postId, record);
    return [];
  }
  if (!isObject(record) || !record.id) throw new Error(`${type}_missing`);
  const save = type === 'course' ? query.saveCourse : type === 'lesson' ? query.saveLesson : query.saveTopic;
  await save(child, { ...record, id: record.id });
  return child.recursive ? requestsNamedBy(record, child) : [];
}

/** Puts what was fetched in its place, and gives what else it names. */
export async function storeChild(child: ChildDownload): Promise<DownloadRequest[]> {
  if (child.type === 'asset') {
    await saveFile(child);
    return [];
  }
  try {
    return await saveRecord(child);
  } finally {
    await deleteFile(temporaryFileOf(child));
  }
}
