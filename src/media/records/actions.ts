import type { AlbumRecord, MediaRecord } from '@/api/records';

type Bringing<Kind extends string, Entity> = {
  response?: { entities?: Partial<Record<Kind, Record<string, Entity>>> };
};

// Only custom code dispatches these, to put records into the caches.
declare module '@/store/action' {
  interface ActionFields {
    PHOTOS_REQUEST_SUCCESS: Bringing<'photos', MediaRecord>;
    REFRESH_PHOTOS_CACHE: Bringing<'photos', MediaRecord>;
    REFRESH_ALBUMS_CACHE: Bringing<'albums', AlbumRecord>;
  }
}
