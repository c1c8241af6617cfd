/*
 * Checks how image, gallery and cover blocks size, name and colour their pictures. Most tests
 * launch the app, put blocks on screen through its store and read the styles or props of what was
 * drawn. The gallery's rows and the duotone matrix are plain functions and are tested without an
 * app. Where a picture's look depends on its file, a test sends the `load` event by hand with the
 * size it wants.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import * as images from '@/platform/images';
import { isAndroid } from '@/platform/os';
import { block, image } from '../../../site/data/blocks';
import { showBlocks, styleOf } from '../testing';
import { duotoneMatrix } from './BlockPicture';
import { galleryRows } from './GalleryBlock';

const app = setUpApp();

// A plain image has 345 to fill and a full one 379. A width of 300 fits and is kept; 600 doesn't,
// so the height becomes 345 × 200 / 600 = 115. A full image ignores its own 100. The rounded
// corner is half of 345.
test.each([
  [
    { width: '300px', height: '200px' },
    { width: 300, height: 200 },
  ],
  [
    { width: '600px', height: '200px' },
    { width: 345, height: 115 },
  ],
  [
    { width: '', height: '' },
    { width: 345, height: 345 },
  ],
  [
    { width: '100px', height: '100px', alignSelf: 'full' },
    { width: 379, height: 379 },
  ],
  [{ image_style: 'rounded' }, { borderRadius: 172.5 }],
])('an image of %j is drawn as %j', async (style, drawn) => {
  await app.launch();
  await showBlocks(app.store, [image('jar-1', { alt: 'A jar' }, style)]);
  // Only the listed keys are compared, so the last case says nothing about width or height.
  expect(styleOf(screen.getByLabelText('A jar'))).toMatchObject(drawn);
});

test('a picture that is a link without words has a name', async () => {
  await app.launch();
  // With neither `alt` nor caption, the name is made from the last part of the link's path.
  await showBlocks(app.store, [image('jar-1', { linkSrc: 'https://site.example/clay-jars/' })]);
  expect(screen.getByRole('link')).toHaveAccessibleName('clay jars');
});

test('a phone shows a gallery in at most two columns, and the last picture takes its row', () => {
  const five = Array.from({ length: 5 }, () => ({ attribute: { sizes: { width: 800, height: 600 } } }));
  const widths = (columns?: number) => galleryRows(five, { columns }, 345).map((row) => row.map(({ width }) => width));
  // Three columns are cut to two. Two widths of 165 leave 15 of the 345 as the gap between them.
  expect(widths(3)).toEqual([[165, 165], [165, 165], [345]]);
  expect(widths()).toEqual(widths(3));
  expect(galleryRows(five, { columns: 2 }, 345)[0]?.[0]?.height).toBe(123.75);
});

test('a picture with a width alone takes its proportions from what is drawn, and isn’t fetched to be measured', async () => {
  // The spy has to be in place before the picture is drawn, or an early call would go unnoticed.
  const measure = jest.spyOn(images, 'measureImage');
  await app.launch();
  await showBlocks(app.store, [image('jar-1', { alt: 'A jar' }, { width: '100px', height: '' })]);
  // A function, so that each check finds the element anew after the `load` event has changed it.
  const picture = () => screen.getByLabelText('A jar');
  // Phones load no picture without a height.
  expect(styleOf(picture())).toMatchObject({ width: 100, aspectRatio: 16 / 9 });
  await fireEvent(picture(), 'load', { nativeEvent: { source: { width: 300, height: 200 } } });
  expect(styleOf(picture())).toMatchObject({ width: 100, aspectRatio: 1.5 });
  expect(measure).not.toHaveBeenCalled();
});

test.each([
  [{ x: '25%', y: '80%' }, '25%', '80%'],
  [{ y: 0.5 }, '0%', '0%'],
  [undefined, '0%', '0%'],
])('a cover’s picture is in its place at once, held at its focal point: %j', async (focalPoint, left, top) => {
  // The app has to run first, as the picture's address is built from `app.site.url`.
  await app.launch();
  const url = `${app.site.url}/pictures/jar-1.png`;
  await showBlocks(app.store, [block('core/cover', { data: { url }, coverData: [], style: { focalPoint } })]);
  const [picture] = screen.root!.queryAll(({ props }) => props.contentFit === 'cover');
  expect(picture!.props.contentPosition).toEqual({ left, top });
  // The style from before the load is kept for comparison, so that any jump in size or place would
  // show.
  const before = styleOf(picture!);
  await fireEvent(picture!, 'load', { nativeEvent: { source: { width: 300, height: 200 } } });
  expect(styleOf(picture!)).toEqual(before);
});

test('a duotone picture comes with the member’s token, on Android by way of the cache', async () => {
  await app.launch();
  // Logging in comes before the blocks are shown, since the expected headers hold the member's
  // token.
  await app.logIn();
  const src = `${app.site.url}/pictures/jar-1.png`;
  const duotone = { highlights: '#ff0000', shadows: '#330000' };
  await showBlocks(app.store, [image('jar-1', { src }, { color: { duotone } })]);

  // `RNSVGImage` is the native element behind the SVG `Image`. On Android it is absent until the
  // cached file is there, hence the optional chaining and the wait below.
  const sourceOf = () => screen.root?.queryAll(({ type }) => type === 'RNSVGImage')[0]?.props.src;
  const withToken = { uri: src, headers: { accessToken: app.store.getState().auth.token } };
  const fromCache = { uri: expect.stringMatching(/^file:/) };
  await waitFor(() => expect(sourceOf()).toMatchObject(isAndroid ? fromCache : withToken));
});

test('a drawing shows without its duotone, which takes photos alone', async () => {
  await app.launch();
  const duotone = { highlights: '#ff0000', shadows: '#330000' };
  const src = `${app.site.url}/pictures/plan.svg`;
  await showBlocks(app.store, [image('plan', { src }, { color: { duotone } })]);
  const drawn = () => screen.root?.queryAll(({ type }) => /Image/.test(type)).map(({ type }) => type);
  // Waits for one image to be drawn first: the check after it would also pass on a screen that is
  // still empty.
  await waitFor(() => expect(drawn()).toHaveLength(1));
  expect(drawn()).not.toContain('RNSVGImage');
});

test('a duotone turns black into the shadows and white into the highlights', () => {
  // Takes the matrix's first row, the one for red, and skips its alpha share. Black leaves just
  // the offset, 0x33 / 255 = 0.2. White adds all three shares, which sum to 0.8, and so reaches 1
  // but for rounding.
  const [red = 0, green = 0, blue = 0, , base = 0] = duotoneMatrix({ highlights: '#ff0000', shadows: '#330000' });
  expect([base, base + red + green + blue]).toEqual([0.2, expect.closeTo(1)]);
});
