import { clearCookies } from '@/platform/cookies';
import { cacheDirectory, deleteFile, listDirectory } from '@/platform/files';
import { AppStorage } from '@/store/persistence/storage';

const clearCache = async () => {
  for (const name of await listDirectory(cacheDirectory)) await deleteFile(`${cacheDirectory}${name}`);
};

/** Forgets everything that the app keeps on this phone, the session included. */
export const resetAppData = async ({ keepFileCache }: { keepFileCache?: boolean } = { keepFileCache: true }) => {
  await AppStorage.clear();
  await clearCookies();
  if (!keepFileCache) await clearCache();
};
