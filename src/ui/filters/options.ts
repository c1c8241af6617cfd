import { builtKey, type Translate } from '@/i18n';
import type { SubFilterOption } from '@/store/lists';
import type { IconRecord } from '../icons';

/** One choice of a list of filters. */
export interface FilterOption extends SubFilterOption {
  /** Chosen when the screen opens. */
  isInitialValue?: boolean;
  /** The chip keeps the sub-filter's own name, whatever is chosen. */
  forceToShow?: boolean;
  icon?: IconRecord;
}

/** The choices of each sub-filter, by its key. */
export type SubFilters = Record<string, FilterOption[]>;

/** What is chosen of each. */
export type ActiveOptions = Record<string, FilterOption | undefined>;

/** What the site says of a list's main filters. */
export interface FilterDetails {
  filters?: Record<string, { title?: string; count?: number | string; slug?: string }>;
  loaded?: boolean;
  [field: string]: unknown;
}

/** What the site calls its courses. */
export type Labels = Record<string, string>;

export const titleOfFilter = (t: Translate, filterType: string | undefined, filter: string, labels?: Labels): string =>
  t(builtKey(`${filterType}:${filter}`), { courses: labels?.courses, label: labels?.courses });

export const titleOfSubFilter = (t: Translate, key: string): string => t(builtKey(`subFilter:${key}`));

export const titleOfOption = (t: Translate, { label, translatedLabel }: FilterOption): string =>
  label ?? (translatedLabel ? t(builtKey(translatedLabel)) : '');
