/** Which picture shows for a member, above all for one who has uploaded none. */
import { connect } from 'react-redux';
import { createSelector } from 'reselect';
import type { AvatarUrls, MemberRecord } from '@/api/records';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import defaultCover from './cover-image.png';
import blankAvatar from './profile-avatar-blank.png';

interface AvatarOptions {
  avatarType?: string;
  enableGravatar?: boolean;
  defaultAvatarType?: string;
  defaultCustomAvatarImage?: string;
}

interface CoverOptions {
  defaultCoverType?: string;
  defaultCustomCoverImage?: string;
}

/** A member's record, or a view model, which has an empty text where the record has no addresses. */
type Pictured = { avatar_urls?: AvatarUrls | string } | null | undefined;

const largestOf = (urls: AvatarUrls): string =>
  urls.full || (Object.values(urls).findLast((url) => typeof url === 'string') ?? '');

export function getProfileImageSource(member: Pictured, options: AvatarOptions) {
  const { avatarType, enableGravatar, defaultAvatarType, defaultCustomAvatarImage } = options;
  const urls = (typeof member?.avatar_urls === 'object' && member.avatar_urls) || {};
  const uri = largestOf(urls);
  if (!urls.is_default) return { uri };
  if (avatarType === 'WordPress' && !uri) return blankAvatar;
  if (avatarType !== 'Tessarine' || (enableGravatar && uri.includes('gravatar'))) return { uri };

  if (defaultAvatarType === 'custom') return { uri: defaultCustomAvatarImage || uri };
  if (defaultAvatarType === 'tessarine' && !uri) return { fontIconName: 'user', weight: 300 } as const;
  if (defaultAvatarType === 'legacy' && !uri) return { fontIconName: 'user-avatar', weight: 300 } as const;
  return { uri };
}

type Covered = Pick<MemberRecord, 'cover_url' | 'cover_is_default'> | null | undefined;

export function getProfileCoverImageSource(member: Covered, options: CoverOptions) {
  if (!member?.cover_is_default) return { uri: member?.cover_url || '' };
  switch (options.defaultCoverType) {
    case 'none':
      return { uri: '' };
    case 'tessarine':
      return defaultCover;
    case 'custom':
      return { uri: options.defaultCustomCoverImage || '' };
    default:
      return undefined;
  }
}

export const avatarFromMember = (member?: { avatar_urls?: AvatarUrls } | null, full?: boolean): string =>
  member?.avatar_urls?.[full ? 'full' : 'thumb'] ?? '';

/** Some sites leave it to the page whether an address is a secure one. */
export const getAvatar = (url?: string | null): string => {
  if (!url) return '';
  return url.startsWith('//') ? `https:${url}` : url;
};

/** What the site says of default pictures. */
export const getImageSettings = createSelector([getPlatformSettings], (settings) => ({
  profileAvatarType: settings[Settings.PROFILE_AVATAR_TYPE],
  enableProfileGravatar: settings[Settings.ENABLE_PROFILE_GRAVATAR],
  defaultProfileAvatarType: settings[Settings.DEFAULT_PROFILE_AVATAR_TYPE],
  defaultCustomProfileAvatarImage: settings[Settings.DEFAULT_CUSTOM_PROFILE_AVATAR],
  defaultProfileCoverType: settings[Settings.DEFAULT_PROFILE_COVER_TYPE],
  defaultCustomProfileCover: settings[Settings.DEFAULT_CUSTOM_PROFILE_COVER],
}));

/** Gives a component what the site says of default pictures. */
export const withDefaultProfileImageSettings = connect(getImageSettings, {});

/** The `source` of a member's `Avatar` on this site. */
export const useProfileImageSource = (member: Pictured) => {
  const settings = useAppSelector(getImageSettings);
  return getProfileImageSource(member, {
    avatarType: settings.profileAvatarType,
    enableGravatar: settings.enableProfileGravatar,
    defaultAvatarType: settings.defaultProfileAvatarType,
    defaultCustomAvatarImage: settings.defaultCustomProfileAvatarImage,
  });
};

/** A member's cover on this site; nothing where there is no picture to show. */
export const useProfileCoverSource = (member: Covered) => {
  const settings = useAppSelector(getImageSettings);
  const source = getProfileCoverImageSource(member, {
    defaultCoverType: settings.defaultProfileCoverType,
    defaultCustomCoverImage: settings.defaultCustomProfileCover,
  });
  return typeof source === 'object' && !source.uri ? undefined : source;
};
