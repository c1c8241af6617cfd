/*
 * Logs a view when the shown name changes, and the item with it if the tables list that name.
 */
import type { Id } from '@/lib/id';
import { _logScreenView, _logViewItem } from './log';
import { whiteListedSingleItemVisitedScreens } from './tables';

type WithId = { id?: Id };

interface Params extends WithId {
  name?: string;
  item_id?: Id;
  productId?: Id;
  item?: { item_id?: Id };
  group?: WithId;
  forum?: WithId;
  topic?: WithId;
}

interface Route {
  name?: string;
  params?: Params;
}

/**
 * The first id that isn't null or undefined wins, so the order matters.
 */
export const _item_id = (params?: Params) =>
  params?.item_id ??
  params?.productId ??
  params?.item?.item_id ??
  params?.id ??
  params?.group?.id ??
  params?.forum?.id ??
  params?.topic?.id;

/**
 * A page's own name goes before its route's.
 */
const nameOf = (route?: Route) => route?.params?.name || route?.name;

export const onNavigationStateChange = (previous?: Route, current?: Route) => {
  const name = nameOf(current);
  if (!name || name === nameOf(previous)) return;
  void _logScreenView(name);

  const kind = whiteListedSingleItemVisitedScreens[name];
  const id = _item_id(current?.params);
  // Moving to another screen of the same item logs the screen but not the item again.
  if (kind && id && id !== _item_id(previous?.params)) {
    void _logViewItem({ item_list_name: kind, item_list_id: kind, item_id: String(id) });
  }
};
