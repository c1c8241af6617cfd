/*
 * Hands the list its layout, size and scroll events, which no real screen sends here, and checks
 * how many rows it draws and when it begins to hold its place.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { UpwardList } from './UpwardList';

test('a new message moves only who reads at the end, and doesn’t keep a high list from filling itself', async () => {
  const data = Array.from({ length: 40 }, (_, id) => ({ id }));
  const height = 50;
  const list = (items: typeof data) => (
    <UpwardList
      ref={null}
      testID="list"
      data={items}
      keyExtractor={({ id }) => String(id)}
      getItemLayout={(_, index) => ({ index, length: height, offset: index * height })}
      renderItem={({ item }) => <Text>{item.id}</Text>}
    />
  );
  await render(list(data));
  await screen.rerender(list([{ id: 99 }, ...data]));
  await fireEvent(screen.getByTestId('list'), 'layout', {
    nativeEvent: { layout: { width: 300, height: 20 * height } },
  });
  // The window is 1000 high and the content only 550, so the list has to draw further rows by
  // itself to reach 20.
  await fireEvent(screen.getByTestId('list'), 'contentSizeChange', 300, 11 * height);
  // A FlatList adds rows in batches after a short delay, so the count has to wait.
  await act(() => new Promise((resolve) => setTimeout(resolve, 200)));
  expect(screen.getAllByText(/^\d+$/).length).toBeGreaterThanOrEqual(20);

  const holdsItsPlace = () => Boolean(screen.getByTestId('list').props.maintainVisibleContentPosition);
  expect(holdsItsPlace()).toBe(false);
  await fireEvent.scroll(screen.getByTestId('list'), { nativeEvent: { contentOffset: { x: 0, y: 300 } } });
  expect(holdsItsPlace()).toBe(true);
});
