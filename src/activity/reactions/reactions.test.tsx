/*
 * Checks the picker's geometry by plain calls, and then the reactions under a post by pressing
 * through the app's screens against a test site. The screen tests change the site's data first
 * where they need to, start the app, open a post, and judge by what is shown, by the requests sent
 * or by the store.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { DEVICE_WIDTH } from '@/ui/theme';
import { press, pressButton, setUpScreens } from '../testing';
import { placePicker, reactionAt } from './picker/placement';
import { getUserRactionsListState } from './users/selectors';

test('the bar keeps to the window, and finds the reaction under a finger', () => {
  // The bar is 200 wide and would run out of the window, so it ends 16 before the edge: 200 + 16 =
  // 216. The button's 104 less 145 is -41, just past the limit of -40, so the box goes below, to
  // -41 + 180 = 139.
  expect(placePicker({ x: DEVICE_WIDTH - 50, y: 104 }, 4)).toMatchObject({
    reactionsXPosition: DEVICE_WIDTH - 216,
    reactionsYPosition: 139,
  });
  const bar = placePicker({ x: 20, y: 400 }, 4);
  const at = (pageX: number, pageY: number, isFirstTouch?: boolean) => reactionAt(bar, { pageX, pageY }, isFirstTouch);
  // The bar spans 20 up to but not including 220, so 219 is still in the fourth cell: 199 / 50
  // rounds down to 3.
  expect([at(20, 380), at(219, 380), at(220, 380), at(19, 380)]).toEqual([0, 3, undefined, undefined]);
  // The box starts at 255, so 430 is 175 into it: within the 180 allowed to a slide, but past the
  // 145 for a first touch. At 440 it is 185, too far for both.
  expect([at(80, 430), at(80, 430, true), at(80, 440)]).toEqual([1, undefined, undefined]);
});

describe('under a post', () => {
  const { app, start, openPost, postWith } = setUpScreens();
  const POPULAR = 'Open garden day';
  const FAVORITE = 'POST tessarine/v1/activity/:id/favorite';
  const USERS = 'GET tessarine/v1/user-reactions';

  test('a tap gives the first reaction, is deaf until the answer, and then takes it back', async () => {
    await start();
    await openPost(POPULAR);
    // The answer is held back so that the second press falls while the first request is still
    // open.
    const held = app.site.hold(FAVORITE, 1);
    await pressButton('Like');
    await pressButton('Like');
    await held.arrived;
    await held.release();
    await screen.findByText(/^You, /);
    await pressButton('Like');
    // Three presses make two requests: the one during the wait sent nothing, and the last one
    // carries no reaction_id because it takes the reaction back.
    await waitFor(() => expect(app.site.sent(FAVORITE).map(({ body }) => body.reaction_id)).toEqual([1, undefined]));
  });

  test('reactions that follow one which the site has removed can still be given', async () => {
    // With key 0 gone the reactions arrive as an object instead of an array, and the first that is
    // left has the id 2.
    const { platform } = app.site.db.settings._embedded.tq_settings[0]!;
    // PHP sends what is left by its old places.
    const { 0: _removed, ...others } = platform.tq_reaction_emotions;
    Object.assign(platform, { tq_reaction_emotions: others });
    await start();
    await openPost(POPULAR);
    await pressButton('Like');
    await waitFor(() => expect(app.site.sent(FAVORITE).map(({ body }) => body.reaction_id)).toEqual([2]));
  });

  test('the names of who reacted show their characters', async () => {
    const { reactions } = postWith(POPULAR);
    const first = app.site.db.members.find(({ id }) => id !== 1 && id in reactions)!;
    Object.assign(first, { first: 'Ada', last: '&amp; Sons' });
    await start();
    await openPost(POPULAR);
    expect(await screen.findByText(/^Ada & Sons, /)).toBeOnTheScreen();
  });

  test('with plain likes the sheet has one title', async () => {
    app.site.db.settings._embedded.tq_settings[0]!.platform.tq_reaction_mode = 'likes';
    await start();
    await openPost(POPULAR);
    await press(/others/);
    await screen.findByText(/^Likes \(\d+\)$/);
    expect(screen.queryByText('All')).toBeNull();
  });

  test('a failed page of members does not stop the paging', async () => {
    await start();
    await openPost(POPULAR);
    const list = () => getUserRactionsListState(app.store.getState(), postWith(POPULAR).id, 0);
    app.site.fail(USERS, { status: 500 }, 1);
    await press(/others/);
    await press(/try again|retry/i);
    // The test never scrolls: the list asks for its second page by itself as soon as it has rows.
    await waitFor(() => expect(list()).toMatchObject({ lastLoadedPage: 2, isLastPage: true, errorMessage: null }));
    expect(list().reactions).toHaveLength(27);
    // The list of all reactions is 0 inside the app, but the request leaves the field out.
    expect(app.site.sent(USERS).at(-1)?.query).not.toHaveProperty('reaction_id');
  });
});
