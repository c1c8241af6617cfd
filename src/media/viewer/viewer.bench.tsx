/*
 * Measures how the time to open the viewer grows with the number of items, by opening it from a
 * grid of 20 videos and from one of 2,000. The ratio of the two is reported, which depends less on
 * the machine than a time would.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { tell } from '@/app/testing/bench';
import { PostMediaGrid } from '../attachments/PostMediaGrid';
import { renderWithViewer } from './testing';

const app = setUpApp();

const open = async (count: number) => {
  const videos = Array.from({ length: count }, (_, id) => ({ id, url: `https://example.org/${id}.mp4`, ext: 'mp4' }));
  const { unmount } = await renderWithViewer(app.store, <PostMediaGrid item={{ videos }} />);
  const begun = performance.now();
  await fireEvent.press(screen.getByLabelText(`Videos 4/${count}`));
  // Looks every millisecond, since the library's default interval of 50 would blur short times.
  const films = await screen.findAllByTestId('video', { includeHiddenElements: true }, { interval: 1 });
  const time = performance.now() - begun;
  await unmount();
  return { time, films: films.length };
};

test('opening the viewer on 2,000 items costs about as much as on 20', async () => {
  await app.launch();
  await app.start();
  await app.logIn();
  // Not counted: the first opening also loads the viewer's module.
  await open(20);
  const ratios: number[] = [];
  for (let round = 0; round < 7; round++) {
    const [few, many] = [await open(20), await open(2000)];
    // Its neighbours show their posters.
    expect(many.films).toBe(1);
    ratios.push(many.time / few.time);
  }
  // The fourth of seven sorted ratios, so a single slow round doesn't decide the result.
  const median = ratios.toSorted((a, b) => a - b)[3]!;
  tell('opening the viewer on 2,000 items, against 20', median, 2);
});
