import type { PusherSettings } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';
import { getPlatformSettings } from '@/store/config';
import { isEqual } from '@/lib/equality';
import { on, slice } from '@/store/slice';
import type { RootState } from '@/store/state';

/** What the site last said of its realtime service. */
export const pusherSettings = slice<PusherSettings>(
  {},
  {
    [ActionTypes.PUSHER_SETTINGS_SUCCESS]: (_, action) => action.pusherSettings,
    // It belongs to one member.
    ...on([ActionTypes.LOGOUT, ActionTypes.VIEW_AS_SWITCH_SUCCESS, ActionTypes.VIEW_AS_RESTORE_SUCCESS], () => ({})),
  },
);

/** Who subscribes to a channel; nothing while nobody is known. */
export const getAuthParams = ({ user: { userObject: user }, pusherSettings: { alien_hash } }: RootState) =>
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
  return { key, cluster, auth: { params: getAuthParams(state) } };
};

type RealtimeOptions = ReturnType<typeof realtimeOptionsOf>;

let latestConfig: RealtimeOptions | undefined;

/** Whoever connects or disconnects the realtime client says with what it is connected now. */
export const noteRealtimeOptions = (options: RealtimeOptions | undefined) => {
  latestConfig = options;
};

/** Whether the state asks for another connection than the live one. Always so while there is none. */
export const hasPusherConfigChanged = (state: RootState) => !isEqual(realtimeOptionsOf(state), latestConfig);

/** Whether the live connection is that of the same member at the same service. */
export const isSameListener = (state: RootState) => {
  const { key, cluster, auth } = realtimeOptionsOf(state);
  const { tq_pusher_user_id: id } = auth.params ?? {};
  return isEqual(
    [key, cluster, id],
    [latestConfig?.key, latestConfig?.cluster, latestConfig?.auth.params?.tq_pusher_user_id],
  );
};
