/*
 * Runs the whole app against a test site, to check that a scheduled post appears with its time and
 * that leaving the screen empties the stored list.
 */
import { CommonActions } from '@react-navigation/native';
import { act, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { getNavigationService } from '@/navigation';

const app = setUpApp();

test('the scheduled posts show their time, and are forgotten with their screen', async () => {
  // Copies an existing post for its remaining fields and sets a date far ahead, so that the post
  // stays in the future.
  const { activity } = app.site.db;
  activity.push({
    ...activity[0]!,
    id: 9001,
    content: '<p>Next spring</p>',
    isScheduled: true,
    created: '2099-03-05T12:07:00',
  });
  const { store, close } = await openApp(app.site);
  app.store = store;
  await app.logIn();
  await waitFor(() => screen.getAllByLabelText('Forums'));

  await act(async () => getNavigationService().navigate('ScheduleActivitiesScreen'));
  await screen.findByText('Next spring');
  // The day and hour are left open, as the time zone of the machine can shift them.
  expect(screen.getByText(/^March \d, 2099 at \d+:\d\d [AP]M$/)).toBeOnTheScreen();

  await act(async () => getNavigationService().dispatch(CommonActions.goBack()));
  // Looks at the store, since a closed screen alone would not prove that the ids are gone.
  await waitFor(() => expect(store.getState().scheduleActivities.scheduled.ids.size).toBe(0));
  await close();
});
