import { vimeoLinkOf } from '@/content/players/videoLinks';
import { getUrlPathName } from '@/lib/urls';
import { getVideoInfo } from '@/lib/videoInfo';
import { fileIn } from '@/platform/files/names';
import { siteFileFolder } from '@/ui/sharing/siteFiles';
import type { Owner } from '../owner';
import { DownloadStatus, type ChildDownload, type DownloadRequest, type DownloadType } from './kinds';

export const isVimeo = (url: string) => getVideoInfo(url).provider === 'vimeo';

export const cleanUrl = (url: string) => url.replace(/^blob:/, '').replaceAll('#', '');

/** The name of a file on the phone. */
export function assetExtensionFromUrl(url: string, fileName?: string) {
  if (fileName) return fileName;
  // An iPhone's player knows a film by what its name ends in, which the query would hide.
  const path = getUrlPathName(url);
  const name = path.slice(path.lastIndexOf('/') + 1).replace(/[?&+%!@#$^()[\]=]/g, '');
  // File systems take 255 bytes.
  return `${name.slice(-100) || 'file'}${isVimeo(url) ? '.mp4' : ''}`;
}

/** Below the documents folder. A file lies where the preview of documents looks for it. */
export const getDownloadPath = ({ type, postId, url = '', path }: DownloadRequest, { userId }: Owner) =>
  type === 'asset'
    ? fileIn(siteFileFolder(url, userId), assetExtensionFromUrl(url, path))
    : fileIn(`${type}/`, `${postId}.json`);

const routes = new Map<DownloadType, (id: number) => string>([
  ['course', (id) => `courses/${id}?_embed=true`],
  ['lesson', (id) => `lessons/${id}?_embed=true`],
  ['topic', (id) => `topics/${id}?_embed=true`],
  ['courseMembers', (id) => `courses/members/${id}`],
  ['courseDetails', (id) => `courses/${id}/details?course_quiz=true`],
]);

/** Nothing for a kind without a route, and for a file that is not on the web. */
export function getDownloadUrl({ type, postId, url = '' }: DownloadRequest, siteUrl: string) {
  if (type === 'asset') {
    const address = isVimeo(url) ? vimeoLinkOf(url) : cleanUrl(url);
    return /^(https?:)?\/\//i.test(address) ? address : undefined;
  }
  const route = Number(postId) ? routes.get(type)?.(Number(postId)) : undefined;
  return route && `${siteUrl}/wp-json/tessarine-app/learndash/v1/${route}`;
}

/** Nothing for what can't be fetched. */
function constructChildDownload(
  request: DownloadRequest,
  { siteId, userId }: Owner,
  siteUrl: string,
): ChildDownload | undefined {
  const url = getDownloadUrl(request, siteUrl);
  if (!url) return undefined;
  const { type, parentId, postId, recursive = false } = request;
  const path = getDownloadPath(request, { siteId, userId });
  // Two courses may name one file, and each needs its own row for it.
  const id = `${parentId}/${path}`;
  const fresh = { status: DownloadStatus.pending, attempts: 0, dateAdded: Date.now() };
  return { ...fresh, id, parentId, siteId, userId, postId: Number(postId), type, recursive, url, path };
}

/** The rows for those of the requests that can be fetched, each once. */
export function constructChildDownloads(requests: DownloadRequest[], owner: Owner, siteUrl: string) {
  const rows = new Map<string, ChildDownload>();
  for (const request of requests) {
    const row = constructChildDownload(request, owner, siteUrl);
    if (row && !rows.has(row.id)) rows.set(row.id, row);
  }
  return [...rows.values()];
}
