/*
 * Drives the tag field in the reply editor key by key and reads the chips back by their labels, in
 * the order shown, which is newest first.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { setUpForums } from '../testing';

const { app, start, open } = setUpForums();

test('separators make chips, and a press or Backspace removes them', async () => {
  const topic = app.site.db.topics[0]!;
  topic.tags = ['t-old'];
  await start();
  await open('NewReplyScreen', { topic: { id: topic.id, topic_tags: 't-old' } });
  const field = await screen.findByLabelText('Tags');
  // Appends each key to the field's current value, so typing starts afresh once a separator has
  // emptied the field.
  const type = async (keys: string) => {
    for (const key of keys) await fireEvent.changeText(field, field.props.value + key);
  };
  const chips = () =>
    screen.queryAllByLabelText(/^t-/i).map(({ props }) => props.accessibilityLabel ?? props['aria-label']);

  await type('t-news,t-two words;t-old,T-old,');
  // The second t-old is dropped as a duplicate, while T-old stays because case counts.
  expect(chips()).toEqual(['T-old', 't-two words', 't-news', 't-old']);
  await fireEvent(field, 'keyPress', { nativeEvent: { key: 'Backspace' } });
  await fireEvent.press(screen.getByLabelText('t-news'));
  await type('t-last');
  await fireEvent(field, 'keyPress', { nativeEvent: { key: 'Backspace' } });
  await fireEvent(field, 'endEditing');
  // The first Backspace met an empty field and removed T-old; the second met t-last as text and
  // removed no chip.
  expect(chips()).toEqual(['t-last', 't-two words', 't-old']);
  await type(',');
  // A separator with nothing before it makes no tag and stays in the field.
  expect(field.props.value).toBe(',');
});
