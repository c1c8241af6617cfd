import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { getPlatformSettings } from '@/store/config';
import { isEqual } from '@/lib/equality';
import { slice } from '@/store/slice';
import type { RootState } from '@/store/state';

export interface PusherSettings {
  /** The current member's name in the realtime service. */
  alien_hash?: string;
  group_thread_ids?: Record<string, number> | number[];
  pusher_thread_ids?: Record<string, number> | [];
}

/** What the site last said of its realtime service. */
export const pusherSettings = slice<PusherSettings>(
  {},
  {
    [ActionTypes.PUSHER_SETTINGS_SUCCESS]: (_, action) => action.pusherSettings,
    [ActionTypes.LOGOUT]: () => ({}),
  },
);

export const pusherSettingsSuccess = (settings: PusherSettings) =>
  makeAction(ActionTypes.PUSHER_SETTINGS_SUCCESS, { pusherSettings: settings });

/** Who subscribes to a channel; nothing while nobody is known. */
const authParamsOf = ({ user: { userObject: user }, pusherSettings: { alien_hash } }: RootState) =>
  user && {
    tq_pusher_user_id: user.id ?? user.user_id,
    tq_pusher_user_data: JSON.stringify({
      user_id: user.id ?? user.user_id,
      display_name: user.name ?? user.display_name,
      user_link: user.link,
      user_avatar: user.avatar_urls?.thumb ?? user.avatar_urls?.full,
    }),
    alien_hash,
  };

/** What makes one realtime connection differ from another. */
export const realtimeOptionsOf = (state: RootState) => {
  const { pusher_app_key: key, pusher_app_cluster: cluster } = getPlatformSettings(state);
  return { key, cluster, auth: { params: authParamsOf(state) } };
};

type RealtimeOptions = ReturnType<typeof realtimeOptionsOf>;

let latest: RealtimeOptions | undefined;

/** Whoever connects or disconnects the realtime client says with what it is connected now. */
export const noteRealtimeOptions = (options: RealtimeOptions | undefined) => {
  latest = options;
};

/** Whether the state asks for another connection than the live one. Always so while there is none. */
export const hasPusherConfigChanged = (state: RootState) => !isEqual(realtimeOptionsOf(state), latest);

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof pusherSettingsSuccess> {}
}
