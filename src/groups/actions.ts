import type { Id } from '@/lib/id';

// Fields that other features already read. Whoever writes the creators replaces these rows with their `FieldsOf`.
declare module '@/store/action' {
  interface ActionFields {
    SOCIAL_GROUP_JOIN_SUCCESS: { forumId?: Id };
  }
}
