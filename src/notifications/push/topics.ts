import { concatMap, filter, ignoreElements } from 'rxjs/operators';
import type { PushSettingsSection } from '@/api/records';
import { isOneself } from '@/auth/viewAs/oneself';
import { subscribeToTopic, unsubscribeFromTopic } from '@/platform/push';
import { ActionTypes } from '@/store/actionTypes';
import { ofType, type Epic } from '@/store/effects';
import { AppStorage } from '@/store/persistence/storage';
import { allSettingsOf } from '../pushSettings/sections';
import { whileSiteStays } from './gate';

/** What the service was last told is stored only once it has agreed, so that a failed call is made again. */
const setTopic = async (topic: string, isWanted: boolean) => {
  const wanted = isWanted ? 'TRUE' : 'FALSE';
  if ((await AppStorage.getItem(topic).catch(() => undefined)) === wanted) return;
  await (isWanted ? subscribeToTopic : unsubscribeFromTopic)(topic);
  await AppStorage.setItem(topic, wanted);
};

export const updateFirebaseSettings = (isGlobalOn: boolean, topics: (readonly [topic: string, isOn: boolean])[]) =>
  Promise.allSettled(topics.map(([topic, isOn]) => setTopic(topic, isGlobalOn && isOn)));

const followSettings = (sections: PushSettingsSection[]) =>
  updateFirebaseSettings(
    Boolean(sections.find(({ settings }) => settings?.global)?.settings?.global?.enabled),
    Object.values(allSettingsOf(sections)).flatMap(({ is_topic, topic, enabled, available }) =>
      is_topic && topic ? [[topic, Boolean(enabled && available)] as const] : [],
    ),
  );

export const updateFirebaseTopics: Epic = (action$, store) =>
  action$.pipe(
    ofType(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_LOADED, ActionTypes.NOTIFICATION_SUBSCRIPTIONS_UPDATE_SUCCESS),
    whileSiteStays(store),
    filter(() => isOneself(store.getState())),
    // In turn: a call to the service can't be taken back, and the next round must see what it stored.
    concatMap(({ data }) => followSettings(data)),
    ignoreElements(),
  );
