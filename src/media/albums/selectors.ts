import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';
import { mediaOf } from '../records/selectors';

export const getAlbumPhotos = mediaOf((state, filter: 'all', albumId: Id) =>
  state.singleAlbumPhotos[filter].ids.get(String(albumId)),
);

export const getChangingListState = (state: RootState) => state.singleAlbumPhotos.changingList;
