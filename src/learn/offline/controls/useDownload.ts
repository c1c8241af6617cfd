import { useSyncExternalStore } from 'react';
import { getExternalCodeSetup } from '@/hooks';
import type { Id } from '@/lib/id';
import { Features, isFeatureEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { SqliteDatabase } from '../database/SqliteDatabase';
import { getDownloadManager } from '../downloads/DownloadManager';
import type { DownloadState } from '../downloads/DownloadQueue';
import { DownloadStatus, parentDownloadId } from '../downloads/kinds';
import { getOwner } from '../owner';
import { getQueuedRequestManager } from '../queue/QueuedRequestManager';

export const useOfflineSupport = () =>
  useAppSelector((state) => isFeatureEnabled(state)(Features.OFFLINE_SUPPORT)) &&
  getExternalCodeSetup().sqliteApi.enabled &&
  SqliteDatabase.initComplete;

/** Renders anew only when what is read changes, so read a plain value. */
export function useDownloadState<Value>(read: (state: DownloadState) => Value) {
  const manager = getDownloadManager();
  return useSyncExternalStore(manager.subscribeDownloadStateListener, () => read(manager.state));
}

/** The id of the member's download of a course. */
export const useParentId = (postId: Id) =>
  useAppSelector((state) => {
    const { siteId, userId } = getOwner(state);
    return parentDownloadId(siteId, userId, postId);
  });

/** The share of a running download's records and files that are there. */
export const progressOf = ({ parentDownloads, childDownloads }: DownloadState, parentId: string) => {
  if (parentDownloads.get(parentId)?.status !== DownloadStatus.started) return 0;
  const children = [...(childDownloads.get(parentId)?.values() ?? [])];
  return children.filter(({ status }) => status === DownloadStatus.complete).length / children.length || 0;
};

/** Whether what was completed offline in a course is being sent to the site. */
export function useIsUpdating(postId: Id) {
  const manager = getQueuedRequestManager();
  return useSyncExternalStore(manager.subscribeCourseUpdating, () => manager.courseIdUpdating === Number(postId));
}
