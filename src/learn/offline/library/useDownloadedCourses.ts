import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import type { Course } from '@/api/records';
import type { RootState } from '@/store/state';
import { getCourseById } from '../../course/selectors';
import { getDownloadManager } from '../downloads/DownloadManager';
import { getOwner, isSameOwner } from '../owner';
import { getSqliteQuery } from '../queries/SqliteQuery';

/** The stored records, and after them the cached ones of courses whose download has not come that far. */
async function readCourses(state: RootState, ids: number[]) {
  const stored = await getSqliteQuery().fetchCourses(getOwner(state), ids);
  const missing = ids.filter((id) => !stored.some((course) => course.id === id));
  return [...stored, ...missing.flatMap((id) => getCourseById(state)(id) ?? [])];
}

/** The member's downloads in any status. One that is deleted stays listed, so that it can be had again. */
export function useDownloadedCourses() {
  const store = useStore<RootState>();
  const [courseDownloads, setCourseDownloads] = useState<Course[]>([]);
  const [loading, setLoading] = useState(false);

  useEffect(() => {
    let shown = 0;
    let latest = 0;
    return getDownloadManager().subscribeDownloadStateListener(({ parentDownloads }) => {
      const state = store.getState();
      const ids = [...parentDownloads.values()]
        .filter((row) => isSameOwner(row, getOwner(state)))
        .map(({ postId }) => postId);
      if (ids.length <= shown) return;
      const turn = ++latest;
      setLoading(true);
      void readCourses(state, ids)
        .catch(() => undefined)
        .then((found) => {
          if (turn !== latest) return;
          setLoading(false);
          if (!found) return;
          shown = found.length;
          setCourseDownloads(found);
        });
    });
  }, [store]);

  return { courseDownloads, loading };
}
