import { requestOf } from '@/store/lists';
import { createByIdCache } from '@/store/persistence';
import type { Album, DocumentRecord, MediaRecord } from '@/api/records';
import { sessionReducers } from '@/store/slices/reset';
import { combine, emptySlice, emptySlices, type StateOf } from '@/store/slice';
import { globalPhotos, persistorTransform } from './globalPhotos';

export const mediaReducers = sessionReducers({
  globalPhotos,
  mediaCache: createByIdCache<MediaRecord>(),
  albumsCache: createByIdCache<Album>(),
  documentsCache: createByIdCache<DocumentRecord>(),
  media: emptySlice<{ mediaErrorMessageCode: { path: string; errorCode: string } }>(),
  files: emptySlice<{ documentErrorMessageCode: string }>(),
  photos: combine({ updatePhoto: requestOf('MEDIA_UPDATE') }),
  documents: combine({ createPost: requestOf('DOCUMENT_NEW'), updatePost: requestOf('DOCUMENT_UPDATE') }),
  ...emptySlices(
    'albums',
    'gifs',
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
    'videos',
  ),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof mediaReducers> {}
}

export const mediaTransforms = { globalPhotos: persistorTransform };
