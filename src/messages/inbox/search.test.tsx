/*
 * Plays a live message against an open search on the real screen, with the site's answer to the
 * search held back so that the live refresh is answered first.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { press, setUpScreens } from '@/activity/testing';
import { realtimeService } from '@/platform/realtime/library.fake';
import { isSentLive } from '../realtime/manager';
import { messagesOf } from '../testing';

const { app, open, start } = setUpScreens();
const { after, asMember, inbox, state } = messagesOf(app);

const openSearch = async () => {
  await open('MessagesScreen', {});
  // The event has to reach the phone live, so the test goes on only once thread 12 is served by
  // the live channel.
  await waitFor(() => expect(isSentLive(state(), 12)).toBe(true));
  const field = (await screen.findAllByPlaceholderText('Search')).at(-1)!;
  await fireEvent(field, 'focus');
  return field;
};

test('a live event leaves the results of a search alone, and shows in the inbox once the search closes', async () => {
  realtimeService.isReachable = true;
  await start();
  const field = await openSearch();
  // Holds one request, that of the search. The refresh after the live message passes, so the
  // success awaited below is the refresh's.
  const results = app.site.hold('GET tessarine/v1/messages', 1);
  await fireEvent.changeText(field, 'beans');
  await results.arrived;
  await after('MESSAGES_FETCH_SUCCESS', () => asMember(30, 'POST messages', { recipients: [1], message: 'Hello' }));
  await results.release();
  await waitFor(() => expect(state().messages.all).toMatchObject({ loadingState: 'idle', isLastPage: true }));
  expect(inbox()).toEqual([3]);

  await press('Cancel');
  await fireEvent(field, 'blur');
  await waitFor(() => expect(inbox().slice(0, 2)).toEqual([13, 1]));
});
