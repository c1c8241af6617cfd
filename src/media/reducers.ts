/*
 * Gathers the reducers of the media features into one map made by `sessionReducers`, and adds the
 * state of that map to the app's `RootState` type. A key in the map is the name under which
 * selectors find the slice, such as `state.globalPhotos`.
 */
import { sessionReducers } from '@/store/slices/reset';
import type { StateOf } from '@/store/slice';
import { albums, singleAlbumPhotos } from './albums/reducers';
import { documentReducers } from './documents/reducers';
import { gifs } from './gifs/reducers';
import { hostedPhotos, hostedVideos } from './hosted/reducers';
import { ownerReducers } from './owners/reducers';
import { photos } from './photos/reducers';
import { albumsCache, mediaCache } from './records/reducers';
import { globalPhotos, globalVideos, persistorTransform } from './siteWide/reducers';
import { files, media, videos } from './uploads/reducers';
import { videoApi } from './videos/videoApi';
import { mediaDownload } from './viewer/downloads';

export const mediaReducers = sessionReducers({
  mediaCache,
  albumsCache,
  globalPhotos,
  globalVideos,
  ...ownerReducers,
  hostedPhotos,
  hostedVideos,
  singleAlbumPhotos,
  albums,
  photos,
  videoApi,
  ...documentReducers,
  mediaDownload,
  media,
  videos,
  files,
  gifs,
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof mediaReducers> {}
}

/**
 * Goes by state key, so renaming the `globalPhotos` slice means renaming it here too.
 */
export const mediaTransforms = { globalPhotos: persistorTransform };
