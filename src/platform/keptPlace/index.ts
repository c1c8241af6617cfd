import type { ComponentRef, RefObject } from 'react';
import type { ScrollView, ScrollViewProps } from 'react-native';

const props: ScrollViewProps = { maintainVisibleContentPosition: { minIndexForVisible: 1 } };

/**
 * Props for a scroll view that keeps showing the same thing when children are put in above it. Its first child is not
 * held on to: that is the place for a loader.
 */
export const useKeptPlace = (_view: RefObject<ComponentRef<typeof ScrollView> | null>) => props;
