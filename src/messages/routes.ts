import type { Group, MessageThread } from '@/api/records';
import type { Id } from '@/lib/id';
import { getConversationId, lazyScreen, type RouteRows } from '@/navigation';
import { getGroupMessageId } from './group/kinds';
import type { ChosenRecipient, ConversationParams, GroupMessagePrivacyOption } from './types';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    MessagesScreen: { isHidden?: boolean; filter?: string };
    MessagesCreatePostScreen: ConversationParams & {
      /** By this and `initialUsers` others find the conversation, so the screen keeps them as they are. */
      threadId?: Id | null;
      /** Threads that a link has brought along. */
      messages?: MessageThread[];
      forceRefresh?: boolean;
      /** Stands for `threadId` where a customer's code gives no other. */
      item_id?: Id;
      /** Openers pass it; the screen doesn't read it. */
      focusInput?: boolean;
    };
    GroupMessageOptionsScreen: GroupTabParams;
    GroupMessages: GroupTabParams & { key?: string; groupMessagePrivacy?: GroupMessagePrivacyOption };
    GroupMessageCreatePostScreen: ConversationParams & {
      groupId?: Id;
      group?: Group;
      isAllSelected?: boolean;
      groupMessagePrivacy?: GroupMessagePrivacyOption;
      messageTypeKey?: string;
      /** For whom the message was begun, before others were added. */
      begunFor?: ChosenRecipient[];
    };
  }
}

export const routes = {
  MessagesScreen: lazyScreen(() => import('./inbox/screens/MessagesScreen'), 'messages'),
  MessagesCreatePostScreen: Object.assign(
    lazyScreen(() => import('./thread/screens/MessagesCreatePostScreen'), 'messages'),
    { getId: getConversationId },
  ),
  GroupMessageOptionsScreen: lazyScreen(() => import('./group/screens/GroupMessageOptionsScreen'), 'messages'),
  GroupMessages: lazyScreen(() => import('./group/screens/GroupMessages'), 'messages'),
  GroupMessageCreatePostScreen: Object.assign(
    lazyScreen(() => import('./group/screens/GroupMessageCreatePostScreen'), 'messages'),
    { getId: getGroupMessageId },
  ),
} satisfies RouteRows;
