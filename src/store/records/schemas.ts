import type {
  Activity,
  ActivityCommentPage,
  AlbumRecord,
  BlogComment,
  BlogPost,
  Course,
  CourseCategory,
  DeepLinkRecord,
  DocumentRecord,
  Forum,
  Group,
  MediaRecord,
  MemberRecord,
  MessageThread,
  NotificationRecord,
  ForumReply,
  ForumTopic,
} from '@/api/records';
import type { Id } from '@/lib/id';

type Entities = Record<string, Record<string, any>>;

/**
 * Normalises responses: caches hold each record once, and lists hold ids. A schema stores the records that it finds
 * under the keys that it names, and gives back the ids.
 */
export interface Schema<Value, Result, Found extends Entities> {
  keys: readonly (keyof Found & string)[];
  file: (value: Value, entities: Entities) => Result;
}

/** `normalize(topics, topicsSchema)`: `result` holds the ids in their order, `entities.topics` the records by id. */
export function normalize<Value, Result, Found extends Entities>(
  value: Value,
  { keys, file }: Schema<Value, Result, Found>,
): { result: Result; entities: Found } {
  const entities = Object.fromEntries(keys.map((key) => [key, {}])) as Found;
  return { result: file(value, entities), entities };
}

/** For `listFamily`: the success carries the page as `response`, normalised by this schema. */
export const normalized =
  <Item, Found extends Entities>(schema: Schema<readonly Item[] | null | undefined, Id[], Found>) =>
  (items: Item[]) => ({ response: normalize(items, schema) });

const entity = <Value, const Key extends string>(
  key: Key,
  idOf: (record: Value) => Id,
): Schema<Value, Id, Record<Key, Record<string, Value>>> => ({
  keys: [key],
  file: (record, entities) => {
    const id = idOf(record);
    (entities[key] ??= {})[id] = record;
    return id;
  },
});

const byId = <Value extends { id: Id }>({ id }: Value): Id => id;

const listOf = <Value, Result, Found extends Entities>({
  keys,
  file,
}: Schema<Value, Result, Found>): Schema<readonly Value[] | null | undefined, Result[], Found> => ({
  keys,
  file: (values, entities) => values?.map((value) => file(value, entities)) ?? [],
});

// Records by their id

export const blogSchema = entity('post', byId<BlogPost>);
export const blogsSchema = listOf(blogSchema);

export const messageSchema = entity('messages', byId<MessageThread>);
export const messagesSchema = listOf(messageSchema);

export const memberSchema = entity('members', byId<MemberRecord>);
export const membersSchema = listOf(memberSchema);
export const usersSchema = listOf(entity('users', byId<MemberRecord>));

export const groupSchema = entity('groups', byId<Group>);
export const groupsSchema = listOf(groupSchema);

export const activitySchema = entity('activities', byId<Activity>);
export const activitiesSchema = listOf(activitySchema);

export const forumsSchema = listOf(entity('forums', byId<Forum>));
export const topicsSchema = listOf(entity('topics', byId<ForumTopic>));
export const repliesSchema = listOf(entity('replies', byId<ForumReply>));

export const coursesSchema = listOf(entity('courses', byId<Course>));
export const courseCategoriesSchema = listOf(entity('courseCategories', byId<CourseCategory>));

export const photosSchema = listOf(entity('photos', byId<MediaRecord>));
export const albumsSchema = listOf(entity('albums', byId<AlbumRecord>));

export const notificationsSchema = listOf(entity('notifications', byId<NotificationRecord>));

// Records with another key

/** Documents and folders can share an id, so keys have a prefix: "d12" is a document, "f12" a folder. */
export const documentSchema = entity('document', ({ type, id }: DocumentRecord): Id => `${type.charAt(0)}${id}`);
export const documentsSchema = listOf(documentSchema);

export const resourcesSchema = listOf(entity('resources', ({ url = '' }: DeepLinkRecord): Id => url));

// Records within records

/** The site's answer for one activity; the comments in a feed stay within their activities. */
export const commentSchema = entity('comments', byId<Activity>);
export const commentsSchema: Schema<
  ActivityCommentPage,
  Omit<ActivityCommentPage, 'comments'> & { comments: Id[] },
  { comments: Record<string, Activity> }
> = {
  keys: commentSchema.keys,
  file: (response, entities) => ({
    ...response,
    comments: listOf(commentSchema).file(response.comments, entities),
  }),
};

/** A comment in the cache: its replies are under "children" there. */
export type StoredComment = Omit<BlogComment, 'children'> & { children?: Id[] };

const threadEntity = <const Key extends string>(
  key: Key,
): Schema<BlogComment, Id, Record<Key | 'children', Record<string, StoredComment>>> => ({
  keys: [key, 'children'],
  file: ({ children, ...comment }, entities) => {
    const stored = children ? { ...comment, children: listOf(commentChildSchema).file(children, entities) } : comment;
    return entity(key, byId<StoredComment>).file(stored, entities);
  },
});

export const commentChildSchema = threadEntity('children');
export const blogCommentSchema = threadEntity('blogComments');
export const blogCommentsSchema = listOf(blogCommentSchema);
