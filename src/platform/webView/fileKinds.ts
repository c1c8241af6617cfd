import { getUrlPathName } from '@/lib/urls';
import { isAndroid } from '../os';

const media = 'gif jpeg jpg m4a mp3 mp4 png svg txt wav webp'.split(' ');
const shownByIos = 'csv doc docx mov pdf ppt pptx rtf xls xlsx'.split(' ');
const archives = '7z apk epub gz ics ods odt psd rar tar vcf zip'.split(' ');

/**
 * Whether the web view can show the file at an address; undefined for what looks like a page. The library doesn't
 * tell: on iOS it reports only the files that it refuses, and on Android none.
 */
export function canShowFile(url: string): boolean | undefined {
  const extension = /\.(\w+)$/.exec(getUrlPathName(url))?.[1]?.toLowerCase() ?? '';
  if (media.includes(extension)) return true;
  if (shownByIos.includes(extension)) return !isAndroid;
  return archives.includes(extension) ? false : undefined;
}
