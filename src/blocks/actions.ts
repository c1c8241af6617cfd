import type { Activity, Course, Forum, ForumTopic, Group, NativeBlock, NotificationRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';

export const updateMediaState = (state: string, id: Id) => makeAction('MEDIA_UPDATE_STATE', { state, id });

interface BlockContent {
  block?: { type: string };
  response: {
    entities: {
      activities: Record<string, Activity>;
      courses: Record<string, Course>;
      forums: Record<string, Forum>;
      groups: Record<string, Group>;
      notifications: Record<string, NotificationRecord>;
      topics: Record<string, ForumTopic>;
    };
  };
}

// Fields that other features already read. Whoever writes the creators replaces these rows with their `FieldsOf`.
declare module '@/store/action' {
  interface ActionFields {
    BLOCK_DATA_REQUEST_SUCCESS: { data?: { content?: NativeBlock[] } };
    BLOCK_CONTENT_DATA_SUCCESS: BlockContent;
    GROUP_BLOCK_CONTENT_DATA_SUCCESS: BlockContent;
  }
}
