import type { Db, Member } from '../data/index.ts';
import type { Sessions } from './sessions.ts';

/** Values by name, as they came in a query, a form or a JSON body. */
export type Fields = Record<string, any>;

/** One request as it came; a batch's inner requests are recorded like all others. */
export interface SiteRequest {
  method: string;
  /** Path and query as they were sent. */
  url: string;
  /** The path alone, as in "/wp-json/tessarine/v1/forums". */
  path: string;
  query: Fields;
  headers: Record<string, string>;
  body: any;
  inBatch: boolean;
}

export interface Reply {
  status: number;
  headers: Record<string, string>;
  body: unknown;
}

/** What a route works with: the request, the records, who asks, and the reply's status and headers to set. */
export interface Call extends SiteRequest {
  params: Fields;
  db: Db;
  sessions: Sessions;
  /** Says something on a realtime channel. */
  say: (channel: string, event: string, data: unknown) => void;
  /** The member whose eyes the site looks through: while an administrator views as someone else, that member. */
  viewer: Member | undefined;
  reply: { status: number; headers: Record<string, string> };
  /** Sends another request through the same routes. */
  ask: (request: SiteRequest) => Promise<Reply>;
}

/** What a record is shown by: how it looks depends on who sees it. */
export type Eyes = Pick<Call, 'db' | 'viewer'>;

/** Routes by method and path: "GET tessarine/v1/forums/:id" below the REST root, "GET /terms/" below the site itself. */
export type Routes = Record<string, (call: Call) => unknown>;

/** A reply that is no JSON: a page or a picture. */
export class Content {
  readonly type: string;
  readonly data: string | Uint8Array;
  constructor(type: string, data: string | Uint8Array) {
    this.type = type;
    this.data = data;
  }
}

/** The site's error record, thrown by a route that refuses. */
export class Refusal extends Error {
  readonly status: number;
  readonly record: { code: string; message: string | Fields; data: Fields };
  /** The message is a text, or texts by the name of the form field that they are about. */
  constructor(status: number, code: string, message: string | Fields) {
    super(code);
    this.status = status;
    this.record = { code, message, data: { status } };
  }
}

export const forbidden = (what: string) =>
  new Refusal(403, 'bp_rest_authorization_required', `Sorry, you are not allowed to ${what}.`);

/** Turns "GET tessarine/v1/forums/:id" into a test of method and path that gives the path's parameters; ids are numbers. */
export function matchRoute(route: string) {
  const [path, method] = route.split(' ').reverse() as [string, string?];
  const full = path.startsWith('/') ? path : `/wp-json/${path}`;
  const pattern = new RegExp(
    `^${full.replace(/\/$/, '').replace(/:(\w+)/g, (_, name) => `(?<${name}>${name === 'id' ? '\\d+' : '[^/]+'})`)}/?$`,
  );
  return (request: { method: string; path: string }): Fields | undefined => {
    const found = (!method || method === request.method) && pattern.exec(request.path);
    return found ? { ...found.groups } : undefined;
  };
}

/** Routes without parameters come first, so that "groups/details" is not taken for a group. */
export function router(routes: Routes) {
  const table = Object.entries(routes)
    .map(([route, answer]) => ({ match: matchRoute(route), answer, parameters: route.split(':').length }))
    .toSorted((a, b) => a.parameters - b.parameters);
  return (request: SiteRequest) => {
    for (const { match, answer } of table) {
      const params = match(request);
      if (params) return { params, answer };
    }
    return undefined;
  };
}

export const signedIn = ({ viewer }: Call): Member => {
  if (!viewer) throw new Refusal(401, 'rest_not_logged_in', 'You are not currently logged in.');
  return viewer;
};

/** The record with that id, or the error a site gives for an unknown one. */
export function find<Row extends { id: number }>(rows: Row[], id: unknown, what: string): Row {
  const row = rows.find((one) => one.id === Number(id));
  if (!row) throw new Refusal(404, `rest_${what}_invalid_id`, `Invalid ${what} ID.`);
  return row;
}

/** The page that the query asks for, with the totals in the reply's headers. WordPress gives no more than 100 at once. */
export function paged<Row>({ query, reply }: Call, rows: Row[], perPage = 10): Row[] {
  const size = Number(query.per_page) || perPage;
  if (size > 100) throw new Refusal(400, 'rest_invalid_param', 'Invalid parameter(s): per_page');
  const page = Number(query.page) || 1;
  reply.headers['x-wp-total'] = String(rows.length);
  reply.headers['x-wp-totalpages'] = String(Math.ceil(rows.length / size));
  return rows.slice((page - 1) * size, page * size);
}

export const newestFirst = (a: { created: string }, b: { created: string }) => b.created.localeCompare(a.created);

/** Orders rows by what the query names, newest or greatest first unless it asks for "asc". */
export function ordered<Row>({ query }: Call, rows: Row[], keys: Record<string, (row: Row) => string | number>) {
  const key = keys[query.orderby] ?? keys.date!;
  const direction = query.order === 'asc' ? 1 : -1;
  return rows
    .map((row) => ({ row, value: key(row) }))
    .toSorted((a, b) => (a.value < b.value ? -direction : a.value > b.value ? direction : 0))
    .map(({ row }) => row);
}

/** A list parameter, however it was written: ids=1,2 or ids[]=1&ids[]=2. */
export const listOf = (value: string | string[] | undefined): string[] =>
  Array.isArray(value) ? value.map(String) : value ? String(value).split(',') : [];

/** Whether a flag came as true, "true", 1 or "1". */
export const isOn = (value: unknown) => value === true || value === 1 || value === 'true' || value === '1';

/** Texts as MySQL compares them: without accents and case. */
const comparable = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase().replaceAll('ı', 'i');

export const matches = (search: string | undefined, ...texts: (string | undefined)[]) =>
  !search || texts.some((text) => text !== undefined && comparable(text).includes(comparable(search)));

export const nextId = (rows: { id: number }[]) => rows.reduce((highest, { id }) => Math.max(highest, id), 0) + 1;

/** The ids with one of them put in or taken out. */
export const toggled = (ids: number[], id: number, isIn: boolean) => [
  ...ids.filter((one) => one !== id),
  ...(isIn ? [id] : []),
];

export const sum = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0);
