/*
 * Works out from the store what a post or comment may carry and whether it may be scheduled. In a
 * group, the group's own flags decide, and the site's settings stand in while none is chosen.
 * Elsewhere the member's permissions come before the settings. The kinds are a new object on every
 * call, so a subscriber has to compare them by content.
 */
import type { Group } from '@/api/records';
import type { EnabledKinds } from '@/content/composer/types';
import { memberHasPermission, Permissions, type Permission } from '@/members/permissions';
import { getPlatformSettings, Settings } from '@/store/config';
import { isUserAdmin } from '@/store/records/isUserAdmin';
import type { RootState } from '@/store/state';
import type { CreatePostParams } from './params';

/** What may be attached in a group, or in any group while none is chosen. */
export function getGroupKinds(state: RootState, group: Group | null): EnabledKinds {
  const isOn = (setting: string) => Boolean(getPlatformSettings(state)[setting]);
  return {
    photosEnabled: group ? group.create_media : isOn(Settings.ENABLE_GROUP_MEDIA),
    videosEnabled: group ? group.create_video : isOn(Settings.ENABLE_GROUP_VIDEO),
    docsEnabled: group ? group.create_document : isOn(Settings.ENABLE_GROUP_DOCS),
    gifsEnabled: isOn(Settings.ENABLE_GROUP_ACTVITY_GIFS),
  };
}

/** What may be attached outside of groups. A comment is also bound by what its post allows. */
export function getProfileKinds(
  state: RootState,
  post?: CreatePostParams['commentAttachmentPermissions'],
): EnabledKinds {
  const isOn = (setting: string) => Boolean(getPlatformSettings(state)[setting]);
  // A known permission outranks the setting even when it is false; only null or undefined falls
  // through to the setting.
  const may = (permission: Permission, setting: string) => memberHasPermission(state)(permission) ?? isOn(setting);
  return {
    photosEnabled:
      post?.uploadMedia !== false && may(Permissions.canCreateMedia, Settings.ENABLE_PROFILE_PHOTO_UPLOADS),
    videosEnabled:
      post?.uploadVideo !== false && may(Permissions.canCreateVideo, Settings.ENABLE_PROFILE_VIDEO_UPLOADS),
    docsEnabled: post?.uploadDoc !== false && may(Permissions.canCreateDocument, Settings.ENABLE_PROFILE_DOCS),
    gifsEnabled: post?.uploadGif !== false && isOn(Settings.ENABLE_PROFILE_ACTIVITY_GIFS),
  };
}

/**
 * Comparing with true makes a missing can_schedule count as no, as for a group known only by its
 * id and name.
 */
export const maySchedule = (state: RootState, group: Group | null) =>
  Boolean(getPlatformSettings(state)[Settings.ENABLE_ACTIVITY_SCHEDULE]) &&
  (group ? group.can_schedule : isUserAdmin(state.user.userObject)) === true;
