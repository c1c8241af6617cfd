/*
 * Checks that a member's data goes when the session ends, be it by a logout or by a stored session
 * that can't be read. The first test plants known texts at the site, waits until they are stored
 * and looks for them again after the logout; the second damages the stored session between two
 * launches.
 */
import { waitFor } from '@testing-library/react-native';
import { activitiesList } from '@/activity/actions';
import { setUpApp } from '@/app/testing';
import { logout } from '@/auth/session/logout';
import { messagesRequested } from '@/messages/actions';
import { openStorage } from '@/platform/storage';
import { buildConfig, defaultAppConfig } from '@/store/config';
import { AppStorage } from '@/store/persistence/storage';

const app = setUpApp();

/**
 * Flushes first, since the store may still have something to write, then joins all stored values
 * into one text to search.
 */
async function stored() {
  await app.flush();
  const entries = await openStorage(`tqapp-${buildConfig.app_id}-storage`, defaultAppConfig.storage_encryption);
  return entries
    .keys()
    .map((key) => entries.getString(key))
    .join();
}

test('nothing that only the member may read stays in the store or on the phone after a logout', async () => {
  const { activity, threads, members } = app.site.db;
  const secret = {
    content: 'Under the pot',
    privacy: 'onlyme',
    created: activity
      .map(({ created }) => created)
      .toSorted()
      .at(-1),
  };
  // Changes the site's own record, before the app loads it. The latest `created` of all ranks the
  // post with the newest.
  Object.assign(
    activity.find(({ author, root, group }) => author === 1 && !root && !group)!,
    secret,
  );
  threads[0]!.messages.at(-1)!.text = 'Between us';
  await app.launch();
  await app.start();
  await app.logIn();
  await app.start();
  app.store.dispatch(activitiesList.requested('all', {}, true, ''));
  app.store.dispatch(messagesRequested('all', undefined, true));
  const hers = ['Under the pot', 'Between us', members[0]!.email, app.store.getState().auth.refreshToken];
  const hersIn = (text: string) => hers.filter((words) => text.includes(String(words)));
  // Shows that the search finds all four while she is logged in; without that, finding nothing
  // after the logout would prove nothing.
  await waitFor(async () => expect(hersIn(await stored())).toEqual(hers));

  await app.store.dispatch(logout()).request;
  expect([hersIn(JSON.stringify(app.store.getState())), hersIn(await stored())]).toEqual([[], []]);
});

test('a session that was damaged in the storage takes the rest of its member with it', async () => {
  await app.launch();
  await app.logIn();
  await app.start();
  await app.launch();
  // The key is that of `persistConfig`, `v5`, with the name of the slice. The text breaks off
  // within a name, so it can't be parsed.
  await AppStorage.setItem('v5:auth', '{"isLog');
  await app.launch();
  const { auth, user, usersCache } = app.store.getState();
  expect([auth.isLoggedIn, user.userObject, usersCache.byId.size]).toEqual([false, undefined, 0]);
});
