import { forumsActions } from '@/forums/forum/actions';
import { isAndroid } from '@/platform/os';
import { playPhone } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { pushActions } from '../push/actions';
import { setUpMember, until } from '../testing';
import { onNavigationStateChange } from './screenViews';

/**
 * One store serves all the tests here, already logged in when they start.
 */
const app = setUpMember();

/** The example build has analytics on Android only. */
const onAndroid = (parameters: object[]) => (isAndroid ? parameters : []);
/**
 * Gives the parameters of one kind of event, in the order in which they were logged.
 */
const logged = (event: string) =>
  playPhone.loggedEvents.filter((one) => one.event === event).map((one) => one.parameters);

test('a search logs its term, its results and the listed items', async () => {
  app.store.dispatch(forumsActions.forumsLoadRequest('all', {}, true, 'e'));
  await until(() => app.types.includes(ActionTypes.FORUMS_LOADING_SUCCESS));
  expect(logged('search')).toEqual(onAndroid([{ search_term: 'e' }]));
  expect(logged('view_search_results')).toEqual(onAndroid([{ search_term: 'e' }]));
  // Reads the ids back from the state, so the expectation follows whatever the list has loaded.
  const items = app.store
    .getState()
    .forums.all!.ids.toArray()
    .map((id) => ({ item_id: String(id) }));
  expect(logged('view_item_list')).toEqual(onAndroid([{ item_list_id: 'forum', item_list_name: 'forum', items }]));
});

test('only a change of screen logs a view, with its item where it shows one', () => {
  const topic = (id: number) => ({ name: 'TopicsSingleScreen', params: { topic: { id } } });
  // Three changes give two views: going from topic 5 to topic 6 keeps the name
  // `TopicsSingleScreen`, so neither a view nor an item is logged for 6.
  onNavigationStateChange({ name: 'ForumsScreen' }, topic(5));
  onNavigationStateChange(topic(5), topic(6));
  onNavigationStateChange(topic(6), { name: 'PageScreen', params: { name: 'About' } });
  expect(logged('screen_view')).toEqual(
    onAndroid(['TopicsSingleScreen', 'About'].map((name) => ({ screen_name: name, screen_class: name }))),
  );
  expect(logged('view_item')).toEqual(
    onAndroid([{ items: [{ item_id: '5', item_list_id: 'discussion', item_list_name: 'discussion' }] }]),
  );
});

test('the user follows login and logout, and push counts as enabled only when granted', () => {
  // `granted` and 1 count as enabled, `blocked` and 0 do not.
  for (const answer of ['granted', 'blocked', 1, 0] as const)
    app.store.dispatch(pushActions.firebaseInitialized(answer));
  app.store.dispatch(makeAction(ActionTypes.LOGOUT_SUCCESS));
  // The first entry stems from the login, the second from the logout above.
  expect(logged('user')).toEqual(onAndroid([{ id: '1' }, { id: null }]));
  expect(logged('user properties')).toEqual(
    onAndroid(['true', 'false', 'true', 'false'].map((enabledPushNotifications) => ({ enabledPushNotifications }))),
  );
});
