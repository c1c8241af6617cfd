import type { CancelableRequest, SiteApiClient } from '@/api';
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
  /** While this is true, further requests are ignored. */
  isBusy: (state: RootState) => boolean | undefined;
  send: (api: SiteApiClient, item: Item, session: Session) => CancelableRequest<NoInfer<Item>>;
  /** May end the request early. */
  afterModifications?: ReturnType<typeof endedBy>;
}

/** A request on one item, such as subscribing, which the site answers with the updated item. */
export const createItemEpic = <Item>({ family, isBusy, send, afterModifications }: ItemRules<Item>) =>
  createRequestEpic({
    ofType: family.requestType,
    trigger: (_action, state) => !isBusy(state),
    loadingActionBuilder: (action) => family.loading(family.itemOf(action)),
    requestPromiseBuilder: (action, _state, api, token, appId, appVersion) =>
      send(api, family.itemOf(action), { token, appId, appVersion }),
    successActionBuilder: (_action, item) => family.success(item),
    errorActionBuilder: (error, _state, action) =>
      errorToAction(error, (errorCode) => family.failure(family.itemOf(action), errorCode)),
    afterModifications,
  });
