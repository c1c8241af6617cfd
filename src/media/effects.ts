import { awaited } from '@/store/effects';

export const effects = {
  ...awaited(`
    loadProfilePhotos uploadProfilePhoto deleteProfilePhoto setFilterPhoto selectSinglePhoto fetchProfileAlbums
    createProfileAlbum deleteProfileAlbum deleteProfileAlbumPhoto uploadProfileAlbumPhotoRequest loadPhotoActivity
    loadPhotoActivityItem photoFavoriteActivity replyToPhotoComment addPhotoComment deletePhotoActivity
    loadProfileVideos setFilterVideo loadGroupPhotos uploadGroupPhoto deleteGroupPhoto setGroupFilterPhoto
    fetchGroupAlbums createGroupAlbum deleteGroupAlbum deleteGroupAlbumPhoto uploadGroupAlbumPhotoRequest
    loadGroupVideos loadGlobalPhotosToList loadGlobalPhotosDetails loadGlobalVideosToList loadGlobalVideosDetails
    fetchPhotoActivity createNewPhotos deletePhotos updatePhoto albumsTree loadAlbumPhotos editAlbum
    loadHostedPhotos loadHostedVideos uploadVideos changeVideoThumb deleteVideoThumb loadVideoApi uploadMedia
    uploadDocument loadDocumentsToList loadGroupDocumentsToList loadProfileDocumentsToList documentsDetails
    foldersTree fetchFolder newDocument updateDocument deleteDocument loadGifs
  `),
};
