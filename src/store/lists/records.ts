import type { Map } from 'immutable';
import { isSameId, type Id } from '@/lib/id';
import type { Action } from '../action';
import { ActionTypes, familyOf, type Family, type FamilyTypes } from '../actionTypes';
import { shouldSettingsResetState } from '../config/settingsChange';
import { on, type Rows } from '../slice';
import type { Pressed } from '../records/byIdCache';
import type { RootState } from '../state';

type Records<Entity> = Map<string, Entity>;

/** A record that isn't cached is left alone. */
export const changeRecord = <Entity>(
  records: Records<Entity>,
  id: Id | undefined,
  change: (entity: Entity) => Entity,
): Records<Entity> => {
  const entity = records.get(String(id));
  return entity === undefined ? records : records.set(String(id), change(entity));
};

interface Embedding {
  id: Id;
  _embedded?: object;
}

/** The site answers changes without `_embedded`, so the cached one is kept. */
export const keepEmbedded = <Entity extends Embedding>(cached: Entity | undefined, fresh: Entity): Entity => ({
  ...fresh,
  _embedded: cached?._embedded ?? fresh._embedded,
});

export const storeRecord = <Entity extends Embedding>(records: Records<Entity>, entity: Entity): Records<Entity> => {
  const cached = records.get(String(entity.id));
  return records.set(String(entity.id), cached ? keepEmbedded(cached, entity) : entity);
};

interface Flagged {
  action_states?: object;
}

/**
 * The cache's handlers for a flag that shows at once when it is pressed. After a failure it is as the site last said: a
 * record that came meanwhile tells it, too.
 */
export const onToggle = <Entity extends Flagged>(item: string, flag: string, setting: Family, clearing: Family) => {
  type Toggle = Action & Record<string, { id: Id }>;
  const press = (value: boolean) => (records: Records<Entity>, action: Toggle) =>
    changeRecord(records, action[item]?.id, (entity) => ({
      ...entity,
      action_states: { ...entity.action_states, [flag]: value },
      told: { action_states: { ...entity.action_states } },
    }));
  const takeBack = (records: Records<Entity>, action: Toggle) =>
    changeRecord(records, action[item]?.id, ({ told, ...entity }: Pressed<Entity>) => {
      const states = told?.action_states && { [flag]: (told.action_states as Record<string, boolean>)[flag] };
      return { ...entity, action_states: { ...entity.action_states, ...states } } as unknown as Entity;
    });
  const [set, clear]: FamilyTypes[] = [familyOf(setting), familyOf(clearing)];
  return {
    [set!.loading]: press(true),
    [clear!.loading]: press(false),
    [set!.failure]: takeBack,
    [clear!.failure]: takeBack,
  } as Rows<Records<Entity>>;
};

interface Reported {
  can_report?: boolean;
  reported?: boolean;
}

/** The cache's handlers for reporting an item. */
export const onReport = <Entity extends Reported>(itemType: string, embeddedAs: string) =>
  on([ActionTypes.REPORT_CONTENT_SUCCESS], (records: Records<Entity>, { response }): Records<Entity> => {
    if (response?.item_type !== itemType) return records;
    if (response.hide_sitewide) return changeRecord(records, response.item_id, (item) => ({ ...item, reported: true }));
    const told = response._embedded?.[embeddedAs]?.[0];
    if (!told) return records;
    const { id, can_report, reported } = told;
    return changeRecord(records, id, (item) => ({ ...item, can_report, reported }));
  });

/** The cache's handler for blocking a member: what they wrote goes, as the site leaves it out from then on. */
export const onBlock = <Entity>(authorOf: (entity: Entity) => Id | undefined) =>
  on([ActionTypes.BLOCK_USER_SUCCESS], (records: Records<Entity>, { response }): Records<Entity> => {
    const blocked = response._embedded?.user?.[0];
    return blocked ? records.filter((entity) => !isSameId(authorOf(entity), blocked.id)) : records;
  });

/** What of a page of records counts still, which the site has answered as of when it was asked. */
export type WithNews<Item> = (answered: Item[], asked: RootState, now: RootState) => Item[];

/**
 * Leaves out what was deleted while the site answered. For caches that lose their records in no other way but with the
 * site's features.
 */
export const withoutDeleted =
  <Entity>(recordsIn: (state: RootState) => Records<Entity>) =>
  <Item extends { id: Id }>(...[answered, asked, now]: Parameters<WithNews<Item>>): Item[] => {
    const [before, current] = [recordsIn(asked), recordsIn(now)];
    if (before === current || shouldSettingsResetState(asked.settings.settings, now.settings.settings)) return answered;
    return answered.filter(({ id }) => current.has(String(id)) || !before.has(String(id)));
  };
