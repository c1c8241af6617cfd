import { requestOf } from '@/store/lists';
import { createByIdCache } from '@/store/persistence';
import type { Album, MediaRecord } from '@/api/records';
import { sessionReducers } from '@/store/slices/reset';
import { combine, emptySlices, type StateOf } from '@/store/slice';
import { documentReducers } from './documents/reducers';
import { gifs } from './gifs/reducers';
import { globalPhotos, persistorTransform } from './globalPhotos';
import { files, media, videos } from './uploads/reducers';
import { mediaDownload } from './viewer/downloads';

export const mediaReducers = sessionReducers({
  globalPhotos,
  mediaCache: createByIdCache<MediaRecord>(),
  albumsCache: createByIdCache<Album>(),
  ...documentReducers,
  mediaDownload,
  media,
  videos,
  files,
  gifs,
  photos: combine({ updatePhoto: requestOf('MEDIA_UPDATE') }),
  ...emptySlices(
    'albums',
    'globalVideos',
    'groupAlbums',
    'groupPhotos',
    'groupVideos',
    'hostedPhotos',
    'hostedVideos',
    'profileAlbums',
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
