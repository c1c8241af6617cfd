import { siteNow } from '@/lib/siteClock';
import { onAppStateChange, type AppState } from '@/platform/appState';
import { isIos } from '@/platform/os';
import { followGlobalStore, globalStore } from '@/store/lifecycle/globalStore';
import { isSameOwner, type Owner } from '../owner';
import { getSqliteQuery } from '../queries/SqliteQuery';
import { getQueuedRequestManager } from '../queue/QueuedRequestManager';
import { singleton } from '../singleton';
import { DownloadQueue } from './DownloadQueue';
import { deleteUnlistedFiles } from './files';
import {
  DownloadStatus,
  isChild,
  isValidDownload,
  parentDownloadId,
  type ChildDownload,
  type DownloadRow,
  type ParentDownload,
} from './kinds';
import { constructChildDownloads } from './paths';
import { extractStoreDownloadParams, type StoreDownloadParams } from './storeParams';
import { fetchChanges } from './updates';

const FIRST_CHECK_DELAY = 2000;
/** In milliseconds. It only joins checks that are called for at the same moment. */
const CHECK_GATE = 30;

/** A course without one of its records is only ever complete after an update. */
const isMissedUpdate = ({ type, status }: ChildDownload) => type !== 'asset' && status === DownloadStatus.failed;

/** The download queue, tied to the world around it: the store, the network, the foreground and the site's changes. */
export class DownloadManager extends DownloadQueue {
  private isLoaded = false;
  private appState?: AppState;
  private updateCheckedTimestamp = 0;
  private subscriptions: (() => void)[] = [];

  /** Runs again after each switch of sites. */
  async init() {
    if (!this.isLoaded) {
      await Promise.all([this.rows.load(), this.connection.fetchDownloadSettings()]);
      this.isLoaded = true;
      const halfDeleted = [...this.rows.parents.values()].filter(({ status }) => status === DownloadStatus.canceled);
      for (const parent of halfDeleted) this.cancel(parent).catch(() => {});
    }
    this.destroy();
    const firstCheck = setTimeout(() => void this.checkForUpdates(), FIRST_CHECK_DELAY);
    this.subscriptions = [
      () => clearTimeout(firstCheck),
      onAppStateChange((state) => this._handleAppStateChange(state)),
      followGlobalStore(() => this.onStoreUpdate()),
      // A course whose progress is being sent waits for that.
      getQueuedRequestManager().subscribeCourseUpdating(() => this.next()),
    ];
    this.onDownloadStateChange();
  }

  destroy() {
    for (const end of this.subscriptions.splice(0)) end();
    this.storeParams = undefined;
    this.appState = undefined;
    this.pause();
  }

  /** All downloads. Where their table can't be read, the stored courses still tell of them. */
  async listRows(): Promise<DownloadRow[]> {
    if (this.isLoaded) return this.rows.all();
    const query = getSqliteQuery();
    const fromCourse = ({ id: postId, siteId, userId }: Owner & { id: number }): ParentDownload => {
      const id = parentDownloadId(siteId, userId, postId);
      return { id, type: 'course', siteId, userId, postId, status: DownloadStatus.pending, dateAdded: Date.now() };
    };
    return query.fetchDownloads().catch(async () => (await query.listCourses().catch(() => [])).map(fromCourse));
  }

  /** After a loss of the database: the records come anew, and the files that are still listed stay. */
  async fetchAgain(rows: DownloadRow[]) {
    this.pause();
    const { pending, failed, canceled } = DownloadStatus;
    const renewed = rows.filter(isValidDownload).map((row) => {
      if (row.status === failed || row.status === canceled) return row;
      if (isChild(row)) return row.type === 'asset' ? row : { ...row, status: pending, attempts: 0 };
      return { ...row, status: pending, lastModified: undefined, dateCompleted: undefined };
    });
    await deleteUnlistedFiles(renewed.filter(isChild));
    await this.rows.save(...renewed);
    this.onDownloadStateChange();
    this.next();
  }

  private onStoreUpdate() {
    const before = this.storeParams;
    const now = globalStore ? extractStoreDownloadParams(globalStore.getState()) : undefined;
    this.storeParams = now;
    if (!now) return this.pause();

    const isNewOwner = !before || !isSameOwner(before, now);
    const isNewConnection = before?.connectionType !== now.connectionType;
    const isWifiConcerned = isNewConnection && this.connection.isWifiOnly;
    const isWifi = now.connectionType === 'wifi';

    if (isNewOwner || (before.online && !now.online) || (isWifiConcerned && !isWifi)) this.pause();
    if (isNewOwner || (!before.online && now.online) || (isWifiConcerned && isWifi)) void this.checkForUpdates();
    else if (isNewConnection || before.token !== now.token) this.next();
  }

  private _handleAppStateChange(state: AppState) {
    const isReturn = state === 'active' && this.appState !== undefined;
    this.appState = state;
    if (state === 'background' && isIos) {
      // Begun anew, the fetch is handed to the system, which goes on while the app sleeps.
      this.pause();
      this.next();
    } else if (isReturn && !this.activeChildTask) {
      void this.checkForUpdates();
    }
  }

  /** Queues what has changed in the member's downloaded courses, and then goes on with whatever waits. */
  async checkForUpdates() {
    const { params } = this;
    const downloaded = [...this.rows.parents.values()].filter(
      (row) => params && row.lastModified && isSameOwner(row, params),
    );
    if (params?.online && downloaded.length && Date.now() - this.updateCheckedTimestamp >= CHECK_GATE) {
      this.updateCheckedTimestamp = Date.now();
      await Promise.allSettled(downloaded.map((parent) => this.queueChanges(parent, params)));
    }
    this.next();
  }

  private async queueChanges(asked: ParentDownload, { server_url }: StoreDownloadParams) {
    const lastModified = siteNow();
    const named = constructChildDownloads(await fetchChanges(asked, server_url), asked, server_url);
    // A record that another member of this phone has downloaded too is theirs from then on.
    const owned = await getSqliteQuery().getOwnedIds(asked);
    const isLost = ({ type, postId }: ChildDownload) => owned[type]?.has(postId) === false;
    const missed = [
      ...this.rows.childrenOf(asked.id).filter((row) => isMissedUpdate(row) || isLost(row)),
      ...(await this.findMissingFiles(asked.id)),
    ];
    const changed = [...missed.map((row) => ({ ...row, status: DownloadStatus.pending })), ...named];
    const parent = this.rows.parents.get(asked.id);
    // It may have been updated or deleted meanwhile. After a failure only a whole new download helps.
    if (!parent || parent.lastModified !== asked.lastModified || !changed.length) return;
    if (parent.status === DownloadStatus.canceled || parent.status === DownloadStatus.failed) return;
    const saving = this.rows.save({ ...parent, status: DownloadStatus.update, lastModified }, ...changed);
    this.onDownloadStateChange();
    await saving;
  }
}

export const getDownloadManager = singleton(() => new DownloadManager());
