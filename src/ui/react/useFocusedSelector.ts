import { useIsFocused } from '@react-navigation/native';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';

/** Follows the store only while the screen is in view; a covered screen catches up when it is returned to. */
export const useFocusedSelector = <Value>(select: (state: RootState) => Value): Value => {
  const isFocused = useIsFocused();
  return useAppSelector(select, (before, after) => !isFocused || before === after);
};
