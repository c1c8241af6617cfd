import { isAndroid } from '../os';
import type * as Phone from './index';

jest.mock('expo-font', () => ({ isLoaded: () => false, getLoadedFonts: () => [] }));
// As Android's module answers: a font that equals the default one counts as missing.
jest.mock('../phoneModule', () => ({ phoneModule: { isFontAvailable: (name: string) => name === 'serif' } }));

const { hasFont } = jest.requireActual<typeof Phone>('./index');

it.each([
  ['serif', true],
  ['Roboto', isAndroid],
  ['sans-serif', isAndroid],
  ['Papyrus', false],
])('the phone has the font %s: %s', (family, expected) => expect(hasFont(family)).toBe(expected));
