/*
 * Keeps the notification lists, one per filter, together with their paging, running changes and
 * errors. Pages replace or extend a list, while marking, deleting and answering move single rows
 * between the lists without loading them again. The small helpers above the slice each take a
 * state and return a new one, so the handlers can chain them. A push message or a change of site
 * address throws the lists away, after which the screen loads them afresh. A separate cache at the
 * end holds the rows of the widget.
 */
import { List, Map } from 'immutable';
import type { NotificationRecord } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { isSameId, type Id } from '@/lib/id';
import type { ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { LoadingState, ReceivedNotification } from '@/store/lists';
import { createByIdCache } from '@/store/records/byIdCache';
import { BlockTypes } from '@/store/records/contentBlocks';
import { on, slice } from '@/store/slice';
import { pre_page } from './queries';

type Rows = List<NotificationRecord>;

interface State {
  notificationFilters: string[];
  /** Each filter's notifications, newest first. */
  cache: Map<string, Rows>;
  /**
   * Moves from 'idle' to 'loading' or 'refreshing' and back to 'idle' on success and failure
   * alike.
   */
  loading: Map<string, LoadingState>;
  /**
   * 0 means that nothing is loaded yet, which is what makes useNotificationList request the first
   * page.
   */
  lastLoadedPages: Map<string, number>;
  /**
   * True also lifts the length limit in mergeByDate.
   */
  isLastPages: Map<string, boolean>;
  /** How many rows have left each list since its last page came. The site's later ones have moved up by as many. */
  removedCounts: Map<string, number>;
  /** The notifications that are being accepted or rejected. */
  performingActionIds: Id[];
  /**
   * Belongs to loading pages; the next load clears it.
   */
  notificationsErrorMessageCode: string | null;
  /**
   * Belongs to marking, deleting and answering; the next such change clears it.
   */
  notificationChangeErrorMessageCode: string | null;
  /** The last push message that came while the app runs. */
  receivedNotification: ReceivedNotification | null;
}

/**
 * Worked out once, when this module is first imported, so custom code must have registered its
 * filter by then.
 */
export const notificationFilters = getExternalCodeSetup().notificationsScreenApi.notificationsFiltersFilter([
  'unread',
  'read',
]);

/**
 * All filters share the one value, which is fine because lists here are immutable and are
 * replaced, not changed.
 */
const perFilter = <Value>(value: Value) => Map(notificationFilters.map((filter) => [filter, value]));

const initialState: State = {
  notificationFilters,
  cache: perFilter<Rows>(List()),
  loading: perFilter<LoadingState>('idle'),
  lastLoadedPages: perFilter(0),
  isLastPages: perFilter(false),
  removedCounts: perFilter(0),
  performingActionIds: [],
  notificationsErrorMessageCode: null,
  notificationChangeErrorMessageCode: null,
  receivedNotification: null,
};

const changeRows = (state: State, filter: string, change: (rows: Rows) => Rows): State => ({
  ...state,
  cache: state.cache.update(filter, List(), change),
});

const without = (gone: readonly { id: Id }[]) => (rows: Rows) =>
  rows.filter((row) => !gone.some(({ id }) => isSameId(id, row.id)));

/**
 * Counts by comparing sizes, so ids that aren't in the list add nothing: taking 4 and 9 out of a
 * list that holds only 4 raises the count by 1.
 */
const removeRows = (state: State, filter: string, gone: readonly { id: Id }[]): State => {
  const changed = changeRows(state, filter, without(gone));
  const sizeIn = ({ cache }: State) => cache.get(filter)?.size ?? 0;
  const removed = sizeIn(state) - sizeIn(changed);
  return { ...changed, removedCounts: state.removedCounts.update(filter, 0, (count) => count + removed) };
};

/**
 * A missing or unreadable date parses to NaN, which can't be ordered; 0 puts such rows at the old
 * end instead.
 */
const timeOf = ({ date }: NotificationRecord) => Date.parse(date ?? '') || 0;

/** A full list keeps its length: what falls off its end comes again with the next page, if there is one. */
const mergeByDate = (state: State, filter: string, records: NotificationRecord[]) =>
  changeRows(state, filter, (rows) => {
    // Taking out the old copies first keeps an id from appearing twice and lets the new record
    // win.
    const merged = without(records)(rows)
      .concat(records)
      .sortBy((row) => -timeOf(row));
    // With 15 rows and more pages on the site, one newer row makes 16 and the oldest drops off. On
    // the last page all 16 stay, since no later page would bring the dropped one back. A list
    // shorter than a page may grow to 15.
    return state.isLastPages.get(filter) ? merged : merged.take(Math.max(rows.size, pre_page));
  });

/**
 * Only rows that are loaded here can move. They go in front of the 'read' list, whose own copies
 * of them are dropped; the source list stays as it is, for withPage to replace.
 */
const withAllRead = (state: State, filter: string) => {
  const marked = state.cache
    .get(filter, List<NotificationRecord>())
    .map((row): NotificationRecord => ({ ...row, is_new: 0 }));
  return changeRows(state, 'read', (rows) => marked.concat(without(marked.toArray())(rows)));
};

/**
 * A refresh replaces the rows, any other page is appended. Repeated rows are kept here and sorted
 * out by useNotificationList. The removed count restarts at 0 because it is measured from the
 * latest page.
 */
const withPage = (state: State, action: ActionOf<'NOTIFICATIONS_LOADING_SUCCESS'>): State => {
  const { notifications: page, filter, refresh } = action;
  // Must happen before the page is put in: a refresh overwrites the very rows that have to be
  // copied to 'read'.
  const marked = action.markAllAsRead ? withAllRead(state, filter) : state;
  return {
    ...changeRows(marked, filter, (rows) => (refresh ? List(page) : rows.concat(page))),
    loading: state.loading.set(filter, 'idle'),
    lastLoadedPages: state.lastLoadedPages.set(filter, action.page),
    isLastPages: state.isLastPages.set(filter, action.isLastPage),
    removedCounts: state.removedCounts.set(filter, 0),
    notificationsErrorMessageCode: null,
  };
};

const answered = (state: State, id: Id): State => ({
  ...state,
  performingActionIds: state.performingActionIds.filter((other) => !isSameId(other, id)),
});

export const notifications = slice(initialState, {
  // The rows stay in place, so the list can go on showing them while the request runs.
  [ActionTypes.NOTIFICATIONS_LOADING]: (state, { filter, refresh }) => ({
    ...state,
    loading: state.loading.set(filter, refresh ? 'refreshing' : 'loading'),
    notificationsErrorMessageCode: null,
  }),
  [ActionTypes.NOTIFICATIONS_LOADING_SUCCESS]: withPage,
  // The last loaded page is left alone, so a list that never loaded stays at 0 and, with the error
  // code, shows as failed.
  [ActionTypes.NOTIFICATIONS_LOADING_FAILURE]: (state, { filter, errorCode }) => ({
    ...state,
    loading: state.loading.set(filter, 'idle'),
    notificationsErrorMessageCode: errorCode,
  }),

  ...on([ActionTypes.NOTIFICATION_MARK, ActionTypes.NOTIFICATION_DELETE], (state: State) => ({
    ...state,
    notificationChangeErrorMessageCode: null,
  })),
  ...on([ActionTypes.NOTIFICATION_REMOVE, ActionTypes.NOTIFICATION_DELETE_SUCCESS], (state: State, { id, filter }) =>
    removeRows(state, filter, [{ id }]),
  ),
  // Marking row 7 as read takes it out of 'unread', raises that list's removed count by 1 and
  // sorts the site's record of it into 'read'. Any other action takes the rows out of 'read'.
  [ActionTypes.NOTIFICATION_MARK_SUCCESS]: (state, { action, notifications: marked }) =>
    mergeByDate(removeRows(state, action === 'read' ? 'unread' : 'read', marked), action, marked),
  ...on(
    [ActionTypes.NOTIFICATION_MARK_FAILURE, ActionTypes.NOTIFICATION_DELETE_FAILURE],
    (state: State, { errorCode, removingItem, removingIndex, filter }) => {
      // A tapped push message may tell of one that isn't there any more. Nobody has changed it in a list.
      if (!removingItem || removingIndex < 0) return state;
      // A refresh may have brought the row back already.
      const withRow = (rows: Rows) => without([removingItem])(rows).insert(removingIndex, removingItem);
      return { ...changeRows(state, filter, withRow), notificationChangeErrorMessageCode: errorCode };
    },
  ),

  [ActionTypes.NOTIFICATION_ACTION_REQUEST]: (state, { id }) => ({
    ...state,
    performingActionIds: [...state.performingActionIds, id],
    notificationChangeErrorMessageCode: null,
  }),
  // The id leaves performingActionIds, and the site's new record takes the place of the old row
  // without moving it.
  [ActionTypes.NOTIFICATION_ACTION_SUCCESS]: (state, { notification, filter }) => {
    const replaced = changeRows(answered(state, notification.id), filter, (rows) =>
      rows.map((row) => (isSameId(row.id, notification.id) ? notification : row)),
    );
    // An answer given in 'unread' also enters 'read' by its date, while the row remains where the
    // member answered it.
    return filter === 'unread' ? mergeByDate(replaced, 'read', [notification]) : replaced;
  },
  // The row needs no restoring, as the request only noted its id.
  [ActionTypes.NOTIFICATION_ACTION_FAIL]: (state, { id, e }) => ({
    ...answered(state, id),
    notificationChangeErrorMessageCode: e,
  }),

  // Nothing of the old state survives, so every list is back at page 0 and loads when it is next
  // seen. The new message object also makes useSelection switch to 'unread'.
  [ActionTypes.ON_RECEIVE_NOTIFICATION]: (_, { notification }) => ({
    ...initialState,
    receivedNotification: notification,
  }),
  // Unlike a push message, this clears the received notification too.
  [ActionTypes.CHANGE_URL]: () => initialState,
});

/** What the notifications widget of app pages shows. */
export const notificationsCache = createByIdCache<NotificationRecord>('notificationsCache', [], (answered) => ({
  ...answered(
    [ActionTypes.BLOCK_CONTENT_DATA_SUCCESS, ActionTypes.GROUP_BLOCK_CONTENT_DATA_SUCCESS],
    ({ block, response }) =>
      block?.type === BlockTypes.PLEXARN_NOTIFICATIONS ? response.entities.notifications : undefined,
  ),
  // The map's keys are strings, and a numeric id would match none of them. Marking as unread
  // brings nothing back, since the widget's rows come only with its block's content.
  [ActionTypes.NOTIFICATION_MARK_SUCCESS]: (byId, { action, notifications: marked }) =>
    action === 'read' ? byId.deleteAll(marked.map(({ id }) => String(id))) : byId,
}));
