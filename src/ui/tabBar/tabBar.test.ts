/*
 * Checks the tab bar's pure helpers and its height record, which lives in the module and so
 * carries over from one `setHeight` to the next.
 */
import { getMenuFontIconVariant, TabBarHeightManager } from './index';
import { badgeText } from './unread';

test('the room for the tab bar follows its height, and doesn’t shrink below the one before', () => {
  // The order matters, as the maximum spans only the new height and the one before: 60 after 80
  // gives 80, then 55 after 60 gives 60.
  const heights = [50, 80, 60, 55].map((height) => {
    new TabBarHeightManager().setHeight(height);
    const reader = new TabBarHeightManager();
    return [reader.getHeight(), reader._getHeight(), reader.getMaxHeight()];
  });
  expect(heights).toEqual([
    [50, 50, 50],
    [80, 80, 80],
    [60, 60, 80],
    [55, 55, 60],
  ]);
});

test.each([
  [{}, 'lined', 'filled'],
  [{ box_style: 'none', style: 'filled' }, 'filled', 'filled'],
  [{ box_style: 'round', style: 'lined' }, 'round-lined', 'round-filled'],
  [{ box_style: 'square' }, 'box-lined', 'box-filled'],
])('a menu icon wanted as %j is drawn %s, and %s on the active tab', (icon, other, active) => {
  // Inactive comes first, to match the order of the table's columns.
  expect([false, true].map((isActive) => getMenuFontIconVariant(icon, isActive))).toEqual([other, active]);
});

test('badges count to nine', () => {
  expect([0, 1, 9, 10, 250].map(badgeText)).toEqual(['', '1', '9', '9+', '9+']);
});
