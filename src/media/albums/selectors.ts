/*
 * Finds one album's photo list in the state, keyed by the album id as a string.
 */
import type { Id } from '@/lib/id';
import { mediaOf } from '../records/selectors';

export const getAlbumPhotos = mediaOf((state, _filter: string, albumId: Id) =>
  state.singleAlbumPhotos.all.ids.get(String(albumId)),
);
