import { isObject, type RecordName } from '@/api';
import { thumbnailOf } from '@/content/players/thumbnails';
import { download } from '@/platform/downloads';
import { deleteFile } from '@/platform/files';
import { ownSiteHeaders, siteHeaders } from '@/ui/images/siteHeaders';
import { downloadAsMember } from '@/ui/sharing/siteFiles';
import type { DoneStep } from '../../tree/progress';
import { getSqliteQuery } from '../queries/SqliteQuery';
import { requestsNamedBy } from './assets';
import { fileToJSON, saveFile, temporaryFileOf } from './files';
import type { ChildDownload, DownloadRequest, DownloadType } from './kinds';
import { isVimeo } from './paths';
import type { StoreDownloadParams } from './storeParams';
import { getVimeoDownloadUrl } from './vimeo';

const canceled = () => new Error('canceled');

/** A phone itself would wait without end for an answer on a connection that has died. */
const PATIENCE = 30_000;

const unlessStopped = <Result>(work: Promise<Result>, signal: AbortSignal) =>
  new Promise<Result>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('no_answer')), PATIENCE);
    signal.addEventListener('abort', () => reject(canceled()));
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });

class DownloadError extends Error {
  readonly status: number;
  constructor(status: number) {
    super('download_error');
    this.status = status;
  }
}

/** Another try would bring no more: the file is gone, or not for this member. */
export const isOutOfReach = (error: unknown) =>
  error instanceof DownloadError && [400, 401, 403, 404, 410].includes(error.status);

const isOnWeb = (url: string) => /^https?:\/\//i.test(url);

/** Fetches into the child's temporary file. Gives false for a video that its service doesn't hand out. */
export async function fetchChild(child: ChildDownload, params: StoreDownloadParams, signal: AbortSignal) {
  let { url } = child;
  if (child.type !== 'asset') {
    // A record may have changed since a part of it came.
    await deleteFile(temporaryFileOf(child));
  } else if (isVimeo(url)) {
    if (!params.config.vimeo && !params.isStarted) throw new Error('settings_missing');
    const { videoDownloadUrl, thumbnail } = await unlessStopped(getVimeoDownloadUrl(url, params.config), signal);
    if (!isOnWeb(videoDownloadUrl)) return false;
    const poster = thumbnailOf(url);
    if (poster && isOnWeb(thumbnail)) {
      download(thumbnail, poster).result.catch(() => {});
    }
    url = videoDownloadUrl;
  }

  const { status } = await downloadAsMember(url, temporaryFileOf(child), {
    token: params.token,
    siteUrl: params.server_url,
    // Records are REST routes, while files are named in what authors wrote.
    headersOf: child.type === 'asset' ? siteHeaders : ownSiteHeaders,
    signal,
    resume: true,
  });
  // The file has become shorter than the part that is held.
  if (status === 416) await deleteFile(temporaryFileOf(child));
  if (status >= 300) throw new DownloadError(status);
  return true;
}

/** Puts what was fetched in its place, and gives what else it names. `unsent` is what the site doesn't know of yet. */
type Completion = (child: ChildDownload, unsent: DoneStep[]) => Promise<DownloadRequest[]>;

const completeRecord =
  (save: 'saveCourse' | 'saveLesson' | 'saveTopic', type: RecordName, missing: string): Completion =>
  async (child) => {
    const record = await fileToJSON(temporaryFileOf(child), type);
    if (!isObject(record) || !record.id) throw new Error(missing);
    await getSqliteQuery()[save](child, { ...record, id: record.id });
    return child.recursive ? requestsNamedBy(record, child) : [];
  };

const completeCourse = completeRecord('saveCourse', 'Course', 'course_missing');
const completeLessonDownload = completeRecord('saveLesson', 'Lesson', 'lesson_missing');
const completeTopicDownload = completeRecord('saveTopic', 'LearnTopic', 'topic_missing');

const completeCourseDetailsDownload: Completion = async (child, unsent) => {
  const record = await fileToJSON(temporaryFileOf(child), 'CourseTree');
  if (!isObject(record)) throw new Error('course_details_missing');
  const query = getSqliteQuery();
  await query.saveCourseDetails(child, child.postId, record);
  for (const step of unsent) await query.completeStep(child, child.postId, step);
  return [];
};

const completeAssetDownload: Completion = async (child) => {
  await saveFile(child);
  return [];
};

const completions: Partial<Record<DownloadType, Completion>> = {
  course: completeCourse,
  lesson: completeLessonDownload,
  topic: completeTopicDownload,
  courseDetails: completeCourseDetailsDownload,
  asset: completeAssetDownload,
};

export async function storeChild(child: ChildDownload, unsent: DoneStep[]): Promise<DownloadRequest[]> {
  try {
    return (await completions[child.type]?.(child, unsent)) ?? [];
  } finally {
    // A file that could not be moved need not be fetched again.
    if (child.type !== 'asset') await deleteFile(temporaryFileOf(child));
  }
}
