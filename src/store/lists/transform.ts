import { List, Map } from 'immutable';

/** How a slice goes into the storage and comes back. Every kept slice exports its own as `persistorTransform`. */
export interface PersistorTransform<Live = any, Stored = any> {
  beforeWrite: (live: Live) => Stored;
  afterRead: (stored: Stored) => Live;
}

const isRecord = (value: unknown): value is Record<string, any> => typeof value === 'object' && value !== null;

/** Keeps the ids and the total of each filter; pages, loading states and messages start anew. */
export const createListTransform = (
  filters: readonly string[],
  withDetails = false,
  idsAsMap = false,
): PersistorTransform => {
  const eachFilter = (source: Record<string, any>, convert: (list: Record<string, any>) => object) =>
    Object.fromEntries(
      filters.filter((filter) => isRecord(source[filter])).map((filter) => [filter, convert(source[filter])]),
    );
  return {
    beforeWrite: (slice) => ({
      ...eachFilter(slice, ({ ids, count }) => ({ ids, count })),
      ...(withDetails && {
        details: { filters: slice.details?.filters, subfilters: slice.details?.subfilters },
      }),
    }),
    afterRead: (stored) => ({
      ...eachFilter(stored, ({ ids, count }) => ({ ids: idsAsMap ? Map(ids) : List(ids), count })),
      ...(withDetails && { details: stored.details }),
    }),
  };
};
