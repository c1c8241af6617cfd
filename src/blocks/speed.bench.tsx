/*
 * Measures how a page of blocks behaves under load, against the test app and its site. One test
 * counts the batch requests that twelve widgets cause and the redraws that replies bring to
 * widgets already filled. The other times a long page against a short one and looks at the ratio,
 * so the speed of the machine largely cancels out. Both draw through showBlocks, and the app is
 * launched and logged in anew before each.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setUpApp } from '@/app/testing';
import { tell } from '@/app/testing/bench';
import { getExternalCodeSetup } from '@/hooks';
import { transformBlocks } from '@/store/records/contentBlocks';
import { widget } from '../../site/data/appPages';
import { articleBlocks } from '../../site/data/blocks';
import { blockContent, pageActions } from './actions';
import { showBlocks } from './testing';

const BATCH = 'POST tessarine-app/v1/batch';

const app = setUpApp();
beforeEach(async () => {
  await app.launch();
  await app.logIn();
});

test('twelve widgets', async () => {
  const draws: string[] = [];
  // Draws nothing until its topics are there, so the number of "Loaded" texts is the number of
  // widgets that have their data. The title, "0" to "11", tells which widget was drawn.
  getExternalCodeSetup().appPagesHooksApi.setTopicsWidgetComponent(({ title, topics }) => {
    draws.push(title);
    return topics ? <Text>Loaded</Text> : null;
  });
  // Each widget asks for another page of topics, so no two requests are the same.
  const content = Array.from({ length: 12 }, (_, at) => widget('topics', String(at), { per_page: 2, page: at + 1 }));
  const loaded = (count: number) => waitFor(() => expect(screen.getAllByText('Loaded')).toHaveLength(count));
  // An app page scrolls. Without that they would be widgets in a lesson, which are all asked for at once.
  await showBlocks(app.store, content, { scrollEnabled: true, initialNumToRender: 12 });

  await act(async () =>
    app.store.dispatch(pageActions.blockDataSuccess(1, { content: transformBlocks(1, content) }, {})),
  );
  await loaded(5);
  tell('batches before scrolling', app.site.sent(BATCH).length, 1, '');

  // Forgets the draws of the first five widgets, so that what is counted below comes from the
  // later replies.
  draws.length = 0;
  const held = app.site.hold(BATCH, 1);
  await act(async () => [1, 2].forEach((index) => app.store.dispatch(blockContent.request(1, index))));
  await held.arrived;
  tell('batches in flight', app.site.sent(BATCH).length - 1, 1, '');
  await act(held.release);
  await loaded(12);
  tell('batches in all', app.site.sent(BATCH).length, 3, '');
  tell('redraws of widgets for the replies of others', draws.filter((title) => Number(title) < 5).length, 0, '');
  // Without any draws the count of redraws above would be zero for the wrong reason.
  expect(draws.length).toBeGreaterThan(0);
});

test('a long page', async () => {
  const time = async (count: number) => {
    const blocks = Array.from({ length: count / 5 }, articleBlocks).flat();
    const begun = process.hrtime.bigint();
    const { unmount } = await showBlocks(app.store, blocks);
    // The clock stops before the check and the unmounting, which are not part of drawing.
    const took = Number(process.hrtime.bigint() - begun);
    expect(screen.getAllByText('Before you sow')).toHaveLength(count / 5);
    await unmount();
    return took;
  };
  // A first run whose time is thrown away, so that one-off start-up work doesn't weigh on the
  // first ratio.
  await time(20);
  const ratios: number[] = [];
  // Cost that grows evenly with the blocks gives a ratio near 10. The lowest of three rounds is
  // the one least disturbed by other work.
  for (let round = 0; round < 3; round++) ratios.push((await time(200)) / (await time(20)));
  tell('drawing 200 blocks against 20', Math.min(...ratios), 12);
});
