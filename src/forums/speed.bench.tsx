/*
 * Measures rendering work by counting, not by timing, so the results do not depend on the speed of
 * the machine. One bench counts mounted and redrawn rows of a long discussion, the other whether
 * an editor survives typing in the fields next to it.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { tell } from '@/app/testing/bench';
import { getExternalCodeSetup } from '@/hooks';
import { setUpForums } from './testing';
import { singleTopicActions } from './topic/actions';

const { app, start, open, openTopic, seedReplies } = setUpForums();

test('a long discussion renders what is seen', async () => {
  // A custom header notes the id of each reply it draws, which makes every redraw visible.
  const drawn: number[] = [];
  getExternalCodeSetup().topicSingleApi.setReplyItemHeader(({ reply }) => {
    drawn.push(reply.id);
    return <Text>Row</Text>;
  });
  // Seeded without replies, so that the rows come from the pages dispatched below.
  seedReplies(1001, []);
  await start();
  await openTopic(1001);
  const addPage = (page: number, first: number, count: number) => {
    const replies = Array.from({ length: count }, (_, at) => ({ id: first + at, content: { rendered: '<p>Hi</p>' } }));
    return act(async () => app.store.dispatch(singleTopicActions.repliesLoadingSuccess(replies, true, page)));
  };

  await addPage(1, 1, 50);
  const mounted = (await screen.findAllByText('Row')).length;
  // Emptying the list here means that it later holds only what the second page caused to be drawn.
  const earlier = new Set(drawn.splice(0));
  // Ids 51 to 2000, which follow on from the first page and bring the total to 2,000.
  await addPage(2, 51, 1950);
  tell('Mounted rows with 2,000 replies, against 50', screen.getAllByText('Row').length / mounted, 2);
  tell('Earlier rows redrawn by a next page', drawn.filter((id) => earlier.has(id)).length, 0, '');
});

test('typing a title or tags keeps the description editor', async () => {
  await start();
  await open('AddTopicScreen', {});
  const editor = await screen.findByPlaceholderText('Content');
  await fireEvent.changeText(screen.getByPlaceholderText('Discussion title'), 'Leeks');
  for (const text of ['a', 'a,']) await fireEvent.changeText(screen.getByLabelText('Tags'), text);
  // Compares instances: a remount would give a different one, even if it looked the same.
  tell('Remounts of the description editor', Number(screen.getByPlaceholderText('Content') !== editor), 0, '');
});
