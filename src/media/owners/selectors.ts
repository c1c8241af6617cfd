import type { Id } from '@/lib/id';
import type { NestedListState } from '@/store/lists';
import type { RootState } from '@/store/state';
import { albumsOf, mediaOf } from '../records/selectors';

/** Each of these slices has one filter, so the selectors need not look at the one that they are given. */
const idsIn = (listOf: (state: RootState) => NestedListState) => (state: RootState, _filter: string, ownerId: Id) =>
  listOf(state).ids.get(String(ownerId));

export const getUsersPhotos = mediaOf(idsIn(({ profilePhotos }) => profilePhotos['my-photos']));
export const getUsersVideos = mediaOf(idsIn(({ profileVideos }) => profileVideos['my-videos']));
export const getUsersAlbums = albumsOf(idsIn(({ profileAlbums }) => profileAlbums['my-albums']));
export const getGroupPhotos = mediaOf(idsIn(({ groupPhotos }) => groupPhotos['my-photos']));
export const getGroupVideos = mediaOf(idsIn(({ groupVideos }) => groupVideos['my-videos']));
export const getGroupAlbums = albumsOf(idsIn(({ groupAlbums }) => groupAlbums['my-albums']));
