import type { Fields } from './types';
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
