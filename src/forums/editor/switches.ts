/*
 * Works out from site settings, group flags and the member's permissions what a forum editor
 * offers. Both exported functions add their own switches to the shared ones and return a new
 * object on each call, so selectors that use them should compare shallowly.
 */
import type { Group } from '@/api/records';
import { memberHasPermission, Permissions } from '@/members/permissions';
import { getPlatformSettings, Settings } from '@/store/config';
import type { RootState } from '@/store/state';

/**
 * A setting that is missing counts as off.
 */
const isOn = (state: RootState, setting: string) => Boolean(getPlatformSettings(state)[setting]);

const sharedSwitches = (state: RootState) => ({
  gifsEnabled: isOn(state, Settings.ENABLE_FORUM_GIFS),
  richTextEnabled: isOn(state, Settings.ENABLE_RICH_TEXT_FORUMS),
  tagsEnabled: isOn(state, Settings.ENABLE_TOPIC_TAGS),
});

/** A topic's attachments follow the site's switches for groups, also in a forum without a group. */
export const topicSwitches = (state: RootState, group?: Partial<Group>) => ({
  ...sharedSwitches(state),
  photosEnabled: Boolean(!group || group.create_media) && isOn(state, Settings.ENABLE_GROUP_MEDIA),
  videosEnabled: Boolean(!group || group.create_video) && isOn(state, Settings.ENABLE_GROUP_VIDEO),
  docsEnabled: Boolean(!group || group.create_document) && isOn(state, Settings.ENABLE_GROUP_DOCS),
  previewEnabled: isOn(state, Settings.ENABLE_FORUM_LINK_PREVIEW),
});

/** For a reply the group decides, else the member's permission, else the site's switch for forums. */
export function replySwitches(state: RootState, group?: Group) {
  const may = memberHasPermission(state);
  const decide = (ofGroup: boolean | undefined, permission: boolean | undefined, setting: string) => {
    // Within a group a missing flag means no, and neither permission nor setting is consulted.
    if (group) return Boolean(ofGroup);
    // A permission of false is final, even with the setting on. Only when it is no boolean, such
    // as undefined, does the setting decide.
    return typeof permission === 'boolean' ? permission : isOn(state, setting);
  };
  return {
    ...sharedSwitches(state),
    photosEnabled: decide(group?.create_media, may(Permissions.canCreateForumMedia), Settings.ENABLE_FORUM_MEDIA),
    videosEnabled: decide(group?.create_video, may(Permissions.canCreateForumVideo), Settings.ENABLE_FORUM_VIDEO),
    docsEnabled: decide(group?.create_document, may(Permissions.canCreateForumDocument), Settings.ENABLE_FORUMS_DOCS),
  };
}
