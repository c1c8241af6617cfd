import { colord, extend } from 'colord';
import names from 'colord/plugins/names';
import type { Numeric } from '../types';

extend([names]);

/** The number that a setting holds, or else the default. */
export function numberOr(value: Numeric | null | undefined, fallback: number): number {
  const number = Number.parseFloat(String(value));
  return Number.isFinite(number) ? number : fallback;
}

/** The records of a list from the site, which may be missing or be no list. */
export const listOf = <Item>(items: readonly Item[] | null | undefined): Item[] =>
  Array.isArray(items) ? items.filter((item) => typeof item === 'object' && item !== null) : [];

/** What a blank `per_page` stands for. */
export const USUAL_COUNT = 5;

/** The first `per_page` items. Each style says how many it shows of a block without that field. */
export function firstItems<Item>(items: readonly Item[] | undefined, per_page?: Numeric, whenMissing = Infinity) {
  const count = numberOr(per_page, per_page === '' ? USUAL_COUNT : whenMissing);
  return listOf(items).slice(0, Math.max(count, 0));
}

/** The colour at an opacity. Without a colour there is nothing to see. */
export const hex2rgb = (color: string | undefined, opacity: Numeric = 1): string =>
  color && colord(color).isValid() ? colord(color).alpha(numberOr(opacity, 1)).toRgbString() : 'transparent';

export function truncateWords(text: string | undefined, count = 15): string {
  const words = String(text ?? '')
    .trim()
    .split(/\s+/);
  return words.length > count ? `${words.slice(0, count).join(' ')}…` : words.join(' ');
}

/** Consecutive groups of `size`; the last may be shorter. */
export const chunk = <Item>(items: readonly Item[], size: number): Item[][] =>
  Array.from({ length: Math.ceil(items.length / size) }, (_, at) => items.slice(at * size, (at + 1) * size));
