/*
 * Translates between the app's drafts and feed requests and the fields the site's API expects. A
 * feed query passes through the external fetchParamsFilter last, which may change it. New posts
 * and edits share the helpers for attachments and schedules but differ in what they leave out: a
 * new post names all its attachment lists, an edit only those it was given.
 */
import type { Query } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import { getUTCDateTime } from '@/lib/dates';
import type { Id } from '@/lib/id';
import type { ListRequest } from '@/store/lists';
import { ActivityStatus, ActivityTypes, BuddyPressComponents, defaultFilter } from './constants';
import type { ActivityDraft } from './draft';
import { readSchedule } from './scheduleText';

/**
 * Without groupId and userId the request is for the main feed; an id of 0 or an empty one counts
 * as absent.
 */
type FeedRequest = Omit<ListRequest, 'type'> & { subfilters?: object; groupId?: Id; userId?: Id };

/** The query of the main feed, a member's and a group's. */
export const getActivitiesParamFactory = (
  { filter, subfilters, searchTerm, groupId, userId }: FeedRequest,
  useScope: unknown = true,
  omitScope = false,
  context?: string,
): Query =>
  getExternalCodeSetup().activitiesScreenApi.fetchParamsFilter({
    _embed: true,
    search: searchTerm,
    ...subfilters,
    ...(useScope && !omitScope && filter !== defaultFilter ? { scope: filter } : {}),
    ...(groupId ? { component: BuddyPressComponents.groups, primary_id: groupId } : {}),
    ...(userId ? { user_id: userId } : {}),
    ...(context ? { context } : {}),
  });

/**
 * Without a date this adds nothing, so the other fields decide how the post goes out. A date that
 * can't be read in the given language throws before anything is sent.
 */
function scheduleFields({ date, component }: ActivityDraft, language: string) {
  if (!date) return {};
  const time = readSchedule(language, date);
  // Sent without its time, the post would go out at once.
  if (!time) throw new Error(t('common:failDefaultMessage'));
  // The time goes out in UTC with a space in place of the T. A component that the draft names,
  // such as that of a group, is kept.
  return {
    activity_status: ActivityStatus.scheduled,
    date: getUTCDateTime(time).replace('T', ' '),
    component: component ?? BuddyPressComponents.activity,
    type: ActivityTypes.activityUpdate,
  };
}

/**
 * An empty list is still named, while a missing one adds no key: files of [] gives bp_documents of
 * [], files of undefined gives nothing.
 */
const attachmentFields = ({ medias, videos, files }: ActivityDraft) => ({
  ...(Array.isArray(files) && { bp_documents: files.map(({ id }) => id) }),
  ...(Array.isArray(videos) && { bp_videos: videos.map(({ upload_id }) => upload_id) }),
  ...(Array.isArray(medias) && { bp_media_ids: medias.map(({ upload_id }) => upload_id) }),
});

/** The body of a new post or comment. */
export function toActivityPostParams(draft: ActivityDraft, language: string) {
  // The date is taken out because scheduleFields sends it converted; left in, the text as written
  // would go out for it.
  const { medias, videos, files, gif, date: _, ...fields } = draft;
  const body = {
    ...fields,
    ...attachmentFields({ medias: medias ?? [], videos: videos ?? [], files: files ?? [] }),
    ...scheduleFields(draft, language),
    ...(gif?.url && { media_gif: gif }),
  };
  // Drops only null and undefined. Empty texts, empty lists, 0 and false are sent.
  return Object.fromEntries(Object.entries(body).filter(([, value]) => value !== undefined && value !== null));
}

/** The body of an edit. Attachments that it doesn't name stay as they are. */
export function toActivityUpdateParams(updates: ActivityDraft, language: string) {
  // Nothing is filtered here, unlike for a new post, so a null in the updates stays in the body.
  const { date: _, ...fields } = updates;
  return { ...fields, ...attachmentFields(updates), ...scheduleFields(updates, language) };
}
