import type { Fields, Headers } from './types';
import { isObject } from './validators';

/** Joins a site's address and a relative path with one slash. */
export const buildUrl = (siteUrl: string, path: string) =>
  siteUrl.endsWith('/') ? `${siteUrl}${path}` : `${siteUrl}/${path}`;

/** Takes absent fields out of a request's body, and records in it that are left without fields. */
export const clearEmptyObjects = <Body extends Fields>(body: Body): Body => {
  for (const [name, value] of Object.entries(body)) {
    const isEmpty = isObject(value) ? Object.keys(clearEmptyObjects(value)).length === 0 : value === undefined;
    if (isEmpty) delete body[name];
  }
  return body;
};

const originOf = (url: string) => {
  try {
    return new URL(url).origin;
  } catch {
    return undefined;
  }
};

export const isOnSite = (url: string, siteUrl: string) =>
  originOf(url) !== undefined && originOf(url) === originOf(siteUrl);

export const filled = (headers: Headers) => Object.fromEntries(Object.entries(headers).filter(([, value]) => value));

/** How many items a paged list has in all. */
export const getCountFromHeaders = (headers: unknown, name = 'x-wp-total'): number =>
  Number.parseInt(String((headers as Record<string, unknown> | null | undefined)?.[name]), 10) || 0;
