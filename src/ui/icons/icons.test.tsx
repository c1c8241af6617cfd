import { render, screen, userEvent } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import * as direction from '@/platform/layoutDirection';
import { defaultIcon, glyphMap, Icon, IconButton, loadIconFonts, MoreIcon, ReactionIcon } from '.';

beforeAll(loadIconFonts);

const glyph = (name: string) => String.fromCodePoint(glyphMap[name]!);
const drawn = (name: string) =>
  StyleSheet.flatten(screen.getByText(glyph(name), { includeHiddenElements: true }).props.style);

test.each([
  [{ icon: { fontIconName: 'bell', weight: 300 } }, 'filled', 28],
  [{ icon: { fontIconName: 'bell', weight: '300' } }, 'filled', 28],
  [{ icon: { fontIconName: 'bell', weight: 700 } }, 'lined', 28],
  [{ fontIconName: 'bell' }, 'lined', 28],
  [{ icon: { fontIconName: 'star', weight: 300 }, fontIconName: 'bell', weight: 200 }, 'round-filled', 28],
  [{ icon: { fontIconName: 'bell', weight: 300 }, fontIconVariant: 'box-lined' as const }, 'box-lined', 28],
  [{ fontIconName: 'bell', size: 20, styles: { height: 40 } }, 'lined', 20],
  [{ fontIconName: 'bell', styles: [{ height: 40, width: 30 }] }, 'lined', 40],
])('%j is drawn in the font "%s" at %i', async (props, fontFamily, fontSize) => {
  await render(<Icon {...props} tintColor="red" />);
  expect(drawn('bell')).toMatchObject({ fontFamily, fontSize, color: 'red' });
});
