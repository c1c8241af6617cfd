/*
 * Drives the pager that shows its neighbours with made-up scroll, drag and layout events, starting
 * on the middle of three pages. The tests tell scrolling caused by layout from a real turn: a page
 * is reported only after a drag has begun or the row has been seen at its selected page.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions, Text } from 'react-native';
import { Pager } from './index';

const PEEK = 20;

const openPager = async () => {
  const onPageSelected = jest.fn();
  await render(
    <Pager peek={PEEK} initialPage={1} onPageSelected={onPageSelected}>
      {['One', 'Two', 'Three'].map((page) => (
        <Text key={page}>{page}</Text>
      ))}
    </Pager>,
  );
  const pager = screen.getByTestId('peeking-pager');
  const scrollTo = (x: number) => fireEvent(pager, 'scroll', { nativeEvent: { contentOffset: { x, y: 0 } } });
  return { pager, scrollTo, onPageSelected };
};

const pageWidth = Dimensions.get('window').width - 2 * PEEK;

test('a pager whose neighbours peek in is turned by a finger, not by its own layout', async () => {
  const { pager, scrollTo, onPageSelected } = await openPager();
  expect(pager.props.contentOffset).toEqual({ x: pageWidth, y: 0 });
  // Rounds to page 0, but with no drag yet and the row not yet seen at page 1, it goes unreported.
  await scrollTo(0);
  await fireEvent(pager, 'scrollBeginDrag');
  // 1.2 rounds to the selected page 1, 1.7 to page 2, which is reported, and 2 repeats it, hence a
  // single call.
  for (const share of [1.2, 1.7, 2]) await scrollTo(share * pageWidth);
  expect(onPageSelected.mock.calls).toEqual([[2]]);
});

test('it keeps its page when the phone is turned or unfolded', async () => {
  const { pager, scrollTo, onPageSelected } = await openPager();
  await fireEvent(pager, 'scrollBeginDrag');
  await scrollTo(pageWidth);
  // Pages are now 340 - 2 * 20 = 300 wide, so 600 is page 2 and 300 is page 1. The new width makes
  // the pager ignore the 600 until 300 shows it back at its page.
  await fireEvent(pager, 'layout', { nativeEvent: { layout: { width: 340 } } });
  // The phone scrolls to the end of the shorter row, and then back to the page.
  for (const x of [600, 300]) await scrollTo(x);
  expect(onPageSelected).not.toHaveBeenCalled();
  await scrollTo(600);
  expect(onPageSelected.mock.calls).toEqual([[2]]);
});

test('a screen reader turns it without a finger on the row', async () => {
  const { scrollTo, onPageSelected } = await openPager();
  for (const share of [1, 1.3, 1.8, 2]) await scrollTo(share * pageWidth);
  expect(onPageSelected.mock.calls).toEqual([[2]]);
});
