import type { Id } from '@/lib/id';
import { del, get, patch, post, upload } from '../call';
import { formOf, givenParts, multipart, type FormPart } from '../forms';
import { mimeType } from '../mimeTypes';
import { list, listResponse, object, objects, record, recordResponse, unchecked } from '../replies';
import type { Fields, LocalFile, OnProgress, Query } from '../types';

const media = 'wp-json/tessarine/v1/media';
const videos = 'wp-json/tessarine/v1/video';
const documents = 'wp-json/tessarine/v1/document';

/** Where an upload will be shown, when it is already known. */
const place = (component?: string, groupId?: Id, threadId?: Id) =>
  givenParts({ component, group_id: groupId, thread_id: threadId });

const posted = { ...unchecked('MediaRecord[]'), returns: 'response' } as const;

export const photoEndpoints = {
  getPhotos: (params?: Query) => get(media, params, listResponse('MediaRecord')),
  getGlobalPhotosDetails: () => get(`${media}/details`, {}, object('MediaDetails')),
  createPhotos: (body: Fields) => post(media, body, posted),
  updateMedia: (mediaId: Id, body: Fields) => patch(`${media}/${mediaId}?_embed=true`, body, record('MediaRecord')),
  deletePhoto: (mediaIds: Id[]) => del(media, { media_ids: mediaIds }, unchecked('DeletedMedia')),
  moveMedia: (body: Fields) => post(`${media}/move`, body, posted),
  uploadMedia: (uri: string, type: string, name: string) =>
    upload(`${media}/upload/`, [['file', { uri, type, name }]], 'MediaUpload'),
  uploadTQPlatformMedia: (uri: string, type: string, name: string, component?: string, groupId?: Id, threadId?: Id) =>
    upload(`${media}/upload/`, [['file', { uri, type, name }], ...place(component, groupId, threadId)], 'MediaUpload'),
  postPhotos: (uploadIds: Id[], mainActivityId: Id, privacy: string) =>
    post('wp-json/tessarine-app/tqplatform/v1/media/photos', {
      upload_ids: uploadIds,
      main_activity_id: mainActivityId,
      privacy,
    }),

  getAlbums: (params?: Query) => get(`${media}/albums`, params, list('AlbumRecord')),
  getAlbumMedia: ({ album_id, ...params }: { album_id: Id } & Query) =>
    get(`${media}/albums/${album_id}`, params, recordResponse('AlbumRecord')),
  createAlbum: (body: Fields) => post(`${media}/albums`, body, unchecked('SavedAlbum')),
  updateAlbum: (albumId: Id, body: Fields) => patch(`${media}/albums/${albumId}`, body, object('SavedAlbum')),
  deleteAlbum: (albumId: Id) => del(`${media}/albums/${albumId}`),
};

interface Poster {
  videoId: Id;
  file?: { path: string; mimeType?: string; name?: string };
  attachmentId?: Id;
}

export const videoEndpoints = {
  getVideos: (params?: Query) => get(videos, params, listResponse('MediaRecord')),
  getVideo: (videoId: Id) => get(`${videos}/${videoId}`, {}, record('MediaRecord')),
  getGlobalVideosDetails: () => get(`${videos}/details`, {}, object('MediaDetails')),
  createVideos: (body: Fields) => post(videos, body, posted),
  updateVideo: (videoId: Id, body: Fields) => patch(`${videos}/${videoId}?_embed=true`, body, record('MediaRecord')),
  deleteVideo: (videoIds: Id[]) => del(videos, { media_ids: videoIds }),
  uploadTQPlatformVideo: async (
    uri: string,
    type: string,
    name: string,
    preview: string | undefined,
    onUploadProgress?: OnProgress,
    component?: string,
    groupId?: Id,
    threadId?: Id,
  ) => {
    const parts: FormPart[] = [
      ['file', { uri, type, name }],
      ['preview', preview],
      ...place(component, groupId, threadId),
    ];
    return post(`${videos}/upload/`, await formOf(parts), {
      ...unchecked('MediaUpload'),
      headers: multipart,
      onUploadProgress,
    });
  },

  getVideoThumbnails: (videoId: Id) => get(`${videos}/${videoId}/poster`, {}, objects('PosterRecord')),
  /** Uploads a new poster, or chooses one that the site already has. */
  updateVideoPoster: ({ videoId, file, attachmentId }: Poster) =>
    file && !attachmentId
      ? upload(`${videos}/${videoId}/poster`, [['file', { uri: file.path, type: file.mimeType, name: file.name }]])
      : post(`${videos}/${videoId}/poster`, { attachment_id: attachmentId }, objects()),
  deleteVideoThumbnail: ({ videoId, attachmentId }: { videoId: Id; attachmentId: Id }) =>
    del(`${videos}/${videoId}/poster`, { attachment_id: attachmentId }, objects()),
  getVimeoInfo: (videoId: Id) =>
    get(`wp-json/tessarine-app/core/v1/vimeo-fetch/video/${videoId}`, undefined, unchecked('VimeoVideo')),
};

interface GifService {
  base_url: string;
  api_key: string;
}

const gifPage = { ...unchecked('GifPage'), isAbsoluteUrl: true };

export const gifEndpoints = {
  getGifs: (params: Query | undefined, { base_url, api_key }: GifService) =>
    get(`${base_url}/trending?api_key=${api_key}`, params, gifPage),
  searchGifs: (params: Query | undefined, { base_url, api_key }: GifService) =>
    get(`${base_url}/search?api_key=${api_key}`, params, gifPage),
};

const documentPath = (kind: string, id: Id) => `${documents}/${kind === 'folder' ? `folder/${id}` : id}`;

const documentFile = ({ uri, name }: LocalFile): LocalFile => {
  const lastSegment = uri.slice(uri.lastIndexOf('/') + 1);
  return { uri, name: name || lastSegment, type: mimeType(lastSegment) ?? (name && mimeType(name)) };
};

export const documentEndpoints = {
  fetchDocumentsFull: (params?: Query) => get(documents, params, listResponse('DocumentRecord')),
  documentsDetails: () => get(`${documents}/details`, {}, object('DocumentDetails')),
  documentsTree: (params?: Query) => get(`${documents}/folder/tree`, params, list('FolderEntry')),
  getFolder: (folderId: Id) => get(`${documents}/folder/${folderId}?_embed=true`, {}, record('DocumentRecord')),
  createDocument: (kind: string, body: Fields) =>
    post(kind === 'folder' ? `${documents}/folder` : `${documents}/`, body, object()),
  updateDocument: (id: Id, kind: string, body: Fields) =>
    patch(`${documentPath(kind, id)}?_embed=true`, body, record('DocumentRecord')),
  deleteDocument: (id: Id, kind: string) => del(documentPath(kind, id), {}, object('DeletedDocument')),
  uploadDocument: (file: LocalFile, component?: string, groupId?: Id, threadId?: Id) =>
    upload(
      `${documents}/upload/`,
      [['file', documentFile(file)], ...place(component, groupId, threadId)],
      'DocumentUpload',
    ),
};
