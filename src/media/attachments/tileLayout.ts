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

/** The tiles of a grid of one to four, each with its kind and its rounded corners. */
const layouts: [kind: keyof typeof kinds, corners: ImageStyle][][] = [
  [['photo_1', { borderRadius: RADIUS }]],
  [
    ['photo_2', { ...topStart, ...bottomStart }],
    ['photo_2', { ...topEnd, ...bottomEnd }],
  ],
  [
    ['photo_1', { ...topStart, ...topEnd }],
    ['photo_3', bottomStart],
    ['photo_3', bottomEnd],
  ],
  [
    ['photo_1', { ...topStart, ...topEnd }],
    ['photo_4', bottomStart],
    ['photo_4', {}],
    ['photo_4', bottomEnd],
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
