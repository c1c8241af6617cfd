import { useState } from 'react';
import type { ActiveOptions, SubFilters } from './options';

const areSame = (one: unknown, other: unknown) => one === other || JSON.stringify(one) === JSON.stringify(other);

const choicesAtStart = (subfilters: SubFilters): ActiveOptions =>
  Object.fromEntries(
    Object.entries(subfilters).map(([key, options]) => [
      key,
      options.find(({ isInitialValue }) => isInitialValue) ?? options[0],
    ]),
  );

const withNewKeys = (active: ActiveOptions, subfilters: SubFilters): ActiveOptions => ({
  ...Object.fromEntries(Object.entries(subfilters).map(([key, options]) => [key, options[0]])),
  ...active,
});

interface Inputs {
  filters: readonly string[];
  initialTab?: string;
  subfilters: SubFilters;
  initialSubFilter?: ActiveOptions;
}

/** What is chosen of one list's filters, for as long as its screen is there. */
export const useFilterChoices = ({ filters, initialTab, subfilters, initialSubFilter }: Inputs) => {
  const [activeFilter, setActiveFilter] = useState(initialTab ?? filters[0]);
  const [activeSubFilters, setActive] = useState(() => initialSubFilter ?? choicesAtStart(subfilters));
  // The same choices stay the same record, which lists take as the sign that they are up to date.
  const setActiveSubFilters = (next: ActiveOptions) => setActive((last) => (areSame(last, next) ? last : next));

  const [given, setGiven] = useState({ initialTab, subfilters });
  if (given.initialTab !== initialTab || !areSame(given.subfilters, subfilters)) {
    setGiven({ initialTab, subfilters });
    if (initialTab && given.initialTab !== initialTab) setActiveFilter(initialTab);
    if (!areSame(given.subfilters, subfilters)) setActiveSubFilters(withNewKeys(activeSubFilters, subfilters));
  }
  return { activeFilter, setActiveFilter, activeSubFilters, setActiveSubFilters };
};
