import type { Id } from '@/lib/id';
import { laterScreen as later, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    MessagesScreen: { isHidden?: boolean; filter?: string };
    MessagesCreatePostScreen: {
      threadId?: Id | null;
      messages?: object[];
      forceRefresh?: boolean;
      focusOnCreate?: boolean;
      isNewMessage?: boolean;
      initialUsers?: { id: Id; text: string }[];
      focusInput?: boolean;
    };
    GroupMessages: GroupTabParams;
    GroupMessageOptionsScreen: NoParams;
    GroupMessageCreatePostScreen: NoParams;
  }
}

export const routes = {
  MessagesScreen: later('messages:headerTitle'),
  MessagesCreatePostScreen: later('messages:headerCreateTitle'),
  GroupMessages: later('group:filterMessages'),
  GroupMessageOptionsScreen: later('group:filterMessages'),
  GroupMessageCreatePostScreen: later('messages:headerCreateTitle'),
} satisfies RouteRows;
