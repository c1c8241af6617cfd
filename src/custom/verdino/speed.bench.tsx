/*
 * Counts what a page with all seeded Verdino and streamer blocks costs: the requests at the start,
 * the GET requests of the blocks, and the web views that exist before a press. The start is
 * measured first and its requests are then cleared, so the two counts stay apart.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { tell } from '@/app/testing/bench';
import { showBlocks } from '@/blocks/testing';
import { getExternalCodeSetup } from '@/hooks';
import { seedStreamerPages } from '../../../site/data/streamerPages';
import { fillForViewer } from '../../../site/routes/viewerBlocks';
import { seedVerdinoPages } from '../../../site/data/verdinoPages';
import { initialize } from '.';

const app = setUpApp();

test('a page with every block', async () => {
  await app.launch();
  const code = getExternalCodeSetup();
  initialize({ app_id: 'app', code, website: app.site.url });
  await waitFor(() => expect(code.blocksApi.customBlockRenders['verdino/recipes']).toBeDefined());
  tell("Verdino's requests at the start", app.site.requests.length, 1, '');

  // Empties the site's own array in place, so requests are still recorded in it.
  app.site.requests.length = 0;
  const { db } = app.site;
  await showBlocks(
    app.store,
    [...seedVerdinoPages(), ...seedStreamerPages()]
      .flatMap(({ content }) => content)
      .map((one) => fillForViewer(one, { db, viewer: db.members[0] })),
    { initialNumToRender: 100 },
  );
  await screen.findByText('The whole shelf');
  // A request that a block had sent would have arrived before this one is answered.
  await app.logIn();
  // Counts GET requests alone, so a login sent by POST would not add to the blocks' number.
  tell('requests of the blocks', app.site.sent(({ method }) => method === 'GET').length, 0, '');
  tell(
    'web views before a card is pressed',
    screen.container.queryAll(({ props }) => props.source?.html).length,
    0,
    '',
  );
});
