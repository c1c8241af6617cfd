import { laterScreen as later, lazyScreen, type RouteRows } from '@/navigation';
import type { Id } from '@/lib/id';
import type { DocumentViewModel } from '@/store/viewModels';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    GlobalPhotos: NoParams;
    GlobalVideos: NoParams;
    TQMediaFullView: NoParams;
    ActivityMedia: NoParams;
    AlbumSingleScreen: NoParams;
    CreateNewAlbum: NoParams;
    AlbumAddPhotosScreen: NoParams;
    CreateNewPhotosScreen: NoParams;
    CreateNewVideosScreen: NoParams;
    AddNewProfilePhoto: NoParams;
    AddNewGroupPhoto: NoParams;
    ProfilePhotos: ProfileParams;
    ProfileVideos: ProfileParams;
    GroupPhotos: GroupTabParams;
    GroupVideos: GroupTabParams;
    DocumentsScreen: NoParams;
    DocumentSingleScreen: { cacheId?: string };
    CreateDocument: { folderId?: Id; groupId?: Id };
    CreateFolder: { folderId?: Id; groupId?: Id; afterSuccess?: () => unknown };
    MoveDocumentScreen: { cacheId: string; isGroup?: boolean };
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

const photos = later('photos:photos');

export const routes = {
  GlobalPhotos: photos,
  GlobalVideos: later('videos:videos'),
  TQMediaFullView: photos,
  ActivityMedia: photos,
  AlbumSingleScreen: later('album:listTitle'),
  CreateNewAlbum: later('album:headerTitle'),
  AlbumAddPhotosScreen: later('album:uploadPhotosTitle'),
  CreateNewPhotosScreen: later('photos:createNewTitle'),
  CreateNewVideosScreen: later('videos:createNewTitle'),
  AddNewProfilePhoto: later('photos:createNewTitle'),
  AddNewGroupPhoto: later('photos:createNewTitle'),
  ProfilePhotos: later('profile:filterPhotos'),
  ProfileVideos: later('profile:filterVideos'),
  GroupPhotos: later('group:filterPhotos'),
  GroupVideos: later('videos:videos'),
  DocumentsScreen: lazyScreen(() => import('./documents/screens/DocumentsScreen')),
  DocumentSingleScreen: lazyScreen(() => import('./documents/screens/DocumentSingleScreen')),
  CreateDocument: lazyScreen(() => import('./documents/screens/CreateDocument')),
  CreateFolder: lazyScreen(() => import('./documents/screens/CreateFolder')),
  MoveDocumentScreen: lazyScreen(() => import('./documents/screens/MoveDocumentScreen')),
  NestedDocuments: lazyScreen(() => import('./documents/screens/NestedDocuments')),
  ProfileDocuments: lazyScreen(() => import('./documents/screens/ProfileDocuments')),
  GroupDocuments: lazyScreen(() => import('./documents/screens/GroupDocuments')),
} satisfies RouteRows;
