import type { Id } from '@/lib/id';
import type { Target } from './openScreens';
import type { ParamsOf } from './routeParams';
import { getNavigationService, navigateCommand, NavigationService, toRouteRecord } from './service';

const name = 'MessagesCreatePostScreen';
type Params = ParamsOf<typeof name>;

/** Who they are, in whatever order. */
export const idsOf = (people: readonly { id: Id }[] = []) =>
  people
    .map(({ id }) => String(id))
    .sort()
    .join();

/** The thread that a screen is opened for. Without `threadId` it is the item, unless that is one of the site's menu. */
export const threadIdIn = ({ threadId, item_id, item, isNewMessage }: Params) =>
  threadId ?? (isNewMessage || item ? undefined : item_id);

/** Tells the screens of conversations apart: by their thread, or by whom a first message is for. */
export const getConversationId = ({ params = {} }: { params?: Params }) => {
  const threadId = threadIdIn(params);
  return threadId ? `thread ${threadId}` : `message to ${idsOf(params.initialUsers)}`;
};

interface State {
  key?: string;
  routes?: readonly { name: string; params?: Params; state?: State }[];
}

const conversationsIn = ({ key, routes = [] }: State = {}): { params: Params; navigator?: string }[] =>
  routes.flatMap((route) => [
    ...(route.name === name ? [{ params: route.params ?? {}, navigator: key }] : []),
    ...conversationsIn(route.state),
  ]);

/**
 * Opens a conversation, or returns to it where it is open, with what is being written there. All code does it by this
 * function, whether it knows the thread or only the people.
 */
export function openConversation(target: Target, params: Params) {
  const people = threadIdIn(params) ? '' : idsOf(params.initialUsers);
  const open = conversationsIn(getNavigationService().getNavigator()?.getRootState()).findLast(
    (other) =>
      getConversationId(other) === getConversationId({ params }) ||
      (people && people === idsOf(other.params.initialUsers)),
  );
  // Whoever knows only the people finds the conversation as it is, also if it isn't a new message any more.
  const next = people && open ? open.params : params;
  if (open)
    getNavigationService().dispatch({
      ...navigateCommand(toRouteRecord(name, next), false),
      target: open.navigator,
    });
  else if (target instanceof NavigationService) target.navigate({ name, params, waitForNavigator: true });
  else target.dispatch(navigateCommand(toRouteRecord(name, params), false));
}
