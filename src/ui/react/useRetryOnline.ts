import { useOnline } from '@/store/react/useOnline';
import { useWhenSet } from './useWhenSet';

/** What stands on "Retry" for want of a network is asked for again as soon as that is back. */
export const useRetryOnline = (retry?: () => unknown) => useWhenSet(useOnline(), () => void retry?.());
