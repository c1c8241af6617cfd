/** The library's icon set. Its own views don't draw them all: the rest is for a customer's `userComponents`. */
import type { ReactNode } from 'react';
import Svg, { Circle, Path, type SvgProps } from 'react-native-svg';

/**
 * `color` is narrowed to a string because it is handed to the shapes as their paint and not to the
 * `Svg`.
 */
export interface IconProps extends Omit<SvgProps, 'color'> {
  size?: number;
  color?: string;
}

/**
 * Gets the colour already settled: the caller's, or the icon's usual one if that is missing or
 * empty.
 */
type Shapes = (color: string) => ReactNode;

/** Without a `viewBox` the shapes keep their extent whatever the size, in the top left corner. */
const icon = (usualColor: string, shapes: Shapes, box?: SvgProps) =>
  function VerdinoIcon({ size = 24, color, ...props }: IconProps) {
    // The order of the spreads decides: `box` overrides the size, and the caller's own props
    // override both.
    return (
      <Svg width={size} height={size} {...box} {...props}>
        {shapes(color || usualColor)}
      </Svg>
    );
  };

/**
 * With `evenodd`, a shape inside another becomes a hole. The ring of `SearchIcon` and the triangle
 * in `PlayCircle` depend on it.
 */
const filled = (d: string, color: string) => <Path d={d} fill={color} fillRule="evenodd" />;
const fill =
  (d: string): Shapes =>
  (color) =>
    filled(d, color);
const stroke =
  (d: string, width = 2): Shapes =>
  (color) => <Path d={d} fill="none" stroke={color} strokeWidth={width} strokeLinecap="round" strokeLinejoin="round" />;

/**
 * Makes the drawing grow with the icon: shapes drawn on a side of 24 come out twice as large at
 * size 48.
 */
const scaled = (side: number) => ({ viewBox: `0 0 ${side} ${side}` });
/**
 * As a `box` this overrides `size`, so such an icon stays 20 by 20 unless it is given a `width`
 * and `height`.
 */
const fixed = { width: 20, height: 20 };

/**
 * A circle as path data, so that it can be joined with other shapes in one `d`. It starts at the
 * leftmost point and returns in two half circles: for (12, 12, 10) it runs from x = 2 to x = 22
 * and back.
 */
