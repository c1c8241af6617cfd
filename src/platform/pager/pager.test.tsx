import { fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions, Text } from 'react-native';
import { Pager } from './index';

test('a pager whose neighbours peek in is turned by a finger, not by its own layout', async () => {
  const onPageSelected = jest.fn();
  await render(
    <Pager peek={20} initialPage={1} onPageSelected={onPageSelected}>
      {['One', 'Two', 'Three'].map((page) => (
        <Text key={page}>{page}</Text>
      ))}
    </Pager>,
  );
  const pager = screen.getByTestId('peeking-pager');
  const pageWidth = Dimensions.get('window').width - 40;
  expect(pager.props.contentOffset).toEqual({ x: pageWidth, y: 0 });
  const scrollTo = (x: number) => fireEvent(pager, 'scroll', { nativeEvent: { contentOffset: { x, y: 0 } } });
  await scrollTo(0);
  await fireEvent(pager, 'scrollBeginDrag');
  for (const share of [1.2, 1.7, 2]) await scrollTo(share * pageWidth);
  expect(onPageSelected.mock.calls).toEqual([[2]]);
});
