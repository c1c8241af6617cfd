import type { ComponentType } from 'react';
import { createSelector } from 'reselect';
import type { Group } from '@/api/records';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { GroupViewModel } from '@/store/viewModels';
import coverImageSquare from '../images/cover-image-square.png';

/** A record or a view model. */
type Pictured = Pick<Group, 'avatar_urls' | 'cover_url' | 'cover_is_default'> &
  Partial<Pick<GroupViewModel, 'avatar' | 'avatarIsDefault' | 'coverImage' | 'coverIsDefault'>>;

/** What the site shows for a group without a picture of its own. */
interface ImageSettings {
  defaultAvatarType?: string;
  defaultCustomAvatarImage?: string;
  defaultCoverType?: string;
  defaultCustomCoverImage?: string;
}

export const defaultSource = { fontIconName: 'user-friends', weight: 300 } as const;
const legacySource = { fontIconName: 'users', weight: 300 } as const;

/** The app draws the site's stock picture itself. */
export const imageSource = (source: { uri: string }) => (source.uri.includes('mystery-group') ? defaultSource : source);

/**
 * Undefined means "use the group's own address". That happens when the group isn't on its default
 * picture, and also when the default type is none of the three handled here. A custom type without
 * an image still gives `{ uri: '' }`, an object, so the `??` in `getGroupAvatarImage` keeps it.
 */
const defaultAvatarOf = (group: Pictured, { defaultAvatarType, defaultCustomAvatarImage }: ImageSettings) => {
  // The view model's flag wins even when it is false, as `??` passes over only null and undefined.
  // With neither flag present the group counts as having its own picture.
  if (!(group.avatarIsDefault ?? group.avatar_urls?.is_default)) return undefined;
  if (defaultAvatarType === 'tessarine') return defaultSource;
  if (defaultAvatarType === 'legacy') return legacySource;
  return defaultAvatarType === 'custom' ? { uri: defaultCustomAvatarImage || '' } : undefined;
};

/**
 * `||` rather than `??`, so that an empty `avatar` also falls through to the full-size address.
 */
const ownAvatarOf = ({ avatar, avatar_urls }: Pictured) => avatar || avatar_urls?.full || '';

export const getGroupAvatarImage = (group: Pictured, settings: ImageSettings) =>
  defaultAvatarOf(group, settings) ?? imageSource({ uri: ownAvatarOf(group) });

export const groupHasAvatar = (group: Pictured, settings: ImageSettings) => {
  const standIn = defaultAvatarOf(group, settings);
  return Boolean((standIn && (!('uri' in standIn) || standIn.uri)) || ownAvatarOf(group));
};

/**
 * The result is an imported image, an address or undefined, so callers must handle all three. Both
 * 'none' and an unknown type are falsy.
 */
const defaultCoverOf = ({ defaultCoverType, defaultCustomCoverImage }: ImageSettings) => {
  if (defaultCoverType === 'tessarine') return coverImageSquare;
  if (defaultCoverType === 'custom') return defaultCustomCoverImage || '';
  return defaultCoverType === 'none' ? '' : undefined;
};

const ownCoverOf = ({ coverImage, cover_url }: Pictured) => coverImage || cover_url || '';

/** An address, the app's own picture, or nothing. */
export const getGroupCoverImage = (group: Pictured, settings: ImageSettings) =>
  (group.coverIsDefault ?? group.cover_is_default) ? defaultCoverOf(settings) : ownCoverOf(group);

export const groupHasCoverImage = (group: Pictured, settings: ImageSettings) =>
  Boolean(defaultCoverOf(settings) || ownCoverOf(group));

/**
 * Reselect builds a new object only when the platform settings change, so components that use the
 * hook don't render again for unrelated store updates.
 */
const getImageSettings = createSelector([getPlatformSettings], (options): ImageSettings => ({
  defaultAvatarType: options[Settings.DEFAULT_GROUP_AVATAR_TYPE],
  defaultCustomAvatarImage: options[Settings.DEFAULT_CUSTOM_GROUP_AVATAR],
  defaultCoverType: options[Settings.DEFAULT_GROUP_COVER_TYPE],
  defaultCustomCoverImage: options[Settings.DEFAULT_CUSTOM_GROUP_COVER],
}));

/** The settings as the functions above take them. */
export const useGroupImageSettings = () => useAppSelector(getImageSettings);

export interface DefaultGroupImageSettings {
  defaultGroupAvatarType?: string;
  defaultCustomGroupAvatar?: string;
  defaultGroupCoverType?: string;
  defaultCustomGroupCover?: string;
}

/** The settings as props, under the names that custom components know. */
export const withDefaultGroupImageSettings = <Props extends DefaultGroupImageSettings>(
  Component: ComponentType<Props>,
) => {
  const WithImageSettings = (props: Props) => {
    const settings = useGroupImageSettings();
    // The caller's props are spread last, so a setting passed in by hand replaces the one from the
    // store.
    return (
      <Component
        defaultGroupAvatarType={settings.defaultAvatarType}
        defaultCustomGroupAvatar={settings.defaultCustomAvatarImage}
        defaultGroupCoverType={settings.defaultCoverType}
        defaultCustomGroupCover={settings.defaultCustomCoverImage}
        {...props}
      />
    );
  };
  return WithImageSettings;
};
