/*
 * Exercises the GIF picker, its store and the GIF player against a fake site. The store tests
 * dispatch requests directly and wait for the state to settle, because each request sits out a
 * typing pause before it is sent. The picker tests render the sheet with the app's own store, so
 * presses and typing take the full way through effect and reducer. The last group checks which
 * players run as rows come into view and leave it.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { videoCommands } from '@/platform/video/index.fake';
import { UpwardList } from '@/messages/thread/components/UpwardList';
import { VirtualizedList } from '@/ui/lists/listKinds';
import type { SheetControls } from '@/ui/modals';
import { requestGifs } from './actions';
import { GifSelector, GifVideoPlayer } from './components';

const app = setUpApp();
const trending = 'GET /gif-service/v1/gifs/trending';
const search = 'GET /gif-service/v1/gifs/search';
/**
 * Reads the state afresh at each call, since the reducer replaces the object and a kept one would
 * go stale.
 */
const gifs = () => app.store.getState().gifs;
const ask = (offset: number, term?: string) => app.store.dispatch(requestGifs(offset, term));
const expectHeld = (count: number) => waitFor(() => expect(gifs().data).toHaveLength(count));

beforeEach(async () => {
  // With this off, React doesn't warn about updates outside `act`, such as those that the store
  // makes when an answer arrives.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  await app.launch();
  await app.start();
});

async function showPicker() {
  const sheet = createRef<SheetControls>();
  const onGifPress = jest.fn();
  await render(
    <Provider store={app.store}>
      <GifSelector modalRef={sheet} onGifPress={onGifPress} withSystemModal width={390} />
    </Provider>,
  );
  // Rendering and opening are apart, so that a test can look at what is loaded while the sheet is
  // still closed.
  return { onGifPress, open: () => act(async () => sheet.current?.open()) };
}

test('trending GIFs load before the sheet opens; a search replaces them and a tap hands over the large ones', async () => {
  const { open, onGifPress } = await showPicker();
  await expectHeld(20);
  await open();
  await fireEvent.changeText(screen.getByPlaceholderText('Search GIPHY'), 'tomato');
  await fireEvent.press(await screen.findByLabelText('Sleepy tomato GIF'));
  // Exactly one search is expected at this point. The trending request went to another path, and
  // the values are strings because they are read from the query.
  expect(app.site.sent(search).map(({ query }) => query)).toEqual([
    { api_key: 'orvane-gif-key', q: 'tomato', offset: '0', limit: '20', rating: 'PG-13' },
  ]);
  expect(onGifPress).toHaveBeenCalledWith({
    gif: expect.objectContaining({ height: '200', mp4: expect.any(String) }),
    image: expect.objectContaining({ height: '200' }),
  });

  await fireEvent.changeText(screen.getByPlaceholderText('Search GIPHY'), 'zebra');
  expect(await screen.findByText('No results found')).toBeOnTheScreen();
});

test('a service that refuses is named in the empty sheet', async () => {
  // Set before the picker is rendered, as mounting it already sends the request.
  app.site.fail(trending, { status: 401 });
  await (await showPicker()).open();
  expect(await screen.findByText('Could not connect to GIPHY')).toBeOnTheScreen();
});

// Walks through three requests for the same second page: refused, unreadable, and good. The count
// goes from 20 to 40 only with the last one. Each step waits for its outcome, because a request
// that follows within the pause would replace the one before it.
test('pages are appended; a failed or unreadable one keeps what is held', async () => {
  ask(0);
  await expectHeld(20);
  app.site.fail(trending, { status: 500, message: 'Down.' }, 1);
  ask(20);
  await waitFor(() => expect(gifs()).toMatchObject({ error: 'Down.', pagination: { loading: false } }));
  // A GIF without `images` makes the conversion throw. The reducer then keeps the 20 that are held
  // but still clears the error, which is what the next wait looks for.
  app.site.fail(trending, { body: { data: [{ id: 'no images' }] } }, 1);
  ask(20);
  await waitFor(() => expect(gifs().error).toBeNull());
  ask(20);
  await expectHeld(40);
});

// The trending request has to arrive before the searches are asked for, or the pause would swallow
// it and no late answer would exist. The two searches fall into one pause, so only "tomato" is
// sent and its 7 GIFs are held. Releasing the trending answer afterwards must leave them at 7.
test("only the last of a burst is sent, and an older term's late answer is dropped", async () => {
  const held = app.site.hold(trending);
  ask(0);
  await held.arrived;
  ask(0, 'to');
  ask(0, 'tomato');
  await expectHeld(7);
  await held.release();
  expect([gifs().data.length, app.site.sent(search).length]).toEqual([7, 1]);
});

test('a posted GIF takes the shape of its video, and a tap stops it at its first frame', async () => {
  await render(<GifVideoPlayer url="https://a.org/a.mp4" width={300} />);
  expect(screen.getByTestId('video')).toHaveStyle({ height: 0 });
  // A video of 400 by 200 at a width of 300 gets a height of 300 × 200 / 400 = 150. Until its size
  // is known the height is 0.
  await fireEvent(screen.getByTestId('video'), 'load', { duration: 2, width: 400, height: 200 });
  expect(screen.getByTestId('video')).toHaveStyle({ height: 150 });
  await fireEvent.press(screen.getByRole('button'));
  expect([screen.getByTestId('video').props.paused, videoCommands]).toEqual([true, ['seek 0']]);
});

describe('a GIF rests while its row is scrolled out of view', () => {
  const data = Array.from({ length: 30 }, (_, id) => ({ id }));
  const row = {
    keyExtractor: ({ id }: { id: number }) => String(id),
    renderItem: ({ item: { id } }: { item: { id: number } }) => (
      <GifVideoPlayer url={`https://a.org/${id}`} width={300} />
    ),
  };
  // The row numbers of the players that aren't paused, taken from the end of each address. They
  // are sorted as numbers, because the default sort compares text and would put 10 before 9.
  const playing = () =>
    screen
      .getAllByTestId('video')
      .filter(({ props }) => !props.paused)
      .map(({ props }) => Number(props.source.uri.split('/').at(-1)))
      .sort((one, other) => one - other);

  test('in the feed and among replies', async () => {
    await render(<VirtualizedList testID="list" data={data} {...row} />);
    expect(playing()).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8]);
    await fireEvent.scroll(screen.getByTestId('list'), { nativeEvent: { contentOffset: { x: 0, y: 1000 } } });
    expect(playing()).toEqual([10, 11, 12, 13, 14, 15, 16, 17, 18]);
  });

  test('in a conversation, and a new one plays at once', async () => {
    await render(<UpwardList ref={null} testID="list" data={data} {...row} />);
    const { onViewableItemsChanged } = screen.getByTestId('list').props;
    // Reports the rows in view by calling the list's own handler, as no real layout takes place in
    // a test.
    const see = (...ids: number[]) =>
      act(async () => onViewableItemsChanged({ viewableItems: ids.map((id) => ({ key: String(id), index: id })) }));
    await see(3);
    expect(playing()).toEqual([3]);
    await see(0, 1);
    // The list says nothing where the new row is as high as the one that it pushes out.
    await screen.rerender(<UpwardList ref={null} testID="list" data={[{ id: 99 }, ...data]} {...row} />);
    // Row 99 has pushed in at the front, so row 1 must rest although no report said that it left.
    expect(playing()).toEqual([0, 99]);
  });
});
