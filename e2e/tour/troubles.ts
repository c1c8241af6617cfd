/*
 * Maps the name of each kind of failure to a Playwright route handler that produces it. Because
 * `satisfies` checks the handlers without widening the keys, `Trouble` is the union of exactly
 * these names, and a new entry joins it by itself.
 */
import type { Route } from 'playwright-core';

/** Of each record only the id is left. */
const bare = (value: unknown): unknown =>
  Array.isArray(value) ? value.map(bare) : value && typeof value === 'object' && 'id' in value ? { id: value.id } : {};

/** How a site in trouble answers. */
export const troubles = {
  'an HTML 502': (route) => route.fulfill({ status: 502, contentType: 'text/html', body: '<h1>Bad Gateway</h1>' }),
  'broken JSON': (route) => route.fulfill({ contentType: 'application/json', body: '{"id":1,"title":' }),
  'a dropped connection': (route) => route.abort('connectionreset'),
  'records with fields missing': async (route) => {
    // The real answer is fetched first, so its status and headers stay and only the body changes:
    // `[{ id: 1, title: 'a' }]` arrives as `[{ id: 1 }]`. A body that isn't JSON becomes `{}`.
    const response = await route.fetch();
    await route.fulfill({ response, json: bare(await response.json().catch(() => ({}))) });
  },
} satisfies Record<string, (route: Route) => Promise<void>>;

export type Trouble = keyof typeof troubles;
