import { getSqliteQuery } from '../queries/SqliteQuery';
import {
  DownloadStatus,
  isChild,
  isValidDownload,
  type ChildDownload,
  type DownloadRow,
  type ParentDownload,
} from './kinds';

/** The download table of every member and site, in memory. A row that is put again keeps its place in the queue. */
export class DownloadRows {
  private readonly query = getSqliteQuery();
  readonly parents = new Map<string, ParentDownload>();
  readonly children = new Map<string, Map<string, ChildDownload>>();

  async load() {
    for (const row of (await this.query.fetchDownloads()).filter(isValidDownload)) {
      // What was under way when the app ended waits for its owner.
      this.put(row.status === DownloadStatus.started ? { ...row, status: DownloadStatus.paused } : row);
    }
  }

  all = (): DownloadRow[] => [...this.parents.values(), ...[...this.children.keys()].flatMap(this.childrenOf)];

  childrenOf = (parentId: string) => [...(this.children.get(parentId)?.values() ?? [])];

  childrenOfOthers = (parentId: string) =>
    [...this.children.keys()].filter((id) => id !== parentId).flatMap(this.childrenOf);

  has = ({ parentId, id }: ChildDownload) => this.children.get(parentId)?.has(id) ?? false;

  /** In memory only. */
  put(row: DownloadRow) {
    if (!isChild(row)) this.parents.set(row.id, row);
    else this.children.set(row.parentId, (this.children.get(row.parentId) ?? new Map()).set(row.id, row));
  }

  /** In memory at once, and in the table all together or not at all. */
  save(...rows: DownloadRow[]) {
    for (const row of rows) this.put(row);
    return this.query.saveDownloads(rows);
  }

  async deleteChildren(parentId: string) {
    this.children.delete(parentId);
    await this.query.deleteChildDownloads(parentId);
  }

  forget(parentId: string) {
    this.parents.delete(parentId);
    this.children.delete(parentId);
  }
}
