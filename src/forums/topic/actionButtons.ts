/*
 * Decides which action buttons a discussion gets. `topicActionButtons` collects configs according
 * to the platform settings and the caller's `onReport`, then filters them against the topic. The
 * subscribe and favorite configs each pair two opposite buttons with conditions on
 * `action_states`; a topic without those states meets none of them.
 */
import { filterActions, oneOf, type ActionConfig } from '@/ui/actionSheet';
import { reportAction, type Report } from '@/activity/reporting';
import { Settings } from '@/store/config';
import type { ForumTopic, PlatformOptions } from '@/api/records';
import { areSubscriptionsOn, subscribeButton, unsubscribeButton } from '../subscriptions';
import { singleTopicActions, topicsActions } from './actions';

/** A closed discussion has neither a subscribe nor an unsubscribe button. */
export const topicSubscribeConfig = (topic: ForumTopic) =>
  oneOf<ForumTopic>(
    [
      ({ action_states }) => action_states?.open && action_states.subscribed,
      {
        ...unsubscribeButton,
        // Replaces the action of the shared button, so that it works on this topic.
        doFunction: () => topicsActions.unsubscribeTopic(topic),
        getError: ({ topics }) => topics.unsubscribe.error,
      },
    ],
    [
      ({ action_states }) => action_states?.open,
      {
        ...subscribeButton,
        doFunction: () => topicsActions.subscribeTopic(topic),
        getError: ({ topics }) => topics.subscribe.error,
      },
    ],
  );

/**
 * The narrower condition stands first: an open, favorited topic meets both, and would be offered
 * 'favorite' again if the pairs changed places.
 */
export const topicFavoriteConfig = (topic: ForumTopic) =>
  oneOf<ForumTopic>(
    [
      ({ action_states }) => action_states?.open && action_states.favorited,
      {
        label: 'forums:unfavorite',
        icon: { fontIconName: 'star', weight: 300 },
        doFunction: () => singleTopicActions.unfavouriteTopic(topic),
        // Favorite errors are read from the `singleTopic` slice, subscription errors from
        // `topics`.
        getError: ({ singleTopic }) => singleTopic.unfavouriteErrorMessageCode,
      },
    ],
    [
      ({ action_states }) => action_states?.open,
      {
        label: 'forums:favorite',
        icon: { fontIconName: 'star', weight: 400 },
        doFunction: () => singleTopicActions.favouriteTopic(topic),
        getError: ({ singleTopic }) => singleTopic.favouriteErrorMessageCode,
      },
    ],
  );

interface Inputs {
  topic: ForumTopic;
  settings: PlatformOptions;
  /**
   * Without it there is no report button; `TopicHeader` leaves it out, `TopicRow` passes it.
   */
  onReport?: Report;
}

/** The action buttons that the member gets for a discussion in its current state. */
export const topicActionButtons = ({ topic, settings, onReport }: Inputs) => {
  const configs: ActionConfig<ForumTopic>[] = [];
  if (areSubscriptionsOn(settings)) configs.push(topicSubscribeConfig(topic));
  if (settings[Settings.ENABLE_FORUM_FAVORITES]) configs.push(topicFavoriteConfig(topic));
  if (onReport) configs.push(reportAction(onReport, topic.report_button_text));
  // A pushed config may still yield no button, as the subscribe config does for a closed topic.
  return filterActions(configs, topic);
};
