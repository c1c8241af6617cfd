/*
 * Draws icons with the test renderer and checks them in two ways: by the style of the text element
 * that holds a glyph's character, or by searching the whole tree as JSON. The fonts are loaded
 * once before the first test. Layout direction and custom menu icons live outside the rendered
 * tree, so what a test changes there outlasts its render.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet, Text, type StyleProp } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { playPhone } from '@/platform/testing';
import {
  defaultIcon,
  FontIcon,
  glyphMap,
  Icon,
  IconButton,
  loadIconFonts,
  MoreIcon,
  ReactionIcon,
  type IconProps,
} from '.';

beforeAll(loadIconFonts);

/**
 * A name that the map lacks gives undefined, on which `String.fromCodePoint` throws, so a misspelt
 * name fails here and not as a puzzling search result.
 */
const glyph = (name: string) => String.fromCodePoint(glyphMap[name]!);
/**
 * Looks the glyph up by its character and flattens the style, so that a test sees the values that
 * win among nested style arrays. `getByText` throws unless exactly one element matches, so this
 * also proves that the glyph was drawn once.
 */
const drawn = (name: string) => {
  const { style } = screen.getByText(glyph(name), { includeHiddenElements: true }).props;
  return StyleSheet.flatten(style as StyleProp<object>);
};
const tree = () => JSON.stringify(screen.toJSON());

// Weight 300 picks "filled" as a number or a text, while 700 is in no table and falls back to
// "lined". In the fifth row the direct props beat the record: bell over star, and 200 over 300,
// hence "round-filled". A variant that is named beats the weight. The size is 28 without any
// other, `size` 20 wins over a height of 40, and a height of 40 wins over a width of 30.
test.each<[IconProps, string, number]>([
  [{ icon: { fontIconName: 'bell', weight: 300 } }, 'filled', 28],
  [{ icon: { fontIconName: 'bell', weight: '300' } }, 'filled', 28],
  [{ icon: { fontIconName: 'bell', weight: 700 } }, 'lined', 28],
  [{ fontIconName: 'bell' }, 'lined', 28],
  [{ icon: { fontIconName: 'star', weight: 300 }, fontIconName: 'bell', weight: 200 }, 'round-filled', 28],
  [{ icon: { fontIconName: 'bell', weight: 300 }, fontIconVariant: 'box-lined' }, 'box-lined', 28],
  [{ fontIconName: 'bell', size: 20, styles: { height: 40 } }, 'lined', 20],
  [{ fontIconName: 'bell', styles: [{ height: 40, width: 30 }] }, 'lined', 40],
])('%j is drawn in the font "%s" at %i', async (props, fontFamily, fontSize) => {
  await render(<Icon {...props} tintColor="red" />);
  expect(drawn('bell')).toMatchObject({ fontFamily, fontSize, color: 'red' });
});

// The casts let names past the compiler that it would refuse, because at run time a name may come
// from data. The third icon has a known glyph and variant, but a family that doesn't exist.
test('a glyph or variant that the font lacks draws nothing', async () => {
  await render(
    <>
      <FontIcon name={'unheard-of' as 'bell'} variant="lined" />
      <FontIcon name="bell" variant={'dotted' as 'lined'} />
      <FontIcon name="bell" variant="lined" family="others" />
    </>,
  );
  // A fragment adds no element of its own, so null means that none of the three drew anything.
  expect(screen.toJSON()).toBeNull();
});

test('only a second colour fills the inside of an icon', async () => {
  // An empty text counts as no second colour.
  await render(<Icon fontIconName="bell" size={20} foregroundColor="" />);
  expect(tree()).not.toContain('backgroundColor');
  await render(<Icon fontIconName="bell" size={20} foregroundColor="gold" />);
  // The filling is smaller than the icon, 14 for a size of 20, and the text must match to the
  // letter, order of the keys included.
  expect(tree()).toContain('{"backgroundColor":"gold","width":14,"height":14}');
});

test('what points sideways is mirrored with the text, unless the screen sees to it', async () => {
  playPhone.turnLayout(true);
  await render(<Icon fontIconName="angle-left" />);
  expect(drawn('angle-left')).toHaveProperty('transform', [{ scaleX: -1 }]);
  await render(<Icon fontIconName="angle-left" rtlStyleFix="handled" />);
  expect(drawn('angle-left')).not.toHaveProperty('transform');
  // The direction holds for the whole run, so it is turned back before other tests draw.
  playPhone.turnLayout(false);
});

const uri = 'https://site.example/icon.png';

test('the site’s icons are glyphs where the font has them, and pictures elsewhere', async () => {
  await render(<MoreIcon icon={{ type: 'tessarine', id: 'bell', uri, box_style: 'round', color: 'red' }} />);
  expect(drawn('bell')).toMatchObject({ fontFamily: 'round-lined', color: 'red' });
  await render(<MoreIcon icon={{ type: 'tessarine', id: 'unheard-of', uri }} />);
  expect(tree()).toContain(uri);
  // In a box the colour goes to the ground and the picture turns white. The pattern relies on the
  // box coming before its picture in the tree.
  await render(<MoreIcon icon={{ type: 'custom', uri, box_style: 'box', color: 'red' }} />);
  expect(tree()).toMatch(/"backgroundColor":"red".*"tintColor":"#FFFFFF"/);

  await render(<ReactionIcon icon={{ type: 'tq-icons', icon: 'heart', icon_color: 'red' }} style={{ height: 30 }} />);
  // The glyph takes 0.7 of the circle's height: 0.7 × 30 = 21.
  expect(drawn('heart')).toMatchObject({ fontFamily: 'filled', fontSize: 21, color: '#FFFFFF' });
  // Any type but "tq-icons" shows the picture at `icon_path`, even though "heart" is also the name
  // of a glyph.
  await render(<ReactionIcon icon={{ type: 'emoji', icon: 'heart', icon_path: uri }} />);
  expect(tree()).toContain(uri);
});

test('menu entries have icons of their own, which custom code may change', () => {
  expect(defaultIcon('topics')).toEqual({ fontIconName: 'list', weight: 500 });
  // The matcher refuses undefined, so this also shows that "groups" has an entry, only one without
  // a glyph.
  expect(defaultIcon('groups')).not.toHaveProperty('fontIconName');
  expect(defaultIcon('unheard-of')).toBeUndefined();
  // The entry is read again after the change, so `defaultIcon` has to look it up at each call.
  getExternalCodeSetup().navigationApi.addCustomIcons({ home: { uri } });
  expect(defaultIcon('home')).toEqual({ uri });
});

test('an icon button is pressed only when it has something to do', async () => {
  const pressed = jest.fn();
  const name = { accessibilityLabel: 'Close' };
  // Finds the button by role and name at each press, so it must keep both while it is loading.
  const press = () => fireEvent.press(screen.getByRole('button', { name: 'Close' }));

  await render(
    <IconButton {...name} fontIconName="times" pressHandler={pressed} renderText={() => <Text>Close</Text>} />,
  );
  await press();
  expect(pressed).toHaveBeenCalledTimes(1);
  expect(tree()).not.toContain('backgroundColor');

  await render(<IconButton {...name} fontIconName="times" pressHandler={pressed} loading withUnderlay={false} />);
  await press();
  // The mock isn't reset between the two renders: a count that is still 1 means that the second
  // press did nothing.
  expect(pressed).toHaveBeenCalledTimes(1);
  expect(tree()).toContain('"backgroundColor":"rgba(0,0,0,0.7)"');
  expect(tree()).not.toContain(glyph('times'));
});
