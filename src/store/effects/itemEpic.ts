import type { CancelableRequest, SiteApiClient } from '@/api';
import { errorToAction } from './errors';
import type { ItemFamily } from '../families';
import type { RootState } from '../state';
import { createRequestEpic } from './epic';

interface Session {
  token?: string;
  appId: string;
  appVersion: string;
}

interface ItemRules<Item> {
  family: ItemFamily;
  /** While it is, further requests are left out. */
  isBusy: (state: RootState) => boolean | undefined;
  send: (api: SiteApiClient, item: Item, session: Session) => CancelableRequest<unknown>;
}

/** Something done to one item, such as a subscription: what the site answers is the item as it is now. */
export const createItemEpic = <Item>({ family, isBusy, send }: ItemRules<Item>) =>
  createRequestEpic({
    trigger: ({ type }, state) => type === family.requestType && !isBusy(state),
    loadingActionBuilder: (action) => family.loading(action[family.field]),
    requestPromiseBuilder: (action, _state, api, token, appId, appVersion) =>
      send(api, action[family.field], { token, appId, appVersion }),
    successActionBuilder: (_action, item) => family.success(item),
    errorActionBuilder: (error, _state, action) =>
      errorToAction(error, (errorCode) => family.failure(action[family.field], errorCode)),
  });
