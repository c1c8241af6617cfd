import { tidyJson, type RecordName } from '@/api';
import { thumbnailOf } from '@/content/players/thumbnails';
import { deleteFile, documentDirectory, getFileInfo, listDirectory, moveFile, readText } from '@/platform/files';
import { courseFilesDirectory } from '@/ui/sharing/siteFiles';
import { isSameOwner } from '../owner';
import { getSqliteQuery } from '../queries/SqliteQuery';
import type { ChildDownload, DownloadRow } from './kinds';

export const fileOf = ({ path }: ChildDownload) => documentDirectory + path;

/** Where the bytes go until all of them are there. */
export const temporaryFileOf = (child: ChildDownload) => `${fileOf(child)}.download`;

export const fileExists = async (uri: string) => (await getFileInfo(uri)).exists;

/** A fetched record, cleaned like any reply of the site. Null for an empty file. */
export const fileToJSON = async (uri: string, type: RecordName): Promise<unknown> =>
  tidyJson(JSON.parse((await readText(uri)) || 'null'), type);

/** Gives a fetched file its own name. */
export const saveFile = (child: ChildDownload) => moveFile(temporaryFileOf(child), fileOf(child));

async function deleteRecord(row: DownloadRow) {
  const { deleteCourse, deleteCourseDetails, deleteLesson, deleteTopic } = getSqliteQuery();
  const ways = { course: deleteCourse, courseDetails: deleteCourseDetails, lesson: deleteLesson, topic: deleteTopic };
  const byKind: Partial<Record<DownloadRow['type'], typeof deleteCourse>> = ways;
  await byKind[row.type]?.(row, row.postId);
}

async function deleteFilesOf(child: ChildDownload) {
  const file = fileOf(child);
  await deleteFile(file);
  await deleteFile(temporaryFileOf(child));
  const folder = file.slice(0, file.lastIndexOf('/') + 1);
  if (child.type === 'asset' && !(await listDirectory(folder)).length) await deleteFile(folder);
}

/** Deletes the files of courses that none of the rows lists. */
export async function deleteUnlistedFiles(rows: ChildDownload[]) {
  const folders = rows.map((row) => fileOf(row)).map((file) => file.slice(0, file.lastIndexOf('/')));
  const listed = new Set(folders);
  for (const name of await listDirectory(courseFilesDirectory)) {
    if (!listed.has(courseFilesDirectory + name)) await deleteFile(courseFilesDirectory + name);
  }
}

/** Deletes what a download stored, but for what `others` name too. A row goes last, so that nothing is left unlisted. */
export async function deleteDownloadAndFile(parent: DownloadRow, children: ChildDownload[], others: ChildDownload[]) {
  const query = getSqliteQuery();
  // A file's path is made of its member and address. A record's path is the same for everybody.
  const sharing = others.filter((row) => row.type === 'asset' || isSameOwner(row, parent));
  const shared = new Set(sharing.map(({ path }) => path));
  const sharedPosters = new Set(others.map(({ url }) => thumbnailOf(url)));
  for (const child of children) {
    if (!shared.has(child.path)) await Promise.all([deleteRecord(child), deleteFilesOf(child)]);
    const poster = thumbnailOf(child.url);
    if (poster && !sharedPosters.has(poster)) await deleteFile(poster);
    await query.deleteDownload(child.id);
  }
  await deleteRecord(parent);
  await query.deleteDownload(parent.id);
}
