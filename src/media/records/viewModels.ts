/*
 * Turns records of media and albums into the plain objects that the interface draws, with
 * formatted dates and with fallbacks for missing values. Both converters work in two steps: the
 * first call takes the settings shared by a whole list, and the function it returns takes one
 * record, so it can be passed to map.
 */
import type { AlbumRecord, Group, MediaRecord } from '@/api/records';
import { isUserAuthorizedForMediaActions } from '@/groups/rights';
import { durationToDaysHours, formatDate } from '@/lib/dates';
import { siteNow } from '@/lib/siteClock';
import { titleTrim } from '@/lib/text';
import { integer } from '@/store/viewModels/shared';

interface Setting {
  config: { language?: string };
  currentUser?: { id?: number } | null;
  /**
   * Used with the user's id to decide can_edit for a photo; albums need neither.
   */
  group?: Group | null;
}

/**
 * Works on the milliseconds between the record's date and siteNow(): a record 90 minutes old gives
 * 5400000.
 */
const ageOf = (date = '') => durationToDaysHours(siteNow() - new Date(date).getTime());

/** A photo or video as a grid shows it. */
export const photoToViewModel =
  ({ config, currentUser, group }: Setting) =>
  (photo: MediaRecord) => ({
    id: photo.id,
    type: photo.type,
    duration: photo.attachment_data?.meta?.length_formatted || photo.attachment_data?.length_formatted,
    activityId: photo.activity_id,
    albumId: photo.album_id,
    photo: photo.attachment_data,
    dateCreated: photo.date_created ? formatDate(config.language)(photo.date_created) : '',
    dateCreatedLong: ageOf(photo.date_created),
    privacy: photo.privacy,
    attachment_id: photo.attachment_id,
    actions: {},
    can_edit: isUserAuthorizedForMediaActions(currentUser?.id, photo.user_id, group),
  });

/**
 * Derived from the converter, so a field added there appears in the type as well.
 */
export type PhotoViewModel = ReturnType<ReturnType<typeof photoToViewModel>>;

export const albumToViewModel =
  ({ config }: Pick<Setting, 'config'>) =>
  (album: AlbumRecord) => {
    // The album's three formatted dates differ only in their pattern, and all are empty texts when
    // it has no creation date.
    const createdAs = (pattern: string) =>
      album.date_created ? formatDate(config.language, false, pattern)(album.date_created) : '';
    // The counts are read from the record's totals and not from the length of photos. An album
    // without media gets an empty list and a photoCount of 0.
    return {
      id: album.id,
      title: album.title,
      userId: album.user_id,
      dateCreated: createdAs('ll'),
      dateCreatedLong: ageOf(album.date_created),
      dateCreatedFormatted: createdAs('DD MMMM YYYY'),
      dateCreatedFormattedShort: createdAs('DD MMM YYYY'),
      photos: album.media?.medias ?? [],
      photoCount: album.media?.total_media ?? 0,
      videosCount: integer(album.media?.total_video),
      author: { email: album.user_email, name: titleTrim(album.display_name), niceName: album.user_nicename },
      privacy: album.privacy,
      actions: {},
    };
  };

export type AlbumViewModel = ReturnType<ReturnType<typeof albumToViewModel>>;
