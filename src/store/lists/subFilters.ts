/*
 * Option lists are built here from a feature's own values, from the site's details and from its
 * member or group types, and the active choices are turned back into request parameters.
 * Everything is a pure function over plain data. Both the parameters and the number of active
 * filters rest on one rule for what counts as chosen, so the two cannot disagree.
 */
import type { GroupType } from '@/api/records';
import { titleTrim } from '@/lib/text';

/** One option of a sub-filter, labelled by the site or by a translation. The default option has no value. */
export interface SubFilterOption {
  /**
   * The options for all types carry an empty string here, which is falsy and so sends no
   * parameter.
   */
  value?: string;
  label?: string;
  translatedLabel?: string;
  isDefault?: true;
}

/** The choices of each sub-filter, such as "orderby" or "type". */
export type SubFilters = Record<string, SubFilterOption[]>;

/** The selected option of each sub-filter. An empty value means none. */
export type ActiveSubFilters = Record<string, { value?: string } | undefined>;

/** Its value may hold several ids, joined by commas. */
export const CATEGORIES_KEY = 'categories';

/** The site sends an empty object as `[]`. */
type FromSite<Value> = Record<string, Value> | [];

const entriesOf = <Value>(record: FromSite<Value> | undefined) =>
  record && !Array.isArray(record) ? Object.entries(record) : [];

export const mapDefaultSubFilters = (values: readonly string[], namespace: string): SubFilterOption[] =>
  values.map((value) =>
    value === 'default' ? { isDefault: true } : { value, translatedLabel: `${namespace}:${value}` },
  );

export const subFiltersFromDetailFilters = (details: { filters?: FromSite<{ title: string }> }): SubFilterOption[] =>
  entriesOf(details.filters).map(([value, { title }]) => ({ value, label: titleTrim(title) }));

export const subFiltersFromDetailSubFilters = (details: { subfilters?: FromSite<string> }): SubFilterOption[] =>
  entriesOf(details.subfilters).map(([value, label]) => ({ value, label: titleTrim(label) }));

export const removeEmptySubFilters = (subFilters: SubFilters): SubFilters =>
  Object.fromEntries(Object.entries(subFilters).filter(([, options]) => options.length > 0));

/**
 * The keys are also the list of accepted orderings: a value missing here is requested as date.
 */
const orders: Record<string, 'asc' | 'desc'> = {
  popular: 'desc',
  activity: 'desc',
  date: 'desc',
  title: 'asc',
  my_progress: 'desc',
};

export const findOrderingParams = (choice?: string) => {
  // Only own keys pass, so inherited names such as 'constructor' fall back to date. That keeps the
  // lookup below from ever giving undefined.
  const orderby = choice && Object.hasOwn(orders, choice) ? choice : 'date';
  return { orderby, order: orders[orderby]! };
};

/**
 * The pair is wrapped in a second array because flatMap removes one level. Options without a value
 * vanish.
 */
const chosen = (active: ActiveSubFilters): [string, string][] =>
  Object.entries(active).flatMap(([key, option]) => (option?.value ? [[key, option.value]] : []));

/**
 * An orderby choice becomes two parameters, so 'title' gives orderby 'title' and order 'asc'.
 * Other choices pass under their own key, and with nothing chosen the result is an empty object.
 */
export const activeSubFiltersToRequestParams = (active: ActiveSubFilters): Record<string, string> =>
  Object.assign(
    {},
    ...chosen(active).map(([key, value]) => (key === 'orderby' ? findOrderingParams(value) : { [key]: value })),
  );

/**
 * Sub-filters are counted, not ids: categories with '4,7' adds one. Without any active object the
 * result is undefined, not 0.
 */
export const getActiveSubFiltersCount = (active?: ActiveSubFilters) => active && chosen(active).length;

interface MemberType {
  name: string;
  labels: { singular_name: string };
}

/**
 * The answer may be an error object instead of a list, so the array check comes before the cast.
 */
export const profileTypesToSubFilters = (types: unknown): SubFilterOption[] =>
  Array.isArray(types)
    ? [
        { value: '', translatedLabel: 'subFilter:all_member_type' },
        ...(types as MemberType[]).map(({ name, labels }) => ({ value: name, label: titleTrim(labels.singular_name) })),
      ]
    : [];

/**
 * Going through Number makes '0' false, which Boolean alone would take for true. A missing flag
 * becomes NaN and is off as well.
 */
const isOn = (flag: string | number | undefined) => Boolean(Number(flag));

/**
 * A type needs enable_filter on to be shown, while a missing enable_remove does not hide it.
 */
export const groupTypesToSubFilters = (types: unknown): SubFilterOption[] =>
  Array.isArray(types)
    ? [
        { value: '', translatedLabel: 'subFilter:all_group_type' },
        ...(types as GroupType[])
          .filter(({ enable_filter, enable_remove }) => isOn(enable_filter) && !isOn(enable_remove))
          .map(({ name, labels }) => ({ value: name, label: titleTrim(labels.name) })),
      ]
    : [];
