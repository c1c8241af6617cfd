import { awaited } from '@/store/effects';

export const effects = {
  ...awaited(`
    loadMessagesToList loadThread loadThreadRecipients deleteThread actionThread newMessage loadPusherSettings
    subscribePusherConnectionEvents subscribeToUserEventsChannel setUserEventsListeners subscribeToGlobalChannel
    setGlobalEventListeners batchSubscriptionToThreadChannels handleChannelSubscriptionFailure
    subscribeToThreadChannel setMessagesThreadListeners triggerTypingEventOnThread triggerLiveMessage
    loadStagedLiveMessageAfterAjax triggerLiveMessageAjaxFailed updateUserPresence unsubscribePusher
    unsubscribeThreadChannel unsubscribeThreadChannels
  `),
};
