import { t } from '@/i18n';
import { alert } from '@/platform/alert';
import { reportError } from '@/platform/crash';
import { isStorageFull } from '@/platform/files';
import { followGlobalStore, globalStore } from '@/store/lifecycle/globalStore';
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
  // Without this, downloads are off until the next start.
  await new SqliteDatabase().init();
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

/** Once the app is open, and its texts are there. */
function tellPhoneIsFull() {
  let isTold = false;
  const stopWaiting = followGlobalStore(() => {
    if (isTold || !globalStore) return;
    isTold = true;
    alert(t('course:phoneFullTitle'), t('course:noOfflineCourses'));
    setTimeout(() => stopWaiting());
  });
}

/** Opens the local database, and takes up the downloads and requests that wait in it. */
export async function initSqlite() {
  SqliteDatabase.onDamage = (failure) => void heal(failure);
  try {
    await takeUp().catch(async (failure: unknown) => {
      if (!isDamaged(failure)) throw failure;
      await heal(failure);
      await takeUp();
    });
  } catch (failure) {
    // Only offline courses need it. The next start tries again.
    reportError(failure, { error_type: 'no_database' });
    getQueuedRequestManager().follow();
    if (await isStorageFull().catch(() => false)) tellPhoneIsFull();
  }
}
