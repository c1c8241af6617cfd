/**
 * What a row says of its reply: `record<Forum>()`, `listResponse<ForumTopic>()`. This is the one place where the site's
 * JSON gets a type; without a type argument it stays `unknown`.
 */
import type { Id } from '@/lib/id';
import { tidyJson } from './tidyJson';
import type { AppSettings, BatchPart, Login, Menu } from './records';
import type { SiteRecord, Validator } from './types';
import {
  arrayOfObjectsValidation,
  asList,
  each,
  isArray,
  isObject,
  objectValidation,
  VALIDATION_ERROR,
} from './validators';

interface Identified {
  id: Id;
}

export interface Reply<Body> {
  check?: Validator;
  read: (body: unknown) => Body;
}

/** Some sites send their refusals with status 200. */
export const isRefusal = (body: unknown) => isObject(body) && Boolean(body.code) && Boolean(body.message);

const reply = <Body>(
  check: Validator | undefined,
  expected: string,
  isRight: (body: unknown) => boolean,
  unpack = (sent: unknown) => sent,
): Reply<Body> => ({
  check,
  read: (sent) => {
    const body = tidyJson(unpack(sent));
    if (isRight(body)) return body as Body;
    throw isRefusal(sent)
      ? sent
      : `${VALIDATION_ERROR} ${expected} is expected but actual response was\n${JSON.stringify(sent)}`;
  },
});

const hasId = (body: unknown) => isObject(body) && (typeof body.id === 'number' || Boolean(body.id));
const anObject = <Body>() => reply<Body>(objectValidation, 'An object', isObject);
const someObjects = <Item>() => reply<Item[]>(arrayOfObjectsValidation, 'A list of objects', each(isObject), asList);
const withHeaders = <Body>(options: Reply<Body>) => ({ ...options, returns: 'response' as const });

// Records: one without an id fails the request. The forms in `…Response` give the headers too.

export const record = <Item extends Identified>() => reply<Item>(objectValidation, 'A record with an id', hasId);
export const list = <Item extends Identified>() =>
  reply<Item[]>(arrayOfObjectsValidation, 'A list of records with ids', each(hasId), asList);
export const recordResponse = <Item extends Identified>() => withHeaders(record<Item>());
export const listResponse = <Item extends Identified>() => withHeaders(list<Item>());

// Anything else: settings, receipts, envelopes around records.

/** Makes it a compile error to describe a record with these, which wouldn't check its id. */
type NoRecord<Body> = [Body] extends [Identified] ? [useRecordOrListInstead: never] : [];

export const object = <Body = unknown>(..._refused: NoRecord<Body>) => anObject<Body>();
export const objects = <Item = unknown>(..._refused: NoRecord<Item>) => someObjects<Item>();
export const objectResponse = <Body = unknown>(..._refused: NoRecord<Body>) => withHeaders(anObject<Body>());
export const objectsResponse = <Item = unknown>(..._refused: NoRecord<Item>) => withHeaders(someObjects<Item>());

/** For a reply that is taken whatever it is, even empty. */
export const unchecked = <Body>() => reply<Partial<Body> | null | undefined>(undefined, 'Anything', () => true);

// Objects that the app can't run without: an empty one must not take the place of a good one.

const objectWith = <Body>(expected: string, isRight: (body: SiteRecord) => boolean) =>
  reply<Body>(objectValidation, expected, (body) => isObject(body) && isRight(body));

export const settingsReply = objectWith<AppSettings>(
  'A settings record',
  (body) => Object.keys(body).length > 0 && !isRefusal(body),
);
export const menuReply = objectWith<Menu>('A menu', ({ tabbar, more }) => isArray(tabbar) || isArray(more));
export const loginReply = objectWith<Login>('A session', (body) =>
  Boolean(body.user_id && (body.access_token || body.token)),
);

/** The body of a part of a batch, read as a row would read it. Throws when it is refused, missing or malformed. */
export const readPart = <Body>(part: BatchPart | null | undefined, { read }: Reply<Body>): NoInfer<Body> => {
  if (part?.status === 200) return read(part.body);
  throw part?.body || `${VALIDATION_ERROR} A part of the batch was answered with\n${JSON.stringify(part)}`;
};
