import type { Id } from '@/lib/id';

/** A photo or video that the site has received. */
export type UploadedMedia = { id?: Id; upload_id?: Id };
export type UploadedFile = { id?: Id };
export type DraftGif = { url?: string; mp4?: string };

/** A post, comment or edit as the composer hands it over. Link previews and custom code add further fields. */
export interface ActivityDraft {
  content?: string;
  medias?: readonly UploadedMedia[] | null;
  videos?: readonly UploadedMedia[] | null;
  files?: readonly UploadedFile[] | null;
  gif?: DraftGif | null;
  privacy?: string | null;
  /** When a scheduled post goes out: see `formatSchedule`. */
  date?: string | null;
  component?: string;
  [field: string]: unknown;
}

/** What the post editor calls its opener's `submit` with. */
export type CreatePostSubmitValues = [
  content: string,
  medias?: ActivityDraft['medias'],
  videos?: ActivityDraft['videos'],
  files?: ActivityDraft['files'],
  mediaType?: unknown,
  gif?: ActivityDraft['gif'],
  extraFields?: object | null,
  groupId?: Id | null,
  privacy?: string | null,
  date?: string | null,
];

export type SubmitPost = (...values: CreatePostSubmitValues) => unknown;

/** The fields that put a post into a group. */
export const groupFields = (groupId?: Id | null) => (groupId ? { primary_item_id: groupId, component: 'groups' } : {});
