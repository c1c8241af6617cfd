import { concat, defer, EMPTY } from 'rxjs';
import { isObject } from '@/api/validators';
import { isSameId } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import type { Action } from '@/store/action';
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
import { checkIsMessageThere, getMessageById } from '../selectors';
import { leaveIfOnScreen } from '../thread/onScreen';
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

export const namesUser = (state: RootState, ...fields: unknown[]) =>
  fields.some(
    (field) => field !== undefined && (field === state.user.userObject?.id || field === getCurrentUserIdHash(state)),
  );

export const refreshList = ({ messages }: RootState) => messagesRequested(messages.currentFilter, undefined, true);

const refreshOpenThread = ({ thread }: RootState) =>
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

const joinings = ['group_message_group_joined', 'group_message_group_un_ban'];
const leavings = ['group_message_group_left', 'groups_remove_member', 'group_message_group_ban'];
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
export function getThreadDeleteActionObservable(
  { recipients }: Payload,
  threadId: number,
  { getState }: StoreAccess,
  io: IoOptions,
) {
  const state = getState();
  const hasLeft = leaveIfOnScreen(state, threadId, io.navigationService);
  const thread = getMessageById(state)(threadId);
  if (!thread) return EMPTY;

  const currentUserIdHash = getCurrentUserIdHash(state) ?? '';
  const people = isObject(recipients) ? recipients : {};
  const names = Object.values(people)
    .filter(isObject)
    .filter(({ user_id }) => user_id !== currentUserIdHash)
    .map(({ name }) => titleTrim(name));
  const toast = {
    type: ThreadDeleteCause.default,
    recipient: thread.is_group_thread ? titleTrim(thread.group_name) : names.join(', '),
  };
  const own = people[currentUserIdHash];
  const count = Number(isObject(own) ? (own.inbox_unread_count ?? -1) : -1);

  return concat(
    getPusherSettingsFetchObservable(state, io.getApi),
    // Whoever deleted it has had the site's answer by now.
    defer(() => (checkIsMessageThere(getState())(threadId) ? removal(thread, hasLeft ? toast : undefined) : [])),
    [count >= 0 ? messagesCountChange(count, io.buildConfig.server_url, currentSiteId(state)) : refreshList(state)],
  );
}
