import { concat, defer, timer, type ObservableInput } from 'rxjs';
import { tap } from 'rxjs/operators';
import { isObject } from '@/api/validators';
import { isSameId } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import type { StoreAccess } from '@/store/effects';
import { currentSiteId } from '@/store/slices/sites';
import type { IoOptions, RootState } from '@/store/state';
import {
  deleteThreadLoading,
  deleteThreadSuccess,
  messagesCountChange,
  messagesRequested,
  threadRequested,
} from '../actions';
import { getMessageById } from '../selectors';
import { leaveIfOnScreen } from '../thread/onScreen';
import { othersIn } from '../threads';
import { liveMessageNewThreadCreated } from './actions';
import { getPusherSettingsFetchObservable } from './connection';
import type { Payload } from './events';
import {
  getCurrentUserIdHash,
  getCurrentUsersThreadIdByHash,
  getCurrentUsersThreadIdsHashes,
  getCurrentUserThreadHashById,
} from './selectors';

/** Chooses the toast for a conversation that closes before the member's eyes. */
export const ThreadDeleteCause = Object.freeze({
  default: 'deleteThread',
  bannedFromGroup: 'banGroupThread',
  groupMessagingDisabled: 'disabledGroupsMessages',
});

/** For what all phones hear of at the same moment: each asks the site when it likes, within so many milliseconds. */
export const anyTimeWithin = (longest: number) => timer(Math.random() * longest);

export const namesUser = (state: RootState, ...fields: unknown[]) =>
  fields.some(
    (field) => field !== undefined && (field === state.user.userObject?.id || field === getCurrentUserIdHash(state)),
  );

export const refreshList = ({ messages }: RootState) => messagesRequested(messages.currentFilter, undefined, true);

export const refreshOpenThread = ({ thread }: RootState) =>
  thread.currentId === null ? [] : [threadRequested(thread.currentId)];

/**
 * Reloads the list and the open thread, as far as a change concerns them: a setting of the site or of one thread, or
 * something about a member who takes part in the threads named.
 */
export function messagesAndCurrentThreadRefreshObservable(
  state: RootState,
  reason: 'settingUpdate' | 'userStatusUpdate',
  { threadIdHash, threadIdHashes }: { threadIdHash?: unknown; threadIdHashes?: unknown } = {},
): Action[] {
  const own: unknown[] = getCurrentUsersThreadIdsHashes(state);
  if (reason === 'settingUpdate')
    return threadIdHash === undefined || own.includes(threadIdHash)
      ? [refreshList(state), ...refreshOpenThread(state)]
      : [];

  const named: unknown[] = Array.isArray(threadIdHashes) ? threadIdHashes : [];
  if (!own.some((hash) => named.includes(hash))) return [];
  const isOpen = named.includes(getCurrentUserThreadHashById(state, state.thread.currentId));
  return [refreshList(state), ...(isOpen ? refreshOpenThread(state) : [])];
}

export const removal = (
  thread: Parameters<typeof deleteThreadSuccess>[1],
  toast?: { type: string; recipient?: string },
): Action[] => (thread ? [deleteThreadLoading(), deleteThreadSuccess({ id: thread.id }, { ...thread, ...toast })] : []);

/**
 * Whoever listens on a channel can send what the site sends there. So a thread goes only when the site, asked again, no
 * longer names it among the member's own.
 */
export function onceGone(
  threadId: number,
  { getState }: StoreAccess,
  io: IoOptions,
  react: () => ObservableInput<Action>,
) {
  let isGone = false;
  const settings$ = getPusherSettingsFetchObservable(getState(), io.getApi).pipe(
    tap((action) => {
      if (!isOfType(action, Types.PUSHER_SETTINGS_SUCCESS)) return;
      const own = Object.values<number>(action.pusherSettings.pusher_thread_ids ?? []);
      isGone = !own.some((id) => isSameId(id, threadId));
    }),
  );
  return concat(
    settings$,
    defer(() => (isGone ? react() : [refreshList(getState())])),
  );
}

const joinings = ['group_message_group_joined', 'group_message_group_un_ban'];
export const leavings = ['group_message_group_left', 'groups_remove_member', 'group_message_group_ban'];
export const roleChanges = ['group_message_group_promoted', 'group_message_group_demoted'];

/** Somebody has joined or left the group of a thread, or has another role there. */
export function groupActionObservable(state: RootState, payload: Payload, { navigationService }: IoOptions): Action[] {
  const [action, hash] = [String(payload.action), String(payload.thread_id)];
  const threadId = getCurrentUsersThreadIdByHash(state, hash);
  const isUser = namesUser(state, payload.sender_id);
  const ifOpen = isSameId(state.thread.currentId, threadId) ? refreshOpenThread(state) : [];

  if (joinings.includes(action))
    return [refreshList(state), ...(isUser ? [liveMessageNewThreadCreated(hash)] : ifOpen)];
  if (roleChanges.includes(action)) return [refreshList(state), ...ifOpen];
  if (!leavings.includes(action)) return [];
  if (!isUser) return ifOpen;
  const thread = getMessageById(state)(threadId);
  const toast = { type: ThreadDeleteCause.bannedFromGroup, recipient: titleTrim(thread?.group_name) };
  return removal(thread, leaveIfOnScreen(state, threadId, navigationService) ? toast : undefined);
}

/** A thread was deleted for all its participants. */
export const getThreadDeleteActionObservable = (
  { recipients }: Payload,
  threadId: number,
  store: StoreAccess,
  io: IoOptions,
) =>
  onceGone(threadId, store, io, () => {
    const state = store.getState();
    const hasLeft = leaveIfOnScreen(state, threadId, io.navigationService);
    // Whoever deleted it has had the site's answer by now, and no longer has the thread.
    const thread = getMessageById(state)(threadId);
    const others = thread ? othersIn(thread, state.user.userObject?.id) : [];
    const toast = {
      type: ThreadDeleteCause.default,
      recipient: thread?.is_group_thread
        ? titleTrim(thread.group_name)
        : others.map(({ name }) => titleTrim(name)).join(', '),
    };
    const own = isObject(recipients) && recipients[getCurrentUserIdHash(state) ?? ''];
    const count = Number(isObject(own) ? (own.inbox_unread_count ?? -1) : -1);
    return [
      ...removal(thread, hasLeft ? toast : undefined),
      count >= 0 ? messagesCountChange(count, io.buildConfig.server_url, currentSiteId(state)) : refreshList(state),
    ];
  });
