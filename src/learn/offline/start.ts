import { SqliteDatabase } from './database/SqliteDatabase';
import { getDownloadManager } from './downloads/DownloadManager';
import { getQueuedRequestManager } from './queue/QueuedRequestManager';

/** Opens the local database, and takes up the downloads and requests that wait in it. */
export async function initSqlite() {
  if (!SqliteDatabase.initComplete) await new SqliteDatabase().init();
  await getDownloadManager().init();
  await getQueuedRequestManager().init();
}
