import { isObject } from '@/api';
import type { Id } from '@/lib/id';
import type { Owner } from '../owner';

export const DownloadTypes = Object.freeze({
  course: 'course',
  lesson: 'lesson',
  topic: 'topic',
  courseDetails: 'courseDetails',
  courseMembers: 'courseMembers',
  quiz: 'quiz',
  asset: 'asset',
});
export type DownloadType = keyof typeof DownloadTypes;

export const DownloadStatus = Object.freeze({
  idle: 'Idle',
  pending: 'Pending',
  started: 'Started',
  paused: 'Paused',
  canceled: 'Canceled',
  finishing: 'Finishing',
  complete: 'Complete',
  update: 'Update',
  failed: 'Failed',
});
export type Status = (typeof DownloadStatus)[keyof typeof DownloadStatus];

interface Row extends Owner {
  id: string;
  type: DownloadType;
  status: Status;
  postId: number;
  dateAdded: number;
}

/** The download of a whole course. */
export interface ParentDownload extends Row {
  dateCompleted?: number;
  /** The site is asked what has changed since then. */
  lastModified?: number;
}

/** One record or file of a course. A file has the `postId` of the record that names it. */
export interface ChildDownload extends Row {
  parentId: string;
  /** Below the documents folder, which iOS moves at each update of the app. */
  path: string;
  url: string;
  /** The fetches that failed. */
  attempts: number;
  /** What the record names is downloaded too. */
  recursive?: boolean;
}

export type DownloadRow = ParentDownload | ChildDownload;

export interface DownloadRequest {
  type: DownloadType;
  parentId: string;
  postId: Id;
  recursive?: boolean;
  /** Of a file. */
  url?: string;
  /** The name to save a file under, in place of the one from its address. */
  path?: string;
}

export const parentDownloadId = (siteId: Id, userId: Id, postId: Id) => `${siteId}-${userId}-${postId}`;

export const isChild = (row: DownloadRow): row is ChildDownload => 'parentId' in row;

/** Whether a course can be studied offline. It stays so while an update is under way, waits or has failed. */
export const isUsable = ({ status, lastModified }: ParentDownload) =>
  Boolean(lastModified) && status !== DownloadStatus.canceled;

export const isValidDownload = (row: unknown) =>
  isObject(row) &&
  [row.id, row.type, row.status].every((field) => typeof field === 'string') &&
  [row.siteId, row.userId].every((field) => typeof field === 'number');
