import type { ImageStyle, ViewStyle } from 'react-native';

const kinds = {
  photo_1: { width: '100%', height: 222, onTablets: 30 },
  photo_2: { width: '50%', height: 222, onTablets: 20 },
  photo_3: { width: '50%', height: 112, onTablets: 20 },
  photo_4: { width: '33.333333%', height: 92, onTablets: 10 },
} as const;

const RADIUS = 8;
const topStart = { borderTopStartRadius: RADIUS };
const topEnd = { borderTopEndRadius: RADIUS };
const bottomStart = { borderBottomStartRadius: RADIUS };
const bottomEnd = { borderBottomEndRadius: RADIUS };

/** Only the grid's outer corners are round. A number at the end is the tile's place in the grid. */
const rounding = {
  photo_1_image: { borderRadius: RADIUS },
  photo_1_image_bottom_square: { ...topStart, ...topEnd },
  photo_2_image_0: { ...topStart, ...bottomStart },
  photo_2_image_1: { ...topEnd, ...bottomEnd },
  photo_3_image_1: bottomStart,
  photo_3_image_2: bottomEnd,
  photo_4_image_1: bottomStart,
  photo_4_image_2: {},
  photo_4_image_3: bottomEnd,
};

/** The tiles of a grid of one to four, each with its kind and its rounded corners. */
const layouts: [kind: keyof typeof kinds, corners: ImageStyle][][] = [
  [['photo_1', rounding.photo_1_image]],
  [
    ['photo_2', rounding.photo_2_image_0],
    ['photo_2', rounding.photo_2_image_1],
  ],
  [
    ['photo_1', rounding.photo_1_image_bottom_square],
    ['photo_3', rounding.photo_3_image_1],
    ['photo_3', rounding.photo_3_image_2],
  ],
  [
    ['photo_1', rounding.photo_1_image_bottom_square],
    ['photo_4', rounding.photo_4_image_1],
    ['photo_4', rounding.photo_4_image_2],
    ['photo_4', rounding.photo_4_image_3],
  ],
];

export interface TileLook {
  box: ViewStyle;
  image: ImageStyle;
  corners: ImageStyle;
}

/** The styles of up to four tiles. `firstHeight` replaces the height of the first one. */
export const tileLayout = (count: number, isTaller = false, firstHeight?: number): TileLook[] =>
  (layouts[count - 1] ?? []).map(([kind, corners], index) => {
    const { width, height: usual, onTablets } = kinds[kind];
    const height = index === 0 && firstHeight ? firstHeight : usual + (isTaller ? onTablets : 0);
    const padding = count > 1 ? 1 : 0;
    return {
      box: { width, height, padding, alignItems: 'center', justifyContent: 'center' },
      image: {
        ...corners,
        width: '100%',
        height: height - 2 * padding,
        overflow: 'hidden',
        backgroundColor: 'rgba(0,0,0,0.05)',
      },
      corners,
    };
  });
