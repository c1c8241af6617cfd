import { render } from '@testing-library/react-native';
import { Text } from 'react-native';
import { SectionList } from './listKinds';

test('a list with sections leaves its rows alone when the frame around it is drawn', async () => {
  const renderItem = jest.fn(({ item }: { item: string }) => <Text>{item}</Text>);
  const sections = [{ data: ['Beans', 'Peas'] }, { data: ['Kale'] }];
  const list = (refreshing: boolean) => <SectionList {...{ sections, renderItem, refreshing }} />;
  const { rerender } = await render(list(false));
  expect(renderItem).toHaveBeenCalled();
  renderItem.mockClear();
  await rerender(list(true));
  expect(renderItem).not.toHaveBeenCalled();
});
