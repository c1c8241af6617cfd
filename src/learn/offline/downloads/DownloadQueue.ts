import { makeListeners } from '@/lib/listeners';
import { siteNow } from '@/lib/siteClock';
import { oneByOne } from '@/platform/database/turns';
import { deleteFile, isStorageFull } from '@/platform/files';
import { letAppSleep } from '@/platform/transfer';
import { isSameOwner } from '../owner';
import { stepOf } from '../queue/queuedRequest';
import { getQueuedRequestManager } from '../queue/QueuedRequestManager';
import { ConnectionRule } from './ConnectionRule';
import { DownloadRows } from './DownloadRows';
import { fetchChild, isOutOfReach, storeChild } from './fetchChild';
import { deleteDownloadAndFile, fileExists, fileOf, temporaryFileOf } from './files';
import { DownloadStatus, type ChildDownload, type DownloadRequest, type ParentDownload, type Status } from './kinds';
import { constructChildDownloads } from './paths';
import { storeParamsComplete, type StoreDownloadParams } from './storeParams';
import { displayCourseUpdateAlert, displayPhoneFullAlert } from './updates';

const { pending, started, paused, canceled, complete, update, failed } = DownloadStatus;

const RETRY_DELAY = 5000;
const MOST_FETCHES = 3;

export interface DownloadState {
  parentDownloads: ReadonlyMap<string, ParentDownload>;
  /** By their parent's id, then by their own, in the order of the queue. */
  childDownloads: ReadonlyMap<string, ReadonlyMap<string, ChildDownload>>;
}

const unfinished: Status[] = [pending, started, paused, update];
const isUnfinished = ({ status }: { status: Status }) => unfinished.includes(status);
const isUntried = ({ status, attempts }: ChildDownload) => status === pending && !attempts;
const ignore = () => {};

/** Works through the records and files of the member's downloads, one at a time. */
export class DownloadQueue {
  protected readonly rows = new DownloadRows();
  protected readonly connection = new ConnectionRule({ yes: () => this.next(), no: () => this.pause() });
  /** Absent while there is no store. */
  protected storeParams?: StoreDownloadParams;
  /** The course that is being downloaded. It keeps its turn through a pause. */
  protected activeParentId?: string;
  /** The work on one child. */
  protected activeChildTask?: { stop: AbortController; ended: Promise<void> };
  private retry?: ReturnType<typeof setTimeout>;
  /** The courses of which this run of the app has seen all files. */
  private readonly whole = new Set<string>();
  private readonly downloadStateListeners = makeListeners<DownloadState>();
  /** A course that is downloaded again must not be caught by its own deletion. */
  private readonly inTurn = oneByOne();

  readonly state: DownloadState = { parentDownloads: this.rows.parents, childDownloads: this.rows.children };

  subscribeDownloadStateListener = (listener: (state: DownloadState) => void) => {
    listener(this.state);
    this.downloadStateListeners.add(listener);
    return () => this.unsubscribeDownloadStateListener(listener);
  };

  unsubscribeDownloadStateListener = this.downloadStateListeners.remove;

  protected onDownloadStateChange() {
    this.downloadStateListeners.tell(this.state);
  }

  /** The parameters, once they name a site and a member. */
  protected get params() {
    return this.storeParams && storeParamsComplete(this.storeParams) ? this.storeParams : undefined;
  }

  private get activeParentDownload() {
    return this.rows.parents.get(this.activeParentId ?? '');
  }

  queueParentDownload = (request: DownloadRequest) => {
    const { params } = this;
    return this.inTurn(async () => {
      const { parentId: id, type, postId } = request;
      const held = this.rows.parents.get(id);
      if (!params || (held && isUnfinished(held))) return;
      const { siteId, userId, server_url } = params;
      const parent = { id, type, siteId, userId, postId: Number(postId), status: pending, dateAdded: Date.now() };
      try {
        await this.rows.save(parent, ...constructChildDownloads([request], parent, server_url));
      } catch {
        this.onQueueFailure(parent);
      }
      this.onDownloadStateChange();
      this.next();
    });
  };

  /** In memory only, since the table has just failed. */
  private onQueueFailure(parent: ParentDownload) {
    this.rows.put({ ...parent, status: failed });
    this.rows.children.delete(parent.id);
  }

