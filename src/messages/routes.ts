import { laterScreen as later } from '@/navigation';

export const routes = {
  MessagesScreen: later('messages:headerTitle'),
  MessagesCreatePostScreen: later('messages:headerCreateTitle'),
  GroupMessages: later('group:filterMessages'),
  GroupMessageOptionsScreen: later('group:filterMessages'),
  GroupMessageCreatePostScreen: later('messages:headerCreateTitle'),
};
