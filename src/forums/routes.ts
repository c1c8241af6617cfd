/*
 * Declares the forum screens twice over: as types, the params that each route accepts, and as
 * values, the component behind each route name. Screens are given as import functions, so their
 * modules are not imported statically here. A new screen needs an entry in both places under the
 * same name. Some names share one screen, so a change to it shows under each of them.
 */
import type { Forum, ForumReply, ForumTopic, SubForum } from '@/api/records';
import type { Id } from '@/lib/id';
import { lazyScreen, perRecord, type RouteRows } from '@/navigation';
import type { DropdownTopic } from './moderation/actions';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    /**
     * The Home and SubForums variants below refer back to their plain counterparts, so params are
     * changed in one place.
     */
    ForumsScreen: { filter?: object };
    HomeForumsScreen: RouteParams['ForumsScreen'];
    /**
     * Either of the two identifies the forum; when both are given, the route's id comes from
     * forum.
     */
    ForumsSingleScreen: { forum?: Forum; subForum?: SubForum };
    SubForumsSingleScreen: RouteParams['ForumsSingleScreen'];
    TopicsScreen: NoParams;
    HomeTopicsScreen: NoParams;
    TopicsSingleScreen: {
      topic?: ForumTopic;
      /** The reply to load, scroll to and highlight. */
      replyId?: Id;
      replyPageNumber?: string;
      from?: string;
      /** The screen sets these two, for a custom header. */
      onOpenAction?: () => void;
      topicActionsOrder?: string[];
    };
    TopicsTagScreen: { tagsParam: string };
    /**
     * The callbacks in these params are functions and cannot be serialized, so they work only
     * while the navigation state stays in memory.
     */
    AddTopicScreen: {
      action?: string;
      from?: string;
      forum?: Forum;
      topic?: ForumTopic;
      onActionComplete?: (topic: ForumTopic) => void;
    };
    NewReplyScreen: {
      topic?: ForumTopic;
      /** The reply that is answered or, with `edit`, edited. */
      reply?: ForumReply;
      edit?: boolean;
      previewEnabled?: boolean;
      onActionComplete?: (reply: ForumReply) => void;
    };
    MergeTopicScreen: { topic: ForumTopic; from?: string; onActionComplete?: (destination: ForumTopic) => void };
    /**
     * Splitting and moving start from a reply and still need its topic, hence the merge params
     * plus the reply.
     */
    SplitReplyScreen: RouteParams['MergeTopicScreen'] & { reply: ForumReply; prefix: string };
    MoveReplyScreen: RouteParams['SplitReplyScreen'];
    SelectScreen: { items?: DropdownTopic[]; selectHandler?: (id: number) => void; title?: string; from?: string };
    ProfileForums: ProfileParams;
  }
}

/**
 * One constant for two routes, so that both names refer to the same lazy screen.
 */
const forums = lazyScreen(() => import('./forum/screens/ForumsScreen'));
/**
 * The second function names the record that a route shows. It yields undefined when neither param
 * is given, so it must not assume a forum.
 */
const forum = perRecord(
  lazyScreen(() => import('./forum/screens/ForumsSingleScreen')),
  ({ forum, subForum }) => (forum ?? subForum)?.id,
);
const topics = lazyScreen(() => import('./topic/screens/TopicsScreen'), 'topics');

/**
 * The satisfies check rejects a malformed row but keeps the exact keys and types of this object,
 * which a type annotation would widen.
 */
export const routes = {
  ForumsScreen: forums,
  HomeForumsScreen: forums,
  ForumsSingleScreen: forum,
  SubForumsSingleScreen: forum,
  TopicsScreen: topics,
  HomeTopicsScreen: topics,
  TopicsSingleScreen: perRecord(
    lazyScreen(() => import('./topic/screens/TopicsSingleScreen'), 'topics'),
    ({ topic }) => topic?.id,
  ),
  TopicsTagScreen: lazyScreen(() => import('./tag/screens/TopicsTagScreen'), 'topics'),
  AddTopicScreen: lazyScreen(() => import('./editor/screens/AddTopicScreen')),
  NewReplyScreen: lazyScreen(() => import('./editor/screens/NewReplyScreen')),
  MergeTopicScreen: lazyScreen(() => import('./moderation/screens/MergeTopicScreen')),
  SplitReplyScreen: lazyScreen(() => import('./moderation/screens/SplitReplyScreen')),
  MoveReplyScreen: lazyScreen(() => import('./moderation/screens/MoveReplyScreen')),
  SelectScreen: lazyScreen(() => import('./moderation/screens/SelectScreen')),
  ProfileForums: lazyScreen(() => import('./profile/screens/ProfileForums'), 'topics'),
} satisfies RouteRows;
