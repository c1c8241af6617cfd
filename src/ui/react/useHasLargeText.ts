import { PixelRatio, useWindowDimensions, type ViewStyle } from 'react-native';

/** Whether texts are so large on this phone that what fits into one line otherwise needs more room. */
export const useHasLargeText = (): boolean => useWindowDimensions().fontScale > 1.2;

/** For a row whose texts stand below each other where they are so large that they have no room side by side. */
export const useRowOrStack = (): ViewStyle | false => useHasLargeText() && wrapped;
const wrapped = { flexWrap: 'wrap' } as const;

/** How many lines a name may take in a list: as many as it needs (0) where texts are very large. */
export const linesOf = (usual: number): number => (PixelRatio.getFontScale() > 1.2 ? 0 : usual);
