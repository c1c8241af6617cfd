import { reportError } from '@/platform/crash';
import { SqliteDatabase } from './database/SqliteDatabase';
import { getDownloadManager } from './downloads/DownloadManager';
import { getSqliteQuery } from './queries/SqliteQuery';
import { getQueuedRequestManager } from './queue/QueuedRequestManager';

async function takeUp() {
  if (!SqliteDatabase.initComplete) await new SqliteDatabase().init();
  // First, since no download may write over progress that still has to be sent.
  await getQueuedRequestManager().init();
  await getDownloadManager().init();
}

const isDamaged = (failure: unknown) => /malformed|not a database/i.test(String(failure));

/** Opens the local database, and takes up the downloads and requests that wait in it. */
export async function initSqlite() {
  try {
    await takeUp();
  } catch (failure) {
    if (!isDamaged(failure)) throw failure;
    // It would keep the app from starting for good. Courses can be downloaded again.
    reportError(failure, { error_type: 'damaged_database' });
    // What was completed offline can't, and may still be readable.
    const query = getSqliteQuery();
    const unsent = await query.fetchQueuedRequests().catch(() => []);
    await new SqliteDatabase().startAnew();
    for (const request of unsent) await query.saveQueuedRequest(request);
    await takeUp();
  }
}
