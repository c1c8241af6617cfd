/*
 * Measures how much network traffic and redrawing the group screens cause, by running the app
 * against a simulated site and counting requests and draws. Both tests install a counting hook
 * through the external code setup, then open the directory, since later steps read groups already
 * in the store. Counters are cleared just before the measured step, so that drawing done while
 * opening screens stays out of the figures.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setUpApp } from '@/app/testing';
import { tell } from '@/app/testing/bench';
import { openApp } from '@/app/testing/openApp';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { getGroup } from './cache/selectors';
import { groupsActions } from './directory/actions';
import { groupMembersRequested } from './memberList/actions';
import { openGroup } from './openScreens';

const app = setUpApp('large');
/**
 * Reads app.store at each call, so it follows the store that openDirectory puts in place.
 */
const state = () => app.store.getState();
const service = getNavigationService();
const EVERYBODY = 1001;

const openDirectory = async () => {
  const { store, close } = await openApp(app.site);
  app.store = store;
  await app.logIn();
  await waitFor(() => screen.getAllByLabelText('Forums'));
  await act(async () => service.navigate('GroupsScreen'));
  await screen.findByText(/^Everybody/);
  return close;
};

test('a listed group opens with one request of each kind, and rests while it is covered', async () => {
  const drawn = jest.fn();
  // Returns the tabs unchanged, so the filter serves only as a counter of how often the group
  // screen works out its tabs.
  getExternalCodeSetup().socialGroupSingleApi.setTabFilter((tabs) => {
    drawn();
    return tabs;
  });
  const close = await openDirectory();
  await act(async () => openGroup(service, getGroup(state(), EVERYBODY)!));
  await screen.findByText('Documents');
  await screen.findByLabelText('Show all');
  await screen.findByText('No Activities found');
  const count = (path: string) => app.site.sent(`GET tessarine/v1/groups/:id${path}`).length;
  // Matches the group id among the query values under whatever name it is sent, as a string
  // because that is how it is compared here.
  const feeds = app.site.sent(
    ({ path, query }) => path.endsWith('/activity') && Object.values(query).includes(String(EVERYBODY)),
  );
  expect([count('/detail'), count('/settings'), count('/members'), feeds.length]).toEqual([1, 1, 1, 1]);
  tell('Requests for the record of a listed group', count(''), 0, '');

  await act(async () => service.navigate('GroupMembers', { groupId: EVERYBODY }));
  await screen.findAllByText('ORGANIZER');
  const members = () => state().groupMembers.all;
  // Idle means that no entry is left in loadingState. Each page waits for this, so that the next
  // request does not start while one is still running.
  const untilIdle = () => waitFor(() => expect(members().loadingState.size).toBe(0));
  await untilIdle();
  drawn.mockClear();
  for (let page = 0; page < 5; page++) {
    await act(async () => app.store.dispatch(groupMembersRequested('all', {}, false, '', EVERYBODY)));
    await untilIdle();
  }
  // The page loaded on opening plus five more should give at least 6, which proves that the pages
  // really arrived while the group screen was covered.
  expect(members().lastLoadedPage.get(String(EVERYBODY))).toBeGreaterThan(5);
  tell('Draws of a covered group screen during five pages of members', drawn.mock.calls.length, 0, '');
  await close();
});

test('a join redraws one card', async () => {
  const drawn = jest.fn();
  getExternalCodeSetup().groupsListHooksApi.setGroupItemComponent(({ item }) => {
    drawn();
    return <Text>{`${item.title} ${item.isMember}`}</Text>;
  });
  const close = await openDirectory();
  // Pages are added until 200 ids are held, so the site must have at least that many groups or the
  // loop would not end.
  while (state().socialGroups.all.ids.size < 200) {
    await act(async () => app.store.dispatch(groupsActions.groupsRequested('all')));
    await waitFor(() => expect(state().socialGroups.all.loadingState).toBe('idle'));
  }
  drawn.mockClear();
  await act(async () => app.store.dispatch(groupsActions.groupJoinRequest(1002, 'join_group')));
  // The card prints title and isMember, so this text appears only once the join has reached the
  // store.
  await screen.findByText('Garden Lane 1 true');
  tell('Cards drawn after a join, of 200', drawn.mock.calls.length, 1, '');
  await close();
});
