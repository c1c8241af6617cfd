import { Map } from 'immutable';
import { isEqual } from '@/lib/equality';
import type { Id } from '@/lib/id';
import type { Action, ActionOf } from '../action';
import { ActionTypes } from '../actionTypes';
import { answerTypes, stateWhenAsked } from '../answers';
import { on, slice, type Handlers, type Reducer, type Rows } from '../slice';

/** A cache of one kind of record, keyed by the id as a string. */
export interface ByIdCache<Entity = any> {
  byId: Map<string, Entity>;
  /** The records as they were when the app started, or when the member's rights last changed. */
  earlier?: Map<string, Entity>;
}

/** Whether the cached record may be out of date: it is still as the app had stored it, or was loaded with other rights. */
export const isOutdated = <Entity>({ byId, earlier }: ByIdCache<Entity>, id: Id | undefined) =>
  byId.has(String(id)) && byId.get(String(id)) === earlier?.get(String(id));

/** After these, the site may answer each question otherwise. */
const rightsChanges = [
  ActionTypes.VIEW_AS_SWITCH_SUCCESS,
  ActionTypes.VIEW_AS_RESTORE_SUCCESS,
  ActionTypes.SESSION_RESUMED,
] as const;

type Records<Entity> = Map<string, Entity>;

/** Records by their key, or a list of them, whose keys are their ids. */
type Brought<Entity> = Record<string, Entity> | readonly (Entity | undefined)[] | undefined;

interface Options<Entity, Type extends string> {
  /** Keeps something of the cached record. Otherwise the fresh one replaces it. */
  join?: (cached: Entity | undefined, fresh: Entity) => Entity;
  /** They come from a link or another screen, and may be older than the cached ones. */
  mayBeOld?: boolean;
  /** The cached records that stay beside them: all, unless it is given. */
  beside?: (records: Records<Entity>, action: ActionOf<Type>) => Records<Entity>;
}

/**
 * Rows for the actions that bring records as the site has answered them: in a list, alone, within another record. `pick`
 * finds them in the action.
 */
type Answered<Entity> = <Type extends string>(
  types: readonly Type[],
  pick: (action: ActionOf<Type>) => Brought<Entity>,
  options?: Options<Entity, Type>,
) => Rows<Records<Entity>>;

const entriesOf = <Entity>(brought: Brought<Entity>): (readonly [string, Entity])[] =>
  Array.isArray(brought)
    ? brought.flatMap((one) => (one?.id ? [[String(one.id), one] as const] : []))
    : Object.entries((brought ?? {}) as Record<string, Entity>);

/** While a press of the member's is under way, the record shows it already and holds what the site had told of that. */
export type Pressed<Entity> = Entity & { told?: Partial<Entity> };

/**
 * Makes a cache's reducer. `name` is its key in the store, and `ownFields` are what the member can change of a record:
 * where they have done so since the site was asked, its answer is older, and theirs stays.
 */
export const createByIdCache = <Entity extends { id: Id }>(
  name: string,
  ownFields: readonly (keyof Entity)[],
  table: (answered: Answered<Entity>) => Handlers<Records<Entity>>,
): Reducer<ByIdCache<Entity>> => {
  // A member can report records of nearly every kind. What the site had said before a press goes with what that shows.
  const changeable = [...ownFields, 'can_report', 'reported', 'told'] as (keyof Entity)[];
  const recordsWhenAsked = (action: Action) =>
    (stateWhenAsked(action) as unknown as Record<string, ByIdCache<Entity>> | undefined)?.[name]?.byId;

  const keepNewer = (
    fresh: Entity,
    asked: Pressed<Entity> | undefined,
    cached: Pressed<Entity> | undefined,
  ): Entity => {
    // The site may have answered before it learnt of a press that was under way.
    const pressed = Object.keys(asked?.told ?? {}) as (keyof Entity)[];
    if (!cached || (cached === asked && !pressed.length)) return fresh;
    // A record that came within another one lacks some fields.
    const isNewer = (field: keyof Entity) =>
      pressed.includes(field) || (cached[field] !== undefined && !isEqual(cached[field], asked?.[field]));
    const pick = (from: Entity, fields: (keyof Entity)[]) =>
      Object.fromEntries(fields.map((field) => [field, from[field]]));
    const newer = changeable.filter(isNewer);
    if (!newer.length) return fresh;
    // If a press that is still under way is refused, this is what shows.
    const untold = pressed.filter((field) => cached.told && field in cached.told);
    const told = untold.length > 0 && { told: { ...cached.told, ...pick(fresh, untold) } };
    return { ...fresh, ...pick(cached, newer), ...told };
  };

  const answered = <Type extends string>(
    types: readonly Type[],
    pick: (action: ActionOf<Type>) => Brought<Entity>,
    { join, beside, mayBeOld }: Options<Entity, Type> = {},
  ) => {
    types.forEach((type) => mayBeOld || answerTypes.add(type));
    return on(types, (records: Records<Entity>, action: ActionOf<Type>): Records<Entity> => {
      const asked = mayBeOld ? undefined : (recordsWhenAsked(action) ?? records);
      return (beside?.(records, action) ?? records).withMutations((next) => {
        for (const [id, fresh] of entriesOf(pick(action))) {
          const cached = records.get(id);
          const newest = keepNewer(fresh, asked?.get(id), cached);
          next.set(id, join?.(cached, newest) ?? newest);
        }
      });
    });
  };

  const rows = Object.entries(table(answered)) as [
    string,
    (records: Records<Entity>, action: Action) => Records<Entity>,
  ][];
  return slice<ByIdCache<Entity>>(
    { byId: Map() },
    {
      ...Object.fromEntries(
        rows.map(([type, next]) => [
          type,
          (cache: ByIdCache<Entity>, action: Action) => {
            const byId = next(cache.byId, action);
            return byId === cache.byId ? cache : { ...cache, byId };
          },
        ]),
      ),
      ...on(rightsChanges, ({ byId }) => ({ byId, earlier: byId })),
    },
  );
};
