/*
 * Turns a group's record into the object that screens show, seen by one member: the rights and the
 * role label describe that member's place in the group. Missing fields become neutral defaults,
 * and names and types are decoded. `navigateToWeb` and `getGroup` stay bound to the record, the
 * latter for reading what the model leaves out.
 */
import type { Translate } from '@/i18n';
import { isSameId, type Id } from '@/lib/id';
import { alert } from '@/platform/alert';
import { openUrl } from '@/platform/links';
import type { Group } from '@/api/records';
import { encodeEnt, shortContent, titleTrim } from '@/lib/text';
import { getErrorMessage, getOrDefault } from '../effects/errors';

/** The English article goes by sound: "an Organizer", but "a User". */
const articleFor = (word: string) => (/^([aeio]|u(?!ni|se))/i.test(word) ? 'an' : 'a');

/**
 * A failed opening ends in an alert, so the returned promise does not reject because of the link.
 */
const openGroupOnWeb = (t: Translate, link = '') =>
  openUrl(link).catch((failure: unknown) => alert(t('common:unsupportedLinkAlertTitle'), getErrorMessage(failure)));

/**
 * The article is part of the translation key: 'Organizer' reads `group:youarean`, 'User' reads
 * `group:youarea`. Both keys must exist in the translations.
 */
export function groupToViewModel(t: Translate, group: Group, currentUserId?: Id) {
  const { avatar_urls, description, role } = group;
  // Having created the group is not enough; the member must still be its admin. The ids may differ
  // in type, so 7 and '7' match.
  const isAuthor = group.is_admin === true && isSameId(group.creator_id, currentUserId);
  return {
    parentId: group.parent_id ?? 0,
    id: group.id ?? '',
    avatar: avatar_urls?.full || avatar_urls?.thumb || '',
    avatarIsDefault: avatar_urls?.is_default ?? false,
    coverImage: group.cover_url ?? '',
    coverIsDefault: group.cover_is_default ?? false,
    isMember: group.is_member ?? false,
    isAdmin: group.is_admin ?? false,
    isAuthor,
    isMod: group.is_mod ?? false,
    isSoloOrganizer: isAuthor && group.plural_role === 'Organizer',
    notAdmin: !group.is_admin,
    inviteId: group.invite_id ?? false,
    can_report: group.can_report ?? false,
    reported: group.reported ?? false,
    report_button_text: group.report_button_text ?? '',
    report_type: group.report_type ?? '',
    requestId: group.request_id ?? 0,
    // Names come from the site encoded twice.
    title: titleTrim(encodeEnt(group.name)),
    content: description?.raw ?? '',
    contentRendered: description?.rendered ?? '',
    // Worked out when read; the cut at 120 characters lets the crossing word finish.
    get shortContent() {
      return shortContent(description?.raw, 120);
    },
    hasForum: group.enable_forum ?? false,
    membersCount: group.members_count ?? 0,
    status: group.status ?? 'public',
    admins: group._embedded?.user ?? [],
    role: role ?? '',
    roleLabel: role ? `${t(`group:youare${articleFor(role)}`)} ${titleTrim(role)}` : '',
    type: titleTrim(group.group_type_label || group.types?.[0]) || t('group:singular'),
    subgroupIds: group.subgroups_id ?? [],
    navigateToWeb: () => openGroupOnWeb(t, group.link),
    getGroup: getOrDefault(group),
    canPost: group.can_post ?? false,
    canJoin: group.can_join ?? false,
    canCreateMedia: group.create_media ?? false,
    canCreateDocument: group.create_document ?? false,
    isSubscribed: group.is_subscribed ?? false,
    subscribedId: group.subscribed_id ?? '',
    lastActivity: group.last_activity ?? '',
    organizers: group.admins ?? [],
  };
}

export type GroupViewModel = ReturnType<typeof groupToViewModel>;
