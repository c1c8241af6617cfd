import { clearCookies } from '@/platform/cookies';
import { cacheDirectory, deleteFile, listDirectory } from '@/platform/files';
import { AppStorage } from '@/store/persistence/storage';
import { deleteOpenedFiles } from '@/ui/sharing/siteFiles';

const clearCache = async () => {
  for (const name of await listDirectory(cacheDirectory)) await deleteFile(`${cacheDirectory}${name}`);
};

/**
 * Forgets everything that the app keeps on this phone, the session included, but for downloaded courses. What a member
 * has opened goes with their session, while the file cache may stay.
 */
export const resetAppData = async ({ keepFileCache }: { keepFileCache?: boolean } = { keepFileCache: true }) => {
  await AppStorage.clear();
  await clearCookies();
  await deleteOpenedFiles();
  if (!keepFileCache) await clearCache();
};
