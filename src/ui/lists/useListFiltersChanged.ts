import { useEffect, useEffectEvent, useRef } from 'react';
import type { ActiveSubFilters } from '@/store/lists';

/** No filter is the same as an empty one. */
export const filterChanged = (before: unknown, now: unknown): boolean => (before || now ? before !== now : false);

/** Only choices with a value count: a new label, or another choice without a value, changes nothing. */
export const subFiltersChanged = (before: ActiveSubFilters = {}, now: ActiveSubFilters = {}): boolean =>
  Object.keys({ ...before, ...now }).some((key) => (before[key]?.value || '') !== (now[key]?.value || ''));

/** Calls the step whenever the list is to show something else, and on the first draw if anything is chosen. */
export const useListFiltersChanged = (
  filter: unknown,
  activeSubFilters: ActiveSubFilters | undefined,
  onChange: () => void,
) => {
  const previous = useRef<{ filter?: unknown; activeSubFilters?: ActiveSubFilters }>({});
  const tell = useEffectEvent(onChange);
  useEffect(() => {
    const before = previous.current;
    previous.current = { filter, activeSubFilters };
    const isChanged =
      filterChanged(before.filter, filter) || subFiltersChanged(before.activeSubFilters, activeSubFilters);
    if (isChanged) tell();
  }, [filter, activeSubFilters]);
};
