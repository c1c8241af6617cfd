/*
 * Pins down how web lengths, corners and colours from block styles turn into React Native values,
 * including what becomes of input that can't be converted.
 */
import * as styles from './blockStyles';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from './theme';

// An em and a rem both count 16 here, so '1.5em' gives 24. A percentage needs a reference: half of
// 80 is 40, without one it is null.
test.each([
  ['1.5em', undefined, 24],
  ['2rem', undefined, 32],
  ['12px', undefined, 12],
  ['50vw', undefined, DEVICE_WIDTH / 2],
  ['50%', 80, 40],
  ['50%', undefined, null],
  ['12pt', undefined, null],
  [0, undefined, null],
])('the size %s of %s is %s', (length, reference, size) => {
  expect(styles.getSizeWithUnit(length, reference)).toBe(size);
});

// What can't be read falls back to 17, even a bare '0', whereas '0px' is a true zero.
test.each([
  ['1rem', DEVICE_HEIGHT * 0.021],
  ['1em', DEVICE_HEIGHT * 0.0232],
  ['large', 17],
  ['0', 17],
  ['0px', 0],
  ['21', 21],
  [12, 12],
  [{ top: '4px' } as unknown as string, 17],
])('the text length %s is %s', (length, size) => {
  expect(styles.convertUnitLengthToNativeLength(length)).toBe(size);
});

test('styles, corners and colour classes come in native terms', () => {
  expect(styles.cleanBlockStyle({ color: '' })).toEqual({ fontSize: 17, lineHeight: 24.99 });
  // Android ends the app over letters without a size.
  expect(styles.cleanBlockStyle({ fontSize: '0px' })).toEqual({});
  expect(styles.cleanBlockStyle({ radius: { topLeft: '4px' } })).toMatchObject({
    borderTopLeftRadius: 4,
    borderTopRightRadius: 0,
  });
  expect(styles.calculateBorderRadius('50%', { base: 80 })).toEqual({ borderRadius: 40 });
  // Unlike the block style above, corners that aren't given stay out instead of becoming 0, and so
  // does one given as a number.
  expect(styles.calculateBorderRadius({ topLeft: '10px', bottomRight: 4 })).toEqual({ borderTopLeftRadius: 10 });
  expect(styles.getColorClasses({ red: '#f00', dawn: 'linear-gradient(red,blue)' })).toEqual({
    'has-red-color': { color: '#f00' },
  });
});
