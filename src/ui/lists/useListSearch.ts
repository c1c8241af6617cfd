import { useEffect, useState } from 'react';
import type { AdvancedSearch } from '../featureParts';
import type { SearchMotion } from './indexScreenProps';
import { useSearchTransition } from './useSearchTransition';

/** True at once, and false only when a movement has ended. */
const useLingering = (isOn: boolean, duration: number) => {
  const [lingers, setLingers] = useState(isOn);
  if (isOn && !lingers) setLingers(true);
  useEffect(() => {
    if (isOn) return undefined;
    const timer = setTimeout(() => setLingers(false), duration);
    return () => clearTimeout(timer);
  }, [isOn, duration]);
  return lingers;
};

/** What is searched for in a list, and the list's movement while somebody types it. */
export const useListSearch = (
  { searchFocusedAnimationDuration: duration = 400, holdSearchAnimationWhileRefreshing: holds = true }: SearchMotion,
  isRefreshing: boolean,
  listTopSpace: number,
) => {
  const [searchTerm, setSearchTerm] = useState('');
  const [advancedSearch, setAdvancedSearchParams] = useState<AdvancedSearch>({});
  const transition = useSearchTransition(holds, isRefreshing, listTopSpace, duration);
  return {
    ...transition,
    ...advancedSearch,
    searchTerm,
    setSearchTerm,
    setAdvancedSearchParams,
    /** The list stands higher, or is on its way. */
    isRaised: useLingering(transition.searchToggled, duration),
  };
};
export type ListSearch = ReturnType<typeof useListSearch>;
