import { useWindowDimensions } from 'react-native';

/** Whether texts are so large on this phone that what fits into one line otherwise needs more room. */
export const useHasLargeText = (): boolean => useWindowDimensions().fontScale > 1.2;