  /** Stops and deletes a download with all that it has stored. */
  cancel = ({ id }: Pick<ParentDownload, 'id'>) =>
    this.inTurn(async () => {
      const parent = this.rows.parents.get(id);
      if (!parent) return;
      const task = id === this.activeParentId ? this.stop() : undefined;
      this.rows.put({ ...parent, status: canceled });
      await task;
      try {
        // With this status in the table, the next start finishes a deletion that was cut short.
        await this.rows.save({ ...parent, status: canceled });
        await deleteDownloadAndFile(parent, this.rows.childrenOf(id), this.rows.childrenOfOthers(id));
        this.rows.forget(id);
      } catch (error) {
        // Either status has a button that leads on.
        this.rows.put({ ...parent, status: parent.status === complete ? complete : failed });
        throw error;
      } finally {
        this.onDownloadStateChange();
        this.next();
      }
    });

  /** What has arrived of a file stays, and the fetch goes on from there. */
  pause() {
    void this.stop();
    const parent = this.activeParentDownload;
    if (parent?.status !== started) return;
    const running = this.rows.childrenOf(parent.id).filter(({ status }) => status === started);
    this.rows.save(...[parent, ...running].map((row) => ({ ...row, status: paused }))).catch(ignore);
    this.onDownloadStateChange();
  }

  private stop() {
    clearTimeout(this.retry);
    this.retry = undefined;
    this.activeChildTask?.stop.abort();
    return this.activeChildTask?.ended;
  }

  /** Takes up the next piece of work, if there is one and it may be done now. Every fetch begins here. */
  next() {
    const { params } = this;
    if (!params?.token || this.activeChildTask || this.retry) return;
    const parent = this.chooseParent(params);
    if (!parent) return;
    const children = this.rows.childrenOf(parent.id);
    const activeChildDownload = children.find(isUnfinished);
    if (activeChildDownload && !this.connection.verifyConnection(params)) return;

    const stop = new AbortController();
    const task = { stop, ended: Promise.resolve() };
    this.activeChildTask = task;
    const work = activeChildDownload
      ? this.start(activeChildDownload, params, stop.signal)
      : children.length
        ? this.completeParent(parent)
        : this.beginAnew(parent, params);
    // The rows in memory move on even where the table can't be written.
    task.ended = work.catch(ignore).then(() => {
      this.activeChildTask = undefined;
      this.onDownloadStateChange();
      this.next();
      if (!this.activeChildTask && !this.retry) letAppSleep();
    });
  }

  private chooseParent(params: StoreDownloadParams) {
    // The site's records are out of date until it has the progress that is being sent.
    const { isOnItsWay } = getQueuedRequestManager();
    const waiting = [...this.rows.parents.values()].filter(
      (row) => isSameOwner(row, params) && isUnfinished(row) && !isOnItsWay(row.postId),
    );
    const active = waiting.find(({ id }) => id === this.activeParentId);
    if (active) return active;
    const [first] = waiting;
    this.activeParentId = first?.id;
    const hasNews = first?.status === update && this.rows.childrenOf(first.id).some(isUntried);
    if (hasNews) displayCourseUpdateAlert(first).catch(ignore);
    return first;
  }

  /** Of a course that lost its rows only the course itself is known. */
  private beginAnew(parent: ParentDownload, { server_url }: StoreDownloadParams) {
    const { id: parentId, type, postId } = parent;
    const rows = constructChildDownloads([{ type, parentId, postId, recursive: true }], parent, server_url);
    return rows.length ? this.rows.save(...rows) : this.completeParent(parent);
  }

  private completeParent(parent: ParentDownload) {
    this.activeParentId = undefined;
    // What was corrected while it downloaded may have come as it was before.
    const lastModified = parent.lastModified ?? siteNow() - Date.now() + parent.dateAdded;
    return this.rows.save({ ...parent, status: complete, dateCompleted: Date.now(), lastModified });
  }

