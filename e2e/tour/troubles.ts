import type { Route } from 'playwright-core';

/** Of each record only the id is left. */
const bare = (value: unknown): unknown =>
  Array.isArray(value) ? value.map(bare) : value && typeof value === 'object' && 'id' in value ? { id: value.id } : {};

/**
 * As PHP may put the same JSON: a list that lost an entry is a record, a number a text, a switch a number, and what is
 * absent is not.
 */
const loose = (value: unknown): unknown => {
  if (typeof value === 'boolean') return Number(value);
  if (typeof value === 'number') return String(value);
  if (value === null || value === '') return false;
  if (typeof value !== 'object') return value;
  const entries = Object.entries(value).map(([key, inner]) => [key, loose(inner)] as const);
  if (!Array.isArray(value)) return entries.length ? Object.fromEntries(entries) : [];
  const holdsRecords = value.some((entry) => typeof entry === 'object' && !Array.isArray(entry));
  if (!holdsRecords) return value.length ? entries.map(([, inner]) => inner) : null;
  return Object.fromEntries(entries.map(([place, inner]) => [Number(place) && Number(place) + 1, inner]));
};

/** How a site in trouble answers. */
export const troubles = {
  'an HTML 502': (route) => route.fulfill({ status: 502, contentType: 'text/html', body: '<h1>Bad Gateway</h1>' }),
  'broken JSON': (route) => route.fulfill({ contentType: 'application/json', body: '{"id":1,"title":' }),
  'a dropped connection': (route) => route.abort('connectionreset'),
  'records with fields missing': async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: bare(await response.json().catch(() => ({}))) });
  },
  'values as PHP may send them': async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: loose(await response.json().catch(() => ({}))) });
  },
} satisfies Record<string, (route: Route) => Promise<void>>;

export type Trouble = keyof typeof troubles;
