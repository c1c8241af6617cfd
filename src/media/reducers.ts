import { requestOf } from '@/store/lists';
import { createByIdCache } from '@/store/persistence';
import type { Album, DocumentRecord, MediaRecord } from '@/api/records';
import { sessionReducers } from '@/store/slices/reset';
import { combine, emptySlices, type StateOf } from '@/store/slice';
import { gifs } from './gifs/reducers';
import { globalPhotos, persistorTransform } from './globalPhotos';
import { files, media, videos } from './uploads/reducers';

export const mediaReducers = sessionReducers({
  globalPhotos,
  mediaCache: createByIdCache<MediaRecord>(),
  albumsCache: createByIdCache<Album>(),
  documentsCache: createByIdCache<DocumentRecord>(),
  media,
  videos,
  files,
  gifs,
  photos: combine({ updatePhoto: requestOf('MEDIA_UPDATE') }),
  documents: combine({ createPost: requestOf('DOCUMENT_NEW'), updatePost: requestOf('DOCUMENT_UPDATE') }),
  ...emptySlices(
    'albums',
    'globalVideos',
    'groupAlbums',
    'groupDocuments',
    'groupPhotos',
    'groupVideos',
    'hostedPhotos',
    'hostedVideos',
    'mediaDownload',
    'profileAlbums',
    'profileDocuments',
    'profilePhotos',
    'profileVideos',
    'singleAlbumPhotos',
    'videoApi',
  ),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof mediaReducers> {}
}

export const mediaTransforms = { globalPhotos: persistorTransform };
