import { createFieldsTransform, initialSimpleLoadingState, requestOf } from '@/store/lists';
import { sessionReducers } from '@/store/slices/reset';
import { combine, emptySlice, emptySlices, type StateOf } from '@/store/slice';
import { groupInviteSettings } from './groupInviteSettings';

/** What a member may be told of, and each subscription's last change by the item's title. */
interface Subscriptions {
  subscriptionTypes: { error: string };
  subscriptions: Record<string, { errorMessage?: string; deleteError?: string; deleteSuccess?: string | false }>;
}

export const settingsReducers = sessionReducers({
  accountSettings: combine({ groupInviteSettings, notificationSubscriptions: emptySlice<Subscriptions>() }),
  appFeedback: requestOf('APP_FEEDBACK'),
  emailInvites: requestOf('EMAIL_INVITES'),
  ...emptySlices('privacySettings'),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof settingsReducers> {}
}

export const settingsTransforms = { emailInvites: createFieldsTransform(initialSimpleLoadingState, 'data') };
