/*
 * Renders both list kinds and draws them again with changed props, to check what rows keep between
 * draws and what they must not.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { DebouncedTouchable } from '../buttons/DebouncedTouchable';
import { SectionList, VirtualizedList } from './listKinds';

test('a list with sections leaves its rows alone when the frame around it is drawn', async () => {
  const renderItem = jest.fn(({ item }: { item: string }) => <Text>{item}</Text>);
  const sections = [{ data: ['Beans', 'Peas'] }, { data: ['Kale'] }];
  // `sections` and `renderItem` stay the same objects in both draws and only `refreshing` differs,
  // so the memoized rows and row renderer hold.
  const list = (refreshing: boolean) => <SectionList {...{ sections, renderItem, refreshing }} />;
  const { rerender } = await render(list(false));
  expect(renderItem).toHaveBeenCalled();
  // Forgets the calls of the first draw, so that the last check counts the second one alone.
  renderItem.mockClear();
  await rerender(list(true));
  expect(renderItem).not.toHaveBeenCalled();
});

test('a row that is reused for the next record hears the first press on it', async () => {
  const onPress = jest.fn();
  const renderItem = ({ item }: { item: { id: number } }) => (
    <DebouncedTouchable accessibilityLabel="More" onPress={() => onPress(item.id)} />
  );
  const list = (...ids: number[]) => (
    <VirtualizedList data={ids.map((id) => ({ id }))} keyExtractor={({ id }) => String(id)} renderItem={renderItem} />
  );
  const { rerender } = await render(list(1));
  await fireEvent.press(screen.getByLabelText('More'));
  // Makes new record objects with the same id. Rows are told apart by id, so the second press
  // still counts as a repeat and is dropped; id 2 starts afresh, which leaves 1 and 2 from three
  // presses.
  await rerender(list(1));
  await fireEvent.press(screen.getByLabelText('More'));
  await rerender(list(2));
  await fireEvent.press(screen.getByLabelText('More'));
  expect(onPress.mock.calls).toEqual([[1], [2]]);
});
