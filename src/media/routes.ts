/*
 * Describes the media screens twice: as types, which give the parameters each route takes, and as
 * values, which tell how each screen is loaded. The type half merges into the navigation's
 * `RouteParams`, and the value half is the `routes` map. The two halves are tied only by their
 * names, so a screen that is added, renamed or removed has to change in both. The screens are
 * reached through dynamic imports, so naming one here doesn't load its module.
 */
import type { getActivityById } from '@/activity/cache/selectors';
import type { ActivityViewModel } from '@/activity/viewModel';
import type { ActionConfig } from '@/ui/actionSheet';
import { lazyScreen, perRecord, type RouteRows } from '@/navigation';
import type { Id } from '@/lib/id';
import type { DocumentViewModel } from './documents/viewModel';
import type { Selection } from './grid/useSelection';
import type { MediaType } from './photos/actions';

/**
 * Both ids may be missing: the site-wide screens open a composer with no parameters at all.
 */
interface ComposerParams {
  groupId?: Id;
  albumId?: Id;
}

/**
 * Interface merging adds these routes to those declared elsewhere. A route name declared twice
 * with different parameter types is a compile error.
 */
declare module '@/navigation/routeParams' {
  interface RouteParams {
    GlobalPhotos: NoParams;
    GlobalVideos: NoParams;
    TQMediaFullView: { tqMedia?: readonly { url?: string }[]; currentIndex?: number };
    /**
     * Holds a whole view model and possibly a selector function, not just ids, so these parameters
     * don't survive being turned into JSON and back.
     */
    ActivityMedia: {
      item: ActivityViewModel;
      currentIndex?: number;
      actionsList?: readonly ActionConfig[];
      getActivityById?: typeof getActivityById;
    };
    AlbumSingleScreen: { albumId: Id; groupId?: Id; isOwnAccount?: boolean; screenTitle?: string };
    /**
     * The site-wide menu passes `showMediaUpload: false` when a member picks "create album" there.
     */
    CreateNewAlbum: { groupId?: Id; showMediaUpload?: boolean };
    AlbumAddPhotosScreen: {
      type?: MediaType;
      albumId?: Id;
      groupId?: Id;
      /** `handleSubmit` gets the selected items' view models. */
      photoSelectionWithMeta?: boolean;
      /** Takes the selection in place of a move, and closes the screen. */
      handleSubmit?: (picked: { groupId?: Id; selectedPhotosWithMeta: Selection }) => void;
    };
    CreateNewPhotosScreen: ComposerParams;
    CreateNewVideosScreen: ComposerParams;
    AddNewProfilePhoto: NoParams;
    AddNewGroupPhoto: { groupId: Id };
    ProfilePhotos: ProfileParams;
    ProfileVideos: ProfileParams;
    GroupPhotos: GroupTabParams;
    GroupVideos: GroupTabParams;
    DocumentsScreen: NoParams;
    /**
     * The id is optional here, while `MoveDocumentScreen` requires it, so this screen has to cope
     * with none.
     */
    DocumentSingleScreen: { cacheId?: string };
    CreateDocument: { folderId?: Id; groupId?: Id };
    /**
     * The `unknown` result lets callers pass a function that returns something, such as a refetch;
     * nothing may be read from it.
     */
    CreateFolder: { folderId?: Id; groupId?: Id; afterSuccess?: () => unknown };
    MoveDocumentScreen: { cacheId: string; isGroup?: boolean };
    /**
     * Drops `user` from the profile parameters, as the owner comes by id in `profileUserId`; the
     * rest of `ProfileParams` still applies.
     */
    NestedDocuments: Omit<ProfileParams, 'user'> & {
      folderId?: Id;
      groupId?: Id;
      /** The folder's owner. */
      profileUserId?: Id;
      currentUserId?: Id;
      isGroup?: boolean;
      folderViewModel?: DocumentViewModel;
    };
    ProfileDocuments: ProfileParams & { folderId?: Id };
    GroupDocuments: GroupTabParams & { folderId?: Id };
  }
}

/**
 * `satisfies` checks the rows against `RouteRows` but keeps the exact keys in the type, which an
 * annotation would widen. The import paths are written out as literals because the bundler has to
 * find the modules without running the code.
 */
export const routes = {
  GlobalPhotos: lazyScreen(() => import('./siteWide/screens/GlobalPhotosScreen')),
  GlobalVideos: lazyScreen(() => import('./siteWide/screens/GlobalVideosScreen')),
  TQMediaFullView: lazyScreen(() => import('./viewer/screens/TQMediaFullView')),
  ActivityMedia: lazyScreen(() => import('./viewer/screens/ActivityMedia')),
  AlbumSingleScreen: lazyScreen(() => import('./albums/screens/AlbumSingleScreen'), 'album'),
  CreateNewAlbum: perRecord(lazyScreen(() => import('./composers/screens/CreateNewAlbum'))),
  AlbumAddPhotosScreen: perRecord(lazyScreen(() => import('./hosted/screens/AlbumAddPhotosScreen'))),
  CreateNewPhotosScreen: perRecord(lazyScreen(() => import('./composers/screens/CreateNewPhotosScreen'))),
  CreateNewVideosScreen: perRecord(lazyScreen(() => import('./composers/screens/CreateNewVideosScreen'))),
  AddNewProfilePhoto: lazyScreen(() => import('./composers/screens/AddNewProfilePhoto')),
  AddNewGroupPhoto: lazyScreen(() => import('./composers/screens/AddNewGroupPhoto')),
  ProfilePhotos: lazyScreen(() => import('./owners/screens/ProfilePhotos')),
  ProfileVideos: lazyScreen(() => import('./owners/screens/ProfileVideos')),
  GroupPhotos: lazyScreen(() => import('./owners/screens/GroupPhotos')),
  GroupVideos: lazyScreen(() => import('./owners/screens/GroupVideos')),
  DocumentsScreen: lazyScreen(() => import('./documents/screens/DocumentsScreen'), 'documents'),
  DocumentSingleScreen: lazyScreen(() => import('./documents/screens/DocumentSingleScreen'), 'documents'),
  CreateDocument: perRecord(lazyScreen(() => import('./documents/screens/CreateDocument'))),
  CreateFolder: perRecord(lazyScreen(() => import('./documents/screens/CreateFolder'))),
  MoveDocumentScreen: lazyScreen(() => import('./documents/screens/MoveDocumentScreen'), 'documents'),
  NestedDocuments: lazyScreen(() => import('./documents/screens/NestedDocuments'), 'documents'),
  ProfileDocuments: lazyScreen(() => import('./documents/screens/ProfileDocuments'), 'documents'),
  GroupDocuments: lazyScreen(() => import('./documents/screens/GroupDocuments'), 'documents'),
} satisfies RouteRows;
