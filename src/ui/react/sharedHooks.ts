/** What components share to follow the app and the phone. */
import { getFeatureParts } from '../featureParts';

export { useListFiltersChanged } from '../lists/useListFiltersChanged';
export { useIsMount as useDidMount } from '../lists/useIsMount';
export { useModalBg, useScrollableModal } from '../modals';
export { useAppState } from '../device/useAppState';
export { useOrientation } from '../device/useOrientation';
export { usePrevious } from './usePrevious';
export { useViewAsButtonHeight } from '../session/viewAs';

/**
 * The hook is looked up at each call, not on import, so this module loads without the feature
 * parts. Each render must get the same hook, or React's hook order breaks.
 */
export const useImageCollectionModal = () => getFeatureParts().useImageCollectionModal();
