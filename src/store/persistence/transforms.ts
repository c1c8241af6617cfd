import { List, Map, Set, isCollection } from 'immutable';
import type { PersistorTransform } from '../lists';
import type { ByIdCache, Pressed } from '../records/byIdCache';

/** A step between a live slice and its stored form. */
export interface PersistTransform {
  beforeWrite: (slice: any, name: string) => unknown;
  afterRead: (stored: any, name: string) => unknown;
}

const remembering = <From, To>(convert: (from: From) => To) => {
  let last: { from: From; to: To } | undefined;
  return (from: From) => {
    if (!last || last.from !== from) last = { from, to: convert(from) };
    return last.to;
  };
};

/**
 * Persists only one field, such as `byId`; the others start as in `fresh`. Each slice needs its own instance, since
 * it remembers the last map that it converted.
 */
export const createIndexTransform = <Index extends string, Fresh extends object, Entity>(
  index: Index,
  fresh: Fresh,
): PersistorTransform<Fresh & Record<Index, Map<string, Entity>>, Record<Index, Record<string, Entity>>> => {
  const toRecord = remembering((records: Map<string, Entity>) => records.toObject());
  const toMap = remembering((records: Record<string, Entity>) => Map(Object.entries(records)));
  return {
    beforeWrite: (slice) => ({ [index]: toRecord(slice[index]) }) as Record<Index, Record<string, Entity>>,
    afterRead: (stored) => ({ ...fresh, [index]: toMap(stored[index]) }) as Fresh & Record<Index, Map<string, Entity>>,
  };
};

/** A press that was under way when the app ended is never answered: what the site had told shows again. */
const withoutPress = <Entity>(record: Entity): Entity => {
  const { told } = record as Pressed<Entity>;
  return told ? { ...record, ...told, told: undefined } : record;
};

export const createByIdTransform = <Entity>(): PersistorTransform<
  ByIdCache<Entity>,
  { byId: Record<string, Entity> }
> => {
  const { beforeWrite, afterRead } = createIndexTransform<'byId', {}, Entity>('byId', {});
  return {
    beforeWrite,
    afterRead: (stored) => {
      const byId = afterRead(stored).byId.map(withoutPress);
      return { byId, earlier: byId };
    },
  };
};

/** Applies each slice's own transform. */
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

type Fields = Record<string, unknown>;

const mapFields = (fields: Fields, convert: (field: unknown) => unknown): Fields =>
  Object.fromEntries(Object.entries(fields).map(([name, field]) => [name, convert(field)]));

/** Values without an immutable collection keep their identity, so that the writer can tell what changed. */
const toPlain = (value: unknown): unknown => {
  if (isCollection(value)) {
    const kind = kindOf(value);
    const items = kind === 'map' ? [...(value as Map<unknown, unknown>)] : [...(value as List<unknown>)];
    return { '~': kind, items: items.map(toPlain) };
  }
  if (typeof value !== 'object' || value === null) return value;
  const fields = value as Fields;
  const plain = Array.isArray(value) ? value.map(toPlain) : mapFields(fields, toPlain);
  return Object.entries(plain).some(([name, field]) => field !== fields[name]) ? plain : value;
};

const fromPlain = (value: unknown): unknown => {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return value.map(fromPlain);
  const fields = mapFields(value as Fields, fromPlain);
  const { '~': kind, items } = fields;
  const isCollectionForm = typeof kind === 'string' && Object.hasOwn(kinds, kind) && Array.isArray(items);
  return isCollectionForm ? kinds[kind as Kind](items) : fields;
};

/** For the slices whose stored form holds immutable maps, lists and sets, which must be restored as such. */
export const createCollectionTransform = (slices: readonly string[]): PersistTransform => ({
  beforeWrite: (slice, name) => (slices.includes(name) ? toPlain(slice) : slice),
  afterRead: (stored, name) => (slices.includes(name) ? fromPlain(stored) : stored),
});
