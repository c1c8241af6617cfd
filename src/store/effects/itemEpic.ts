import type { CancelableRequest, SiteApiClient } from '@/api';
import type { Id } from '@/lib/id';
import { errorToAction } from './errors';
import type { ItemFamily } from '../families';
import type { RootState } from '../state';
import { createRequestEpic } from './epic';
import type { endedBy } from './streams';

interface Session {
  token?: string;
  appId: string;
  appVersion: string;
}

interface ItemRules<Item> {
  family: ItemFamily<Item>;
  send: (api: SiteApiClient, item: Item, session: Session) => CancelableRequest<NoInfer<Item>>;
  /** The item as it is known now. */
  known?: (state: RootState, id: Id) => Item | undefined;
  /** May end the request early. */
  afterModifications?: ReturnType<typeof endedBy>;
}

/**
 * A request on one item, such as subscribing, which the site answers with the updated item. Those on different items run
 * side by side. On the same item they go one after the other, and a repeated one is ignored.
 */
export const createItemEpic = <Item extends { id: Id }>({ family, send, known, afterModifications }: ItemRules<Item>) =>
  createRequestEpic({
    ofType: family.requestType,
    queue: (action) => `item ${family.itemOf(action).id}`,
    ignoresRepeated: true,
    loadingActionBuilder: (action) => family.loading(family.itemOf(action)),
    requestPromiseBuilder: (action, _state, api, token, appId, appVersion) =>
      send(api, family.itemOf(action), { token, appId, appVersion }),
    successActionBuilder: (action, item, state) => {
      const requested = family.itemOf(action);
      return family.success(item, known?.(state, requested.id) ?? requested);
    },
    errorActionBuilder: (error, _state, action) =>
      errorToAction(error, (errorCode) => family.failure(family.itemOf(action), errorCode)),
    afterModifications,
  });
