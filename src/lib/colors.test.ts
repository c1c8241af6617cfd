/*
 * Pins the edges of colour reading: the limit between dark and light, the forms that count, and
 * the fallbacks for the rest.
 */
import { getColorBrightness, isColorDark, lightenColor, rgba2hex, shadeColor, shadeColorForBackground } from './colors';

// The three weights add up to 1, so a grey is as bright as its component: 0x95 is 149, just below
// the limit of 150.
test.each([
  ['#959595', true],
  ['#969696', false],
  ['#fff', false],
  ['rgb(149, 149, 149)', true],
  ['rgba(255,255,255,0.5)', false],
  ['', true],
  [undefined, true],
])('%s is dark: %s', (color, dark) => expect(isColorDark(color)).toBe(dark));

test('a colour that can’t be read counts as mid grey', () => expect(getColorBrightness('red')).toBe(127.5));

// White is 127.5 from mid grey, which halves 0.6 to 0.3.
test.each([
  [shadeColor('#abc', 0.5), 'rgba(170,187,204,0.5)'],
  [shadeColor('#AABBCC', 0.2), 'rgba(170,187,204,0.2)'],
  [shadeColor('red', 0.5), undefined],
  [shadeColor(undefined, 0.5), undefined],
  [shadeColorForBackground('#000000', '#ffffff', 0.6), 'rgba(0,0,0,0.3)'],
  [shadeColorForBackground('#000000', undefined, 0.6), 'rgba(0,0,0,0.6)'],
  [lightenColor('#ff0000', 10), '#ff1a1a'],
  [lightenColor('ff0000', -100), '#000000'],
  [rgba2hex('rgba(255, 0, 16, 0.3)'), '#ff0010'],
  [rgba2hex('RGB (1,2,3)'), '#010203'],
  [rgba2hex('hsl(1,2,3)'), ''],
])('%s', (made, expected) => expect(made).toBe(expected));
