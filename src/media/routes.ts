import { laterScreen as later, type RouteRows } from '@/navigation';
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
    DocumentSingleScreen: NoParams;
    CreateDocument: NoParams;
    CreateFolder: NoParams;
    MoveDocumentScreen: NoParams;
    NestedDocuments: Omit<ProfileParams, 'user'> & {
      folderId?: Id;
      groupId?: Id;
      /** The folder's owner. */
      profileUserId?: Id;
      currentUserId?: Id;
      isGroup?: boolean;
      folderViewModel?: DocumentViewModel;
    };
    ProfileDocuments: ProfileParams;
    GroupDocuments: GroupTabParams;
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
  DocumentsScreen: later('documents:headerTitle'),
  DocumentSingleScreen: later('documents:document'),
  CreateDocument: later('documents:createTitle'),
  CreateFolder: later('documents:createFolder'),
  MoveDocumentScreen: later('documents:move'),
  NestedDocuments: later('documents:headerTitle'),
  ProfileDocuments: later('profile:filterDocuments'),
  GroupDocuments: later('documents:headerTitle'),
} satisfies RouteRows;
