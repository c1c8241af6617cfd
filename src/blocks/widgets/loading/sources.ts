/** What the site is asked for a widget, and how its answer is read. */
import axios from 'axios';
import type { AppPageBlock } from '@/api/records';
import { list, type Reply } from '@/api/replies';
import type { Query } from '@/api/types';
import { asList } from '@/api/validators';
import type { Id } from '@/lib/id';
import { BlockTypes } from '@/store/records/contentBlocks';
import * as entitySchemas from '@/store/records/schemas';
import { withoutEmpty } from '@/ui/blockStyles';
import type { BlockContent } from '../../actions';

export const sourceOf = ({ data }: AppPageBlock): { route?: unknown; request_params?: Query } =>
  data?.data_source ?? {};

/** The path of a block's request within a batch, if it has one. */
export function pathOf(block: AppPageBlock): string | undefined {
  const { route, request_params } = sourceOf(block);
  if (typeof route !== 'string' || !route) return undefined;
  // A post's author and picture come only when they are asked for.
  const params = withoutEmpty({ ...request_params, ...(route === '/wp/v2/posts' && { _embed: true }) });
  return axios.getUri({ url: route, params });
}

type Entities = BlockContent['entities'];

const none: Entities = {
  activities: {},
  courses: {},
  forums: {},
  groups: {},
  notifications: {},
  post: {},
  topics: {},
  users: {},
};

const readBy =
  <Item extends { id: Id }, Found extends Partial<Entities> & Record<string, object>>(
    reply: Reply<Item[]>,
    schema: entitySchemas.Schema<readonly Item[] | null | undefined, Id[], Found>,
  ) =>
  (body: unknown): BlockContent => {
    const { result, entities } = entitySchemas.normalize(reply.read(body), schema);
    return { result, entities: { ...none, ...entities } };
  };

const readers: Record<string, ((body: unknown) => BlockContent) | undefined> = {
  [BlockTypes.PLEXARN_TOPICS]: readBy(list('ForumTopic'), entitySchemas.topicsSchema),
  [BlockTypes.PLEXARN_FORUMS]: readBy(list('Forum'), entitySchemas.forumsSchema),
  [BlockTypes.PLEXARN_GROUPS]: readBy(list('Group'), entitySchemas.groupsSchema),
  [BlockTypes.PLEXARN_POSTS]: readBy(list('BlogPost'), entitySchemas.blogsSchema),
  [BlockTypes.PLEXARN_COURSES]: readBy(list('Course'), entitySchemas.coursesSchema),
  [BlockTypes.PLEXARN_MEMBERS]: readBy(list('MemberRecord'), entitySchemas.usersSchema),
  [BlockTypes.PLEXARN_NOTIFICATIONS]: readBy(list('NotificationRecord'), entitySchemas.notificationsSchema),
  [BlockTypes.PLEXARN_ACTIVITY]: readBy(list('Activity'), entitySchemas.activitiesSchema),
};

/** Throws when the records are malformed, or of a kind that no widget shows. */
export function readContent({ type }: AppPageBlock, sent: unknown): BlockContent {
  const body = asList(sent);
  if (!Array.isArray(body) || body.length === 0) return { result: [], entities: none };
  const read = readers[type];
  if (!read) throw new TypeError(`A block of the type ${type} has no records.`);
  return read(body);
}
