// What a record names: its parts, and the files that they show. Any field may be missing or of another shape.
import { isArray, isObject, type SiteRecord } from '@/api';
import { encodeEnt } from '@/lib/text';
import { getVideoInfo } from '@/lib/videoInfo';
import { runOrDefault } from '@/store/effects/errors';
import { BlockTypes } from '@/store/records/contentBlocks';
import { documentFilename, previewName } from '@/ui/sharing/fileTypes';
import { getAllLessonIdsFromCourse } from '../../course/viewModel';
import type { DownloadRequest, DownloadType } from './kinds';
import { isVimeo } from './paths';

type Named = Pick<DownloadRequest, 'type'> & Partial<Omit<DownloadRequest, 'parentId'>>;

export const validateDownloadUrl = (url: unknown): url is string => typeof url === 'string' && url !== '';

export const isVideoDownloadable = (url: string) => !getVideoInfo(url).provider || isVimeo(url);

/** Letters and digits of any language, as in "Größe.pdf". */
const letters = '\\p{L}\\p{M}\\p{N}';
const inner = `[-${letters}+&@#/%=~_|$?!:,.]`;
const bracketed = `\\(${inner}*\\)`;
const urlPattern = new RegExp(
  `\\b(?:(?:https?|ftp|file)://|www\\.|ftp\\.)(?:${bracketed}|${inner})*(?:${bracketed}|[${letters}+&@#/%=~_|$])`,
  'giu',
);

/** The site may send the markup itself as entities, in which the addresses then have their own. */
export const getUrlsFromContent = (html: unknown): string[] => {
  if (typeof html !== 'string') return [];
  const decoded = encodeEnt(html).replace(/&(amp|#0*38);/g, '&');
  return [...new Set(decoded.match(urlPattern))];
};

const listOf = (value: unknown) => (isArray(value) ? value : []);

const files = (...urls: unknown[]): Named[] => urls.filter(validateDownloadUrl).map((url) => ({ type: 'asset', url }));

/** Under the name that the preview looks for, by which the phone's viewer also knows the kind. */
const documents = (...urls: unknown[]): Named[] =>
  urls
    .filter(validateDownloadUrl)
    .map((url) => ({ type: 'asset', url, path: previewName(documentFilename(url) ?? '') }));

/** A video may come as an embed code. */
const video = (link: unknown) =>
  validateDownloadUrl(link) && isVideoDownloadable(link) ? files(getVideoInfo(link).url) : [];

const pictures = (sizes?: SiteRecord) => files(sizes?.small, sizes?.large);

const avatars = (member?: SiteRecord) => files(...Object.values(member?.avatar_urls ?? {}));

function filesOfBlock(block: unknown): Named[] {
  if (!isObject(block) || !isObject(block.data)) return [];
  const { src, url, file_url } = block.data;
  switch (block.type) {
    case BlockTypes.PLEXARN_AUDIO:
    case BlockTypes.PLEXARN_VIDEO:
    case BlockTypes.PLEXARN_IMAGE:
      return files(src);
    case BlockTypes.CORE_EMBED:
      return validateDownloadUrl(src) && isVimeo(src) ? video(src) : [];
    case BlockTypes.PLEXARN_MEDIA:
    case BlockTypes.PLEXARN_COVER:
      return files(url);
    case BlockTypes.CORE_FILE:
      return documents(file_url);
    case BlockTypes.PLEXARN_GALLERY:
      // The gallery itself shows the pictures of its items.
      return files(
        ...listOf(url),
        ...listOf(block.gallery_item)
          .filter(isObject)
          .map((item) => item.attribute?.url),
      );
    default:
      return [];
  }
}

/** Columns and groups are opened one level deep. */
function opened(block: unknown): unknown[] {
  if (!isObject(block) || !block.data) return [];
  if (block.type === BlockTypes.PLEXARN_COLUMNS) return listOf(block.data).flat();
  return block.type === BlockTypes.CORE_GROUP ? listOf(block.group_blocks) : [block];
}

/** The site sends blocks as a list, or as its JSON text. */
export function downloadParamsFromBlocks(blocks: unknown): Named[] {
  const list: unknown = typeof blocks === 'string' ? runOrDefault(() => JSON.parse(blocks)) : blocks;
  return listOf(list).flatMap(opened).flatMap(filesOfBlock);
}

const parts = (type: DownloadType, ids: unknown): Named[] =>
  listOf(ids).map((id) => ({ type, postId: Number(id), recursive: true }));

const certificateOf = ({ link, filename }: SiteRecord): Named[] =>
  validateDownloadUrl(link) && validateDownloadUrl(filename)
    ? [{ type: 'asset', url: link, path: previewName(filename) }]
    : [];

const ofCourse = (course: SiteRecord): Named[] => [
  { type: 'courseDetails' },
  ...parts('lesson', getAllLessonIdsFromCourse({ id: course.id, lessons: course.lessons })),
  ...pictures(course.featured_media),
  ...pictures(course.cover_media),
  ...video(course.video),
  ...documents(...getUrlsFromContent(course.materials)),
  ...avatars(course._embedded?.author?.[0]),
  // The course screen shows this one as the author.
  ...avatars(course._embedded?.members?.[0]),
  ...certificateOf(course.certificate ?? {}),
  ...downloadParamsFromBlocks(course.content_native),
  ...downloadParamsFromBlocks(course.excerpt_native),
];

const ofTopic = (step: SiteRecord): Named[] => [
  ...pictures(step.featured_media),
  ...documents(...getUrlsFromContent(step.materials)),
  ...video(step.video),
  ...downloadParamsFromBlocks(step.content_native),
];

const ofLesson = (lesson: SiteRecord): Named[] => [...parts('topic', lesson.topics), ...ofTopic(lesson)];

const readers: Partial<Record<DownloadType, typeof ofCourse>> = { course: ofCourse, lesson: ofLesson, topic: ofTopic };

/** In the order in which they are fetched. */
export const requestsNamedBy = (record: SiteRecord, { type, parentId, postId }: DownloadRequest): DownloadRequest[] =>
  readers[type]?.(record).map((named) => ({ parentId, postId, ...named })) ?? [];
