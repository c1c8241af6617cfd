/*
 * Describes whose media a tab shows, so that the same components serve members and groups. Each of
 * the two hooks turns a screen's props into an Owner: the id, the viewer's rights, the title, the
 * back button and a side. The side is a constant table that says where the lists are, how they are
 * requested and which actions change them.
 */
import type { AlbumRecord, MemberRecord } from '@/api/records';
import { getGroup } from '@/groups/cache/selectors';
import type { TextKey } from '@/i18n';
import { isSameId, type Id } from '@/lib/id';
import { useProfileTab } from '@/members/tabs/useProfileTab';
import { getCurrentUserId } from '@/members/users/selectors';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { buildGroupSubscreenProps } from '@/ui/filters';
import type { HeaderProps } from '@/ui/header';
import type { AppListProps } from '@/ui/lists';
import { mayCreatePhotos, mayCreateVideos } from '../rights';
import { groupMedia, groupPhotoActions, profileMedia, profilePhotoActions } from './actions';
import * as selectors from './selectors';

/** What custom code may set on a tab that it embeds. */
export interface TabOptions {
  /**
   * Used only if the route brings no user.
   */
  profileUser?: Pick<MemberRecord, 'id'>;
  /**
   * On a profile, a title in the route's params goes before this one.
   */
  screenTitle?: string;
  /** On a profile, these take the place of the member's rights. */
  canUploadMedia?: boolean;
  canUploadVideos?: boolean;
  /**
   * On a profile this takes away getHeaderLeft itself, so neither the media bar nor the album bar
   * has a back button. The two narrower options below act on one bar each.
   */
  hideBackButton?: boolean;
  /**
   * Concerns the switch in the media header.
   */
  hideTabs?: boolean;
  hidePhotoBackButton?: boolean;
  hideSelectButton?: boolean;
  hideNewPhotoButton?: boolean;
  /**
   * The header shrinks to a border line, without buttons or switch.
   */
  hidePhotoNavigationHeader?: boolean;
  hideAlbumBackButton?: boolean;
  hideNewAlbumButton?: boolean;
  /**
   * Removes the whole album header, the switch to photos included.
   */
  hideAlbumNavigationHeader?: boolean;
  /** Of the list of albums. */
  listProps?: AppListProps<AlbumRecord>;
}

/**
 * In each entry, slice, data and request must belong to the same list, as they are handed to
 * useListSource together.
 */
const profileSide = {
  photos: { slice: 'profilePhotos', data: selectors.getUsersPhotos, request: profilePhotoActions.requestProfilePhotos },
  videos: { slice: 'profileVideos', data: selectors.getUsersVideos, request: profilePhotoActions.requestProfileVideos },
  albums: { slice: 'profileAlbums', data: selectors.getUsersAlbums, request: profilePhotoActions.fetchAllAlbums },
  actions: profileMedia,
  albumsSetting: Settings.ENABLE_PROFILE_ALBUMS,
} as const;

/**
 * Has the same keys as profileSide, so the tabs use a side without asking which it is.
 */
const groupSide = {
  photos: { slice: 'groupPhotos', data: selectors.getGroupPhotos, request: groupPhotoActions.requestGroupPhotos },
  videos: { slice: 'groupVideos', data: selectors.getGroupVideos, request: groupPhotoActions.requestGroupVideos },
  albums: { slice: 'groupAlbums', data: selectors.getGroupAlbums, request: groupPhotoActions.fetchAllAlbums },
  actions: groupMedia,
  albumsSetting: Settings.ENABLE_GROUP_ALBUMS,
} as const;

/** The member or the group whose tab is shown: where its lists are, and what the viewer may do with them. */
export interface Owner {
  side: typeof profileSide | typeof groupSide;
  id: Id;
  /**
   * Set for a group only, where it equals id. Code that has to tell the two kinds of owner apart
   * goes by it.
   */
  groupId?: Id;
  isOwnAccount: boolean;
  canUploadMedia: boolean;
  canUploadVideos: boolean;
  canCreateAlbum: boolean;
  screenTitle: string;
  getHeaderLeft: HeaderProps['getHeaderLeft'];
}

export function useProfileOwner(props: ScreenInputs<'ProfilePhotos'> & TabOptions, defaultTitle: TextKey): Owner {
  const tab = useProfileTab(props, defaultTitle);
  // Only the videos tab takes its opener's word for whose it is.
  const { user, screenTitle, isOwnAccount: isSaidToBeOwn } = props.route.params ?? {};
  // The route's user comes first, then the embedding code's, then the tab's. With 5 in the route
  // and 9 in profileUser the id is 5; with none at all it is 0.
  const id = user?.id ?? props.profileUser?.id ?? tab.user?.id ?? 0;
  const isOwnAccount = useAppSelector((state) => isSameId(getCurrentUserId(state), id));
  const canCreateAlbum = useAppSelector(mayCreatePhotos) && isOwnAccount;
  // The opener's word replaces only the test of ownership. The viewer still needs the right to
  // create videos.
  const canCreateVideos = useAppSelector(mayCreateVideos) && (isOwnAccount || isSaidToBeOwn === true);
  // Because of ??, an option of false counts and takes the right away; only a missing one falls
  // back. Creating albums cannot be set by an option.
  return {
    side: profileSide,
    id,
    isOwnAccount,
    canUploadMedia: props.canUploadMedia ?? canCreateAlbum,
    canUploadVideos: props.canUploadVideos ?? canCreateVideos,
    canCreateAlbum,
    screenTitle: screenTitle ?? props.screenTitle ?? tab.screenTitle,
    getHeaderLeft: props.hideBackButton ? undefined : tab.headerProps.getHeaderLeft,
  };
}

export function useGroupOwner(props: ScreenInputs<'GroupPhotos'> & TabOptions, defaultTitle: TextKey): Owner {
  const { groupId = 0 } = props.route.params ?? {};
  const group = useAppSelector((state) => getGroup(state, groupId));
  const { screenTitle, headerProps } = buildGroupSubscreenProps()({ ...props, screenProps: useScreenProps() });
  // The rights come from the group's record alone, so all three are false as long as getGroup
  // finds none. No group counts as the viewer's own account.
  return {
    side: groupSide,
    id: groupId,
    groupId,
    isOwnAccount: false,
    canUploadMedia: Boolean(group?.create_media),
    canUploadVideos: Boolean(group?.create_video),
    canCreateAlbum: Boolean(group?.create_album),
    screenTitle: screenTitle ?? defaultTitle,
    getHeaderLeft: headerProps.getHeaderLeft,
  };
}
