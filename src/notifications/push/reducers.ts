/*
 * Keeps what the app knows about push messages: the site's record of this phone, the unread counts
 * by site, and the progress of looking up a tapped notification. The record outlives logout and
 * restart, while counts and progress begin anew at both.
 */
import { type ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { updatedBadgeNumbers, type BadgeNumbers, type PersistorTransform } from '@/store/lists';
import { slice } from '@/store/slice';

export interface PushState {
  /** What a tapped notification opens is being looked up. */
  notificationDataLoading: boolean;
  notificationLoadingError: unknown;
  /** Unread notifications, by site. */
  badgeNumbers: BadgeNumbers;
  /** The phone's address for push messages, and the site's record of this phone. */
  deviceToken: string | null;
  /**
   * Decides how the next token is sent: with a key the record is updated, without one the phone
   * registers.
   */
  secretKey: string | null;
  uuid: string | null;
}

const initialState: PushState = {
  notificationDataLoading: false,
  notificationLoadingError: null,
  badgeNumbers: {},
  deviceToken: null,
  secretKey: null,
  uuid: null,
};

type Device = Pick<PushState, 'deviceToken' | 'secretKey' | 'uuid'>;

/**
 * Serves both logout and reading from storage, so a lookup cut short by closing the app can't
 * leave notificationDataLoading true.
 */
const startedAnew = ({ deviceToken, secretKey, uuid }: Device) => ({ ...initialState, deviceToken, secretKey, uuid });

/**
 * A received message passes 1; a tapped one passes 0, since it was not newly received.
 */
const counted = (
  state: PushState,
  { notification }: ActionOf<'ON_RECEIVE_NOTIFICATION' | 'ON_LOAD_NOTIFICATION_AFTER_CLICK'>,
  increment: number,
) => updatedBadgeNumbers(state, notification, increment);

export const firebase = slice(initialState, {
  [ActionTypes.SAVE_DEVICE]: (state, { device_token, secret_key, uuid }) => ({
    ...state,
    deviceToken: device_token,
    secretKey: secret_key,
    uuid,
  }),
  // The deviceToken stays, as only the site's record has ended and the phone's address still
  // holds.
  [ActionTypes.DELETE_DEVICE]: (state) => ({ ...state, secretKey: null, uuid: null }),
  [ActionTypes.ON_RECEIVE_NOTIFICATION]: (state, action) => ({ ...state, badgeNumbers: counted(state, action, 1) }),
  [ActionTypes.LOADING_NOTIFICATION_CONTENT]: (state) => ({
    ...state,
    notificationDataLoading: true,
    notificationLoadingError: null,
  }),
  [ActionTypes.LOADING_NOTIFICATION_CONTENT_ERROR]: (state, { error }) => ({
    ...state,
    notificationDataLoading: false,
    notificationLoadingError: error,
  }),
  [ActionTypes.ON_LOAD_NOTIFICATION_AFTER_CLICK]: (state, action) => ({
    ...state,
    notificationDataLoading: false,
    notificationLoadingError: null,
    badgeNumbers: counted(state, action, 0),
  }),
  // Replaces the site's number instead of adding to it, and leaves other sites' counts alone.
  [ActionTypes.NOTIFICATIONS_COUNT_CHANGE]: (state, { siteId, count }) => ({
    ...state,
    badgeNumbers: { ...state.badgeNumbers, [siteId]: { value: count } },
  }),
  // The phone stays known to the site, whoever logs in next.
  [ActionTypes.LOGOUT]: startedAnew,
});

export const persistorTransform: PersistorTransform<PushState, PushState> = {
  // Everything is written; the short-lived fields are dropped on reading.
  beforeWrite: (state) => state,
  afterRead: startedAnew,
};
