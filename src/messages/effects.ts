import { loadMessagesToList } from './inbox/effects';
import { updateUserPresence } from './presence/effects';
import { connectionEffects } from './realtime/connection';
import { deliveryEffects } from './realtime/delivery';
import { siteChannelEffects } from './realtime/siteChannels';
import { threadChannelEffects } from './realtime/threadChannels';
import { threadEffects } from './thread/effects';

export const effects = {
  loadMessagesToList,
  ...threadEffects,
  ...connectionEffects,
  ...siteChannelEffects,
  ...threadChannelEffects,
  ...deliveryEffects,
  updateUserPresence,
};
