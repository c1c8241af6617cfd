import { List, Map } from 'immutable';

/** How a slice is saved and restored. Each persisted slice exports one as `persistorTransform`. */
export interface PersistorTransform<Live = any, Stored = any> {
  beforeWrite: (live: Live) => Stored;
  afterRead: (stored: Stored) => Live;
}

const isRecord = (value: unknown): value is Record<string, any> => typeof value === 'object' && value !== null;

/** Immutable lists inside a map may be restored as plain arrays. */
const toIdLists = (ids: Record<string, unknown>) =>
  Map(ids).map((list) => (Array.isArray(list) ? List(list as unknown[]) : list));

/** Persists each filter's ids and total. Paging, loading states and messages are reset. */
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

/** Persists the fields named here; the others start as in `fresh`. */
export const createFieldsTransform = <State extends object, Field extends keyof State>(
  fresh: State,
  ...fields: Field[]
): PersistorTransform<State, Pick<State, Field>> => ({
  beforeWrite: (state) => Object.fromEntries(fields.map((field) => [field, state[field]])) as Pick<State, Field>,
  afterRead: (kept) => ({ ...fresh, ...kept }),
});
