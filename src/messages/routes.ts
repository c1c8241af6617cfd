import type { Group, MessageThread } from '@/api/records';
import type { Id } from '@/lib/id';
import { lazyScreen, type RouteRows } from '@/navigation';
import type { ConversationParams, GroupMessagePrivacyOption } from './types';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    MessagesScreen: { isHidden?: boolean; filter?: string };
    MessagesCreatePostScreen: ConversationParams & {
      threadId?: Id | null;
      /** Threads that a link has brought along. */
      messages?: MessageThread[];
      forceRefresh?: boolean;
      /** Openers pass these; the screen doesn't read them. */
      item_id?: Id;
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
    };
  }
}

export const routes = {
  MessagesScreen: lazyScreen(() => import('./inbox/screens/MessagesScreen'), 'messages'),
  MessagesCreatePostScreen: lazyScreen(() => import('./thread/screens/MessagesCreatePostScreen'), 'messages'),
  GroupMessageOptionsScreen: lazyScreen(() => import('./group/screens/GroupMessageOptionsScreen'), 'messages'),
  GroupMessages: lazyScreen(() => import('./group/screens/GroupMessages'), 'messages'),
  GroupMessageCreatePostScreen: lazyScreen(() => import('./group/screens/GroupMessageCreatePostScreen'), 'messages'),
} satisfies RouteRows;
