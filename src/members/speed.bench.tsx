/*
 * Measures two costs of the members' directory: merging a page into the users' cache, and the rows
 * drawn when one member is followed. The first works on the reducer alone; the second opens the
 * whole app, fills the list and counts the calls of a custom row component.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { ratio, tell } from '@/app/testing/bench';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { membersActions, membersRequested, membersSuccess } from './directory/actions';
import { usersCache } from './users/reducers';

const pageOf = (count: number, first = 1) =>
  membersSuccess(
    Array.from({ length: count }, (_, at) => ({ id: first + at, name: `Member ${at}` })),
    'all',
    1,
    false,
  );

test('a page costs about the same in a full cache', () => {
  // Ids 90 to 104: a cache of 100 holds 11 of them and lacks four, while one of 5,000 holds all
  // 15.
  const page = pageOf(15, 90);
  const mergeInto = (count: number) => {
    // Filled before the closure is returned, so its 500 rounds merge into the same ready cache and
    // leave the filling out.
    const cache = usersCache(undefined, pageOf(count));
    return () => {
      for (let round = 0; round < 500; round++) usersCache(cache, page);
    };
  };
  tell('A page of 15 into 5,000 cached members, against 100', ratio(mergeInto(5000), mergeInto(100)), 2);
});

describe('the directory', () => {
  const app = setUpApp('large');

  test('redraws one row for a follow', async () => {
    const drawn = jest.fn();
    getExternalCodeSetup().membersListHooksApi.setMemberItemComponent(({ item }) => {
      drawn();
      return <Text>{`${item.fullname} ${item.isFollowing}`}</Text>;
    });
    const { store, close } = await openApp(app.site);
    app.store = store;
    await app.logIn();
    await waitFor(() => screen.getAllByLabelText('Forums'));
    await act(async () => getNavigationService().navigate('HomeMembersScreen'));
    await screen.findByText('Amina Haddad false');
    const list = () => store.getState().members.all;
    while (list().ids.size < 300) {
      await act(async () => store.dispatch(membersRequested('all')));
      await waitFor(() => expect(list().loadingState).toBe('idle'));
    }

    // Drops the draws made while the list filled, so that only those after the follow count.
    drawn.mockClear();
    await act(async () => store.dispatch(membersActions.memberFollowRequest(3, 'follow')));
    // The new text shows that the row was redrawn; counting earlier could miss it.
    await screen.findByText('Amina Haddad true');
    tell('Rows drawn after a follow, of 300', drawn.mock.calls.length, 1, '');
    await close();
  });
});
