import { List, Map } from 'immutable';

/** How a slice goes into the storage and comes back. Every kept slice exports its own as `persistorTransform`. */
export interface PersistorTransform<Live = any, Stored = any> {
  beforeWrite: (live: Live) => Stored;
  afterRead: (stored: Stored) => Live;
}

const isRecord = (value: unknown): value is Record<string, any> => typeof value === 'object' && value !== null;

/** Lists inside a map come back as plain ones where the storage keeps no kinds. */
const toIdLists = (ids: Record<string, unknown>) =>
  Map(ids).map((list) => (Array.isArray(list) ? List(list as unknown[]) : list));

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
      ...eachFilter(stored, ({ ids, count }) => ({
        ids: idsAsMap ? toIdLists(ids) : List(ids),
        count: isRecord(count) ? Map(count) : count,
      })),
      ...(withDetails && { details: stored.details }),
    }),
  };
};

/** Keeps the fields named here; the others start as in `fresh`. */
export const createFieldsTransform = <State extends object, Field extends keyof State>(
  fresh: State,
  ...fields: Field[]
): PersistorTransform<State, Pick<State, Field>> => ({
  beforeWrite: (state) => Object.fromEntries(fields.map((field) => [field, state[field]])) as Pick<State, Field>,
  afterRead: (kept) => ({ ...fresh, ...kept }),
});
