/**
 * English question before unsubscribing, with the title of the item filled in.
 */
export const notifications = {
  notificationSubscriptions: {
    areSure: 'Are you sure, you want to unsubscribe from {{title}}?',
  },
};
