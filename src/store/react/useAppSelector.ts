import { useSelector } from 'react-redux';
import type { RootState } from '../state';

/** `useSelector` that knows the store's shape. */
export const useAppSelector = useSelector.withTypes<RootState>();
