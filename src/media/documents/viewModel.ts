/*
 * Turns a document or folder record into the flat shape that the screens read, mostly by renaming
 * fields. The embedded activity, user and group come as arrays, and the first of each is lifted to
 * the top level.
 */
import { formatDate } from '@/lib/dates';
import type { DocumentRecord, MediaRecord } from '@/api/records';

export const dayOf = (date: string | undefined) => formatDate(undefined, false, 'MMM DD, YYYY', true, true)(date);

/**
 * A record that lacks a relation gets undefined for it and raises no error.
 */
export const relatedTo = ({ _embedded }: DocumentRecord | MediaRecord) => ({
  activity: _embedded?.activity?.[0],
  user: _embedded?.user?.[0],
  group: _embedded?.group?.[0],
});

/**
 * useDocument keeps the result for as long as the record stays the same, so this must depend on
 * the record alone. Both parent and folderId carry folder_id.
 */
export const documentToViewModel = (document: DocumentRecord) => ({
  id: document.id,
  activityId: document.activity_id,
  size: document.size,
  extension_description: document.extension_description,
  parent: document.folder_id,
  count: document.count,
  title: document.title,
  filename: document.filename,
  extension: document.extension,
  description: document.description,
  type: document.type,
  dateModified: document.date_modified,
  displayName: document.display_name,
  privacy: document.privacy,
  can_report: document.can_report,
  reported: document.reported,
  report_button_text: document.report_button_text,
  report_type: document.report_type,
  visibility: document.visibility,
  groupId: document.group_id,
  folderId: document.folder_id,
  groupName: document.group_name,
  groupStatus: document.group_status,
  userId: document.user_id,
  svgIcon: document.svg_icon,
  dateCreatedFormatted: dayOf(document.date_created),
  downloadUrl: document.download_url,
  userPermissions: document.user_permissions,
  ...relatedTo(document),
});

export type DocumentViewModel = ReturnType<typeof documentToViewModel>;
