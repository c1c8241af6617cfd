import { reportError } from '@/platform/crash';
import { isDamaged, SqliteDatabase } from './database/SqliteDatabase';
import { getDownloadManager } from './downloads/DownloadManager';
import { getSqliteQuery } from './queries/SqliteQuery';
import { getQueuedRequestManager } from './queue/QueuedRequestManager';
import { singleton } from './singleton';

async function takeUp() {
  if (!SqliteDatabase.initComplete) await new SqliteDatabase().init();
  // First, since no download may write over progress that still has to be sent.
  await getQueuedRequestManager().init();
  await getDownloadManager().init();
}

/** A phone whose storage itself is failing would go on for ever. */
const MOST_HEALINGS = 3;
const healings = singleton((): { count: number; current?: Promise<void> } => ({ count: 0 }));

/** Makes a new database. What was completed offline can't be had again, so that is rescued where it can still be read. */
async function startAnew() {
  const query = getSqliteQuery();
  const unsent = await query.fetchQueuedRequests().catch(() => []);
  const listed = await getDownloadManager().listRows();
  await new SqliteDatabase().startAnew();
  for (const request of unsent) await query.saveQueuedRequest(request);
  // What the app holds of them is newer than what the damaged file gave.
  await getQueuedRequestManager().writeAgain();
  await getDownloadManager().fetchAgain(listed);
}

function heal(failure: unknown) {
  const state = healings();
  if (!state.current && state.count++ < MOST_HEALINGS) {
    reportError(failure, { error_type: 'damaged_database' });
    state.current = startAnew().finally(() => (state.current = undefined));
    state.current.catch(() => undefined);
  }
  return state.current;
}

/** Opens the local database, and takes up the downloads and requests that wait in it. */
export async function initSqlite() {
  SqliteDatabase.onDamage = (failure) => void heal(failure);
  try {
    await takeUp();
  } catch (failure) {
    if (!isDamaged(failure)) throw failure;
    // It would keep the app from starting for good.
    await heal(failure);
    await takeUp();
  }
}
