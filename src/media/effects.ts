import { awaited } from '@/store/effects';
import { documentEpics } from './documents/effects';
import { loadGifs } from './gifs/effects';
import { uploadEffects } from './uploads/effects';

export const effects = {
  ...uploadEffects,
  ...documentEpics,
  loadGifs,
  ...awaited(`
    loadProfilePhotos uploadProfilePhoto deleteProfilePhoto setFilterPhoto selectSinglePhoto fetchProfileAlbums
    createProfileAlbum deleteProfileAlbum deleteProfileAlbumPhoto uploadProfileAlbumPhotoRequest loadPhotoActivity
    loadPhotoActivityItem photoFavoriteActivity replyToPhotoComment addPhotoComment deletePhotoActivity
    loadProfileVideos setFilterVideo loadGroupPhotos uploadGroupPhoto deleteGroupPhoto setGroupFilterPhoto
    fetchGroupAlbums createGroupAlbum deleteGroupAlbum deleteGroupAlbumPhoto uploadGroupAlbumPhotoRequest
    loadGroupVideos loadGlobalPhotosToList loadGlobalPhotosDetails loadGlobalVideosToList loadGlobalVideosDetails
    fetchPhotoActivity createNewPhotos deletePhotos updatePhoto albumsTree loadAlbumPhotos editAlbum
    loadHostedPhotos loadHostedVideos changeVideoThumb deleteVideoThumb loadVideoApi
  `),
};
