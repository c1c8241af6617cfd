/*
 * Turns the site's answer about a changed course into requests that the downloader can queue, and
 * tells the member about updates and a full phone. The answer is checked piece by piece, since it
 * comes untyped. Both alerts read the course's title from the local database, but treat a course
 * that isn't stored differently.
 */
import { http, isArray, isObject } from '@/api';
import { t } from '@/i18n';
import { titleTrim } from '@/lib/text';
import { alert } from '@/platform/alert';
import { getSqliteQuery } from '../queries/SqliteQuery';
import type { DownloadRequest, ParentDownload } from './kinds';
import { getDownloadUrl } from './paths';

/** Asks the site which parts of a course have changed since its download. The request needs no session. */
export async function fetchChanges(parent: ParentDownload, siteUrl: string): Promise<DownloadRequest[]> {
  const { id: parentId, postId, lastModified = 0 } = parent;
  // The site counts in seconds, the phone in milliseconds: 1700000000999 is sent as 1700000000. A
  // course without `lastModified` asks from 0.
  const timestamp = Math.floor(lastModified / 1000);
  const { data } = await http.get<unknown>(
    `${siteUrl}/wp-json/tessarine-app/v1/meta/last-changed/course?item_id=${postId}&timestamp=${timestamp}`,
  );
  if (!isObject(data)) return [];

  const children = isArray(data.child_updated) ? data.child_updated.filter(isObject) : [];
  // What they name may be new too.
  const changes = children
    .map(({ id, type }): DownloadRequest => ({ type, parentId, postId: id, recursive: true }))
    .filter((change) => getDownloadUrl(change, siteUrl));
  // The course's own record lists its lessons.
  if (changes.length || data.self_changed > timestamp)
    changes.unshift({ type: 'course', parentId, postId, recursive: true });
  // The tree is fetched again with any change, and also without one when the phone has no tree of
  // this course.
  if (changes.length || !(await getSqliteQuery().getCourseDetails(parent, postId))) {
    changes.push({ type: 'courseDetails', parentId, postId });
  }
  return changes;
}

const readTitle = async (parent: ParentDownload) => {
  const course = await getSqliteQuery().getSingleCourse(parent, parent.postId);
  return course && (titleTrim(course.title?.rendered) || t('course:oneOfYourCourse'));
};

/**
 * Stays silent when the course has no stored record. A failed read rejects.
 */
export async function displayCourseUpdateAlert(parent: ParentDownload) {
  const title = await readTitle(parent);
  if (title) alert(t('course:updateAlert'), t('course:updatingContentIn', { title }));
}

/**
 * Always speaks: a failed read or a missing record gives the general phrase in place of the title.
 */
export async function displayPhoneFullAlert(parent: ParentDownload) {
  const title = (await readTitle(parent).catch(() => null)) ?? t('course:oneOfYourCourse');
  alert(t('course:phoneFullTitle'), t('course:phoneFullMessage', { title }));
}
