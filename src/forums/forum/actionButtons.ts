/*
 * Builds the list of buttons for one forum. Each part pairs a condition on the forum with a
 * button, and a part enters the list only when the caller passes its callback or the site's
 * settings have subscriptions on. The list then goes through filterActions together with the
 * forum, so the conditions are judged against the forum's present state.
 */
import { filterActions, oneOf, type ActionConfig } from '@/ui/actionSheet';
import { reportAction, type Report } from '@/activity/reporting';
import type { UserState } from '@/auth/session/user';
import { isUserAdmin } from '@/store/records/isUserAdmin';
import type { Forum, PlatformOptions } from '@/api/records';
import { areSubscriptionsOn, subscribeButton, unsubscribeButton } from '../subscriptions';
import { forumsActions } from './actions';

const create = (createDiscussion: () => unknown) =>
  oneOf<Forum>([
    ({ user_permission }) => user_permission?.create_topic,
    {
      label: 'forums:createDiscussion',
      icon: { fontIconName: 'plus', weight: 400 },
      isNavigation: true,
      doFunction: () => () => createDiscussion(),
    },
  ]);

/**
 * The order of the pairs matters, since a subscribed member of an open forum meets both
 * conditions. In a closed forum a member who is not an admin fails the second one, but can still
 * unsubscribe while subscribed and allowed to see the topics.
 */
const subscribe = (forum: Forum, isAdmin: boolean) =>
  oneOf<Forum>(
    [
      ({ action_states, user_permission }) => action_states?.subscribed && user_permission?.show_topics,
      {
        ...unsubscribeButton,
        doFunction: () => forumsActions.unsubscribeForum(forum),
        getError: ({ forums }) => forums.unsubscribe.error,
      },
    ],
    [
      ({ is_closed }) => isAdmin || !is_closed,
      {
        ...subscribeButton,
        doFunction: () => forumsActions.subscribeForum(forum),
        getError: ({ forums }) => forums.subscribe.error,
      },
    ],
  );

interface Inputs {
  forum: Forum;
  settings: PlatformOptions;
  userObject?: UserState['userObject'];
  createDiscussion?: () => unknown;
  onReport?: Report;
}

/** The action buttons that the member gets for a forum in its current state. */
export const forumActionButtons = ({ forum, settings, userObject, createDiscussion, onReport }: Inputs) => {
  const configs: ActionConfig<Forum>[] = [];
  if (createDiscussion) configs.push(create(createDiscussion));
  if (areSubscriptionsOn(settings)) configs.push(subscribe(forum, isUserAdmin(userObject)));
  if (onReport) configs.push(reportAction(onReport, forum.report_button_text));
  return filterActions(configs, forum);
};
