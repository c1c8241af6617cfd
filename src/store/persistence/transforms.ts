import { List, Map, Set, isCollection } from 'immutable';
import type { Action } from '../action';
import type { PersistorTransform } from '../lists';
import { combine, slice, type Reducer } from '../slice';

/** A step between a live slice and its stored form. */
export interface PersistTransform {
  beforeWrite: (slice: any, name: string) => unknown;
  afterRead: (stored: any, name: string) => unknown;
}

/** A slice that keeps every record of an entity once, by its id as text. */
export interface ByIdCache<Entity = any> {
  byId: Map<string, Entity>;
}

type Records<Entity> = Map<string, Entity>;

/** The slice of such a cache, from what each action type does to its records. */
export const createByIdCache = <Entity>(
  handlers: Record<string, (records: Records<Entity>, action: Action) => Records<Entity>> = {},
): Reducer<ByIdCache<Entity>> => combine({ byId: slice(Map<string, Entity>(), handlers) });

const remembering = <From, To>(convert: (from: From) => To) => {
  let last: { from: From; to: To } | undefined;
  return (from: From) => {
    if (!last || last.from !== from) last = { from, to: convert(from) };
    return last.to;
  };
};

/** Keeps the records alone. Made anew for each cache, since it remembers the last map that it converted. */
export const createByIdTransform = <Entity>(): PersistorTransform<
  ByIdCache<Entity>,
  { byId: Record<string, Entity> }
> => {
  const toRecord = remembering((byId: Map<string, Entity>) => byId.toObject());
  const toMap = remembering((byId: Record<string, Entity>) => Map(Object.entries(byId)));
  return {
    beforeWrite: ({ byId }) => ({ byId: toRecord(byId) }),
    afterRead: ({ byId }) => ({ byId: toMap(byId) }),
  };
};

/** Each slice through the transform that its own module exports. */
export const createSliceTransform = (table: Record<string, PersistorTransform>): PersistTransform => ({
  beforeWrite: (slice, name) => table[name]?.beforeWrite(slice) ?? slice,
  afterRead: (stored, name) => table[name]?.afterRead(stored) ?? stored,
});

const kinds = {
  map: (items: [unknown, unknown][]) => Map(items),
  list: (items: unknown[]) => List(items),
  set: (items: unknown[]) => Set(items),
};
type Kind = keyof typeof kinds;

const kindOf = (value: unknown): Kind => (Map.isMap(value) ? 'map' : List.isList(value) ? 'list' : 'set');

const toPlain = (value: unknown): unknown => {
  if (isCollection(value)) {
    const kind = kindOf(value);
    const items = kind === 'map' ? [...(value as Map<unknown, unknown>)] : [...(value as List<unknown>)];
    return { '~': kind, items: items.map(toPlain) };
  }
  if (Array.isArray(value)) return value.map(toPlain);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([key, field]) => [key, toPlain(field)]));
};

const revive = (_key: string, value: any) =>
  value && typeof value === 'object' && Object.hasOwn(kinds, value['~']) && Array.isArray(value.items)
    ? kinds[value['~'] as Kind](value.items)
    : value;

/** For the slices whose stored form holds persistent maps, lists and sets, which must come back as such. */
export const createCollectionTransform = (slices: readonly string[]): PersistTransform => ({
  beforeWrite: (slice, name) => (slices.includes(name) ? JSON.stringify(toPlain(slice)) : slice),
  afterRead: (stored, name) => (slices.includes(name) ? JSON.parse(stored, revive) : stored),
});