const disc = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0Z`;

/**
 * A rounded rectangle, drawn clockwise from the end of its top left corner. `r` may be at most
 * half the shorter side, or a straight edge turns negative. With width 2, height 8 and r 1 the top
 * edge is 0 long and the sides are 6, which gives a bar with round ends.
 */
function rounded(x: number, y: number, width: number, height: number, r: number) {
  const [across, down, corner] = [width - 2 * r, height - 2 * r, `a${r} ${r} 0 0 1`];
  return `M${x + r} ${y}h${across}${corner} ${r} ${r}v${down}${corner} ${-r} ${r}h${-across}${corner} ${-r} ${-r}v${-down}${corner} ${r} ${-r}Z`;
}

const sharpPlay = 'M.167 .5L4.667 3.5L.167 6.5Z';
const curvedPlay = 'M0 1Q0 -.3 1.2 .3L5.4 2.7Q6.5 3.5 5.4 4.3L1.2 6.7Q0 7.3 0 6Z';

export const ChevronBack = icon('silver', stroke('M6.5 11L1.5 6L6.5 1'));
export const ChevronForward = icon('silver', stroke('M1.5 11L6.5 6L1.5 1'));
export const ChevronDown = icon('silver', stroke('M1 1.5L6 6.5L11 1.5'));
export const ChevronUp = icon('silver', stroke('M1 6.5L6 1.5L11 6.5'));
export const BackChevron = icon(
  '#fff',
  fill('M17.51 3.87L15.73 2.1L5.84 12L15.74 21.9L17.51 20.13L9.38 12Z'),
  scaled(24),
);
export const BackArrow = icon(
  '#fff',
  fill(
    'M19 11H7.14l3.63-4.36a1 1 0 1 0-1.54-1.28l-5 6a1 1 0 0 0 0 1.28l5 6a1 1 0 1 0 1.54-1.28L7.14 13H19a1 1 0 0 0 0-2Z',
  ),
  scaled(24),
);
export const CloseIcon = icon(
  '#000',
  fill(
    'M13.4 12l6.3-6.3a1 1 0 0 0-1.4-1.4L12 10.6L5.7 4.3a1 1 0 0 0-1.4 1.4l6.3 6.3l-6.3 6.3a1 1 0 0 0 1.4 1.4l6.3-6.3l6.3 6.3a1 1 0 0 0 1.4-1.4Z',
  ),
  scaled(24),
);
export const CheckmarkIcon = icon(
  '#fff',
  fill('M9.1 17.7L4.3 12.5a1 1 0 0 1 1.4-1.4l4.2 4.4l8.4-9.2a1 1 0 0 1 1.4 1.4l-9.1 10a1 1 0 0 1-1.5 0Z'),
  scaled(24),
);
/**
 * The discs of radius 19.5 and 16.7 share a centre, so a ring 2.8 thick is left, and the last part
 * adds the handle.
 */
export const SearchIcon = icon(
  '#134563',
  fill(`${disc(27.7, 27.6, 19.5)}${disc(27.7, 27.6, 16.7)}M42.5 40.3L56 53.9L53.9 56L40.4 42.4Z`),
  scaled(64),
);
export const Clock = icon('#F8F8F8', stroke(`${disc(12, 12, 10)}M12 6V12L16 14`), scaled(24));
export const LockIcon = icon(
  'blue',
  stroke(`M4.3 7.45V5.3a4.56 4.55 0 0 1 9.12 0V7.45${rounded(1.25, 7.38, 15.23, 11.87, 3.8)}M8.863 12.203V14.423`, 1.5),
  { width: 18, height: 20 },
);
export const PlayCircle = icon(
  '#fff',
  fill(`${disc(128, 128, 104)}M104 96Q104 84 115 89L160 120Q168 128 160 136L115 167Q104 172 104 160Z`),
  scaled(256),
);
// The second triangle takes the `fill` of the box.
export const PlayIcon = icon('#F8F8F8', (color) => (
  <>
    <Path d={sharpPlay} fill="#fff" />
    <Path d={sharpPlay} stroke={color} />
  </>
));
export const PlaySvg = icon('#000', fill('M0 1.7Q0 -.6 2 .5L9.1 4.7Q10.9 6 9.1 7.3L2 11.5Q0 12.6 0 10.3Z'));
export const PlayCurved = icon('black', fill(curvedPlay));
/**
 * `color` changes the outline alone; the body stays red.
 */
export const Play = icon('blue', (color) => <Path d={curvedPlay} fill="red" fillRule="evenodd" stroke={color} />);
export const Pause = icon('#fff', fill(rounded(0, 0, 2, 8, 1) + rounded(4, 0, 2, 8, 1)));
export const FilterList = icon('#FF7361', stroke('M2 2H20M2 7H20M2 12H20M2 17H20', 3), fixed);
/**
 * Two columns by two rows of squares with a side of 8.5. The second starts at 11.5 and so ends at
 * 20, the edge of the fixed box.
 */
export const FilterBlock = icon(
  '#FF7361',
  fill([0, 11.5].flatMap((x) => [0, 11.5].map((y) => rounded(x, y, 8.5, 8.5, 2.5))).join('')),
  fixed,
);
/**
 * The discs and bars must not overlap, or `evenodd` would cut holes where they meet.
 */
export const FilterIcon = icon(
  '#FF7361',
  fill(disc(4.4, 5, 3.4) + rounded(10.5, 3.5, 8.5, 3, 1.5) + rounded(1, 13.5, 8.5, 3, 1.5) + disc(15.6, 15, 3.4)),
  fixed,
);
/**
 * Built from separate elements because the bars are fainter than the discs, which a single path
 * can't express.
 */
export const FilterIcons = icon('#000', (color) => (
  <>
    <Circle cx={3.4} cy={3.4} r={3.4} fill={color} />
    <Circle cx={14.6} cy={12.6} r={3.4} fill={color} />
    <Path d={rounded(9.5, 1.9, 8.5, 3, 1.5) + rounded(0, 11.1, 8.5, 3, 1.5)} fill={color} opacity={0.4} />
  </>
));
