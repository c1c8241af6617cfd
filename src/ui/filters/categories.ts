import { t } from '@/i18n';
import type { FilterOption } from './options';

/** The chosen categories' ids, as the value holds them. */
export const categoryIds = (value: string | undefined): string[] =>
  String(value ?? '')
    .split(',')
    .filter(Boolean);

export const removeExtraComma = (text: string): string => text.replace(/,+/g, ',').replace(/^,|,$/g, '');

interface Categories {
  categories: FilterOption;
}

/** The choice with the text for its chip: the first category's name, and how many follow. */
export const getUpdatedSubFiltersForCategories = (
  { categories: { value } }: Categories,
  options: FilterOption[] | { categories?: FilterOption[] },
): Categories => {
  const list = Array.isArray(options) ? options : (options.categories ?? []);
  const [first, ...others] = categoryIds(value);
  const category = list.find((option) => String(option.value) === first)?.label;
  const label = others.length ? t('subFilter:categories_filter_label', { category, count: others.length }) : category;
  return { categories: { value, label } };
};

/** The chip's text on a screen that was opened with categories chosen; `names` has them by their ids. */
export const getInitialSubFiltersLabelForCategories = (names?: Record<string, string> | null): string | undefined => {
  if (!names) return undefined;
  const [first, ...others] = Object.values(names);
  return others.length ? `${first} & ${others.length} more` : first;
};

/** What a press on a category makes of the choice; nothing where it changes nothing. */
export const chooseCategory = (
  option: FilterOption,
  chosen: string | undefined,
  options: FilterOption[],
): FilterOption | undefined => {
  const ids = categoryIds(chosen);
  const id = String(option.value ?? '');
  if (!id) return ids.length ? option : undefined;

  const isChosen = ids.includes(id);
  // The last one stays until another is chosen, or all are.
  if (isChosen && ids.length === 1) return undefined;
  const next = isChosen ? ids.filter((other) => other !== id) : [...ids, id];
  const value = removeExtraComma(next.join(','));
  return getUpdatedSubFiltersForCategories({ categories: { value } }, options).categories;
};