  private async start(child: ChildDownload, params: StoreDownloadParams, signal: AbortSignal) {
    const parent = this.rows.parents.get(child.parentId)!;
    const saving = this.rows.save({ ...parent, status: started }, { ...child, status: started }).catch(ignore);
    this.onDownloadStateChange();
    await saving;
    const listUnsent = () => getQueuedRequestManager().unsentRequests(child, child.postId);
    const before = listUnsent();
    try {
      const isThere = child.type === 'asset' && (await fileExists(fileOf(child)));
      if (isThere) await this.changeChildDownloadStatus(child, complete);
      else if (await fetchChild(child, params, signal)) {
        const unsent = [...before, ...listUnsent()].map(stepOf);
        await this.queueChildDownloads(await storeChild(child, unsent), child, params);
      } else await this.cancelChild(child);
    } catch (error) {
      // A fetch that was stopped has not failed.
      if (!signal.aborted) await this.attemptRestart({ ...child, attempts: child.attempts + 1 }, error);
    }
  }

  private changeChildDownloadStatus(child: ChildDownload, status: Status) {
    return this.rows.save({ ...child, status });
  }

  /** The course goes on without it. */
  private cancelChild(child: ChildDownload) {
    return this.changeChildDownloadStatus(child, failed);
  }

  /** Adds what a fetched child names, in the same write that completes it: an app that ends in between loses neither. */
  private queueChildDownloads(named: DownloadRequest[], fetched: ChildDownload, { server_url }: StoreDownloadParams) {
    const rows = constructChildDownloads(named, fetched, server_url);
    // A file that many lessons name is tried for the first of them only. An update fetches what has changed or is new.
    const isUpdate = Boolean(this.rows.parents.get(fetched.parentId)?.lastModified);
    const added = rows.filter((row) => (row.type !== 'asset' && !isUpdate) || !this.rows.has(row));
    return this.rows.save({ ...fetched, status: complete }, ...added);
  }

  private async attemptRestart(child: ChildDownload, error: unknown) {
    this.whole.delete(child.parentId);
    if (await isStorageFull()) return this.onStorageFull(child);
    if (child.attempts < MOST_FETCHES) {
      this.retry = setTimeout(() => {
        this.retry = undefined;
        this.next();
      }, RETRY_DELAY);
      return this.changeChildDownloadStatus(child, started);
    }
    // A course is still of use without one of its files.
    const isInLoop = error instanceof Error && error.message === 'too many HTTP redirects';
    if (child.type !== 'asset' && !isInLoop) return this.onDownloadFailure(child);
    const isLost = isInLoop || isOutOfReach(error);
    // With a try left, it is fetched again after the next look for missing files.
    return this.rows.save({ ...child, status: complete, attempts: isLost ? MOST_FETCHES : MOST_FETCHES - 1 });
  }

  /** Files without a course would keep the phone full, so a first download leaves none behind. */
  private async onStorageFull(child: ChildDownload) {
    await deleteFile(temporaryFileOf(child));
    const parent = this.rows.parents.get(child.parentId)!;
    if (parent.lastModified) {
      const isAsset = child.type === 'asset';
      return this.rows.save({ ...child, status: isAsset ? complete : failed, attempts: MOST_FETCHES - 1 });
    }
    this.activeParentId = undefined;
    await displayPhoneFullAlert(parent);
    await deleteDownloadAndFile(parent, this.rows.childrenOf(parent.id), this.rows.childrenOfOthers(parent.id));
    this.rows.children.delete(parent.id);
    await this.rows.save({ ...parent, status: failed });
  }

  /** The files that are said to be there and are not, as after a phone was set up from a backup. */
  protected async findMissingFiles(parentId: string) {
    if (this.whole.has(parentId)) return [];
    const files = this.rows
      .childrenOf(parentId)
      .filter(({ type, status, attempts }) => type === 'asset' && status === complete && attempts < MOST_FETCHES);
    const areThere = await Promise.all(files.map((file) => fileExists(fileOf(file))));
    const missing = files.filter((_, at) => !areThere[at]);
    if (!missing.length) this.whole.add(parentId);
    return missing;
  }

  private async onDownloadFailure(child: ChildDownload) {
    const { parentId } = child;
    const parent = this.rows.parents.get(parentId)!;
    // An update that fails leaves the course as it was. The next check for changes tries it again.
    if (parent.lastModified) return this.cancelChild(child);
    this.activeParentId = undefined;
    await this.rows.save({ ...parent, status: failed }).catch(ignore);
    return this.rows.deleteChildren(parentId);
  }
}
