/**
 * What a row says of its reply: `record<Forum>()`, `listResponse<ForumTopic>()`. This is the one place where the site's
 * JSON gets a type; without a type argument it stays `unknown`.
 */
import type { Id } from '@/lib/id';
import type { Validator } from './types';
import { arrayOfObjectsValidation, objectValidation } from './validators';

interface Identified {
  id: Id;
}

const reply = <Body>(check?: Validator) => ({ check, read: (body: unknown) => body as Body });
const withHeaders = <Reply>(options: Reply) => ({ ...options, returns: 'response' as const });

// Records, which have an id. The forms in `…Response` give the headers too.

export const record = <Item extends Identified>() => reply<Item>(objectValidation);
export const list = <Item extends Identified>() => reply<Item[]>(arrayOfObjectsValidation);
export const recordResponse = <Item extends Identified>() => withHeaders(record<Item>());
export const listResponse = <Item extends Identified>() => withHeaders(list<Item>());

// Anything else: settings, receipts, envelopes around records.

/** Makes it a compile error to describe a record with these, which wouldn't check its id. */
type NoRecord<Body> = [Body] extends [Identified] ? [useRecordOrListInstead: never] : [];

export const object = <Body = unknown>(..._refused: NoRecord<Body>) => reply<Body>(objectValidation);
export const objects = <Item = unknown>(..._refused: NoRecord<Item>) => reply<Item[]>(arrayOfObjectsValidation);
export const objectResponse = <Body = unknown>(..._refused: NoRecord<Body>) =>
  withHeaders(reply<Body>(objectValidation));
export const objectsResponse = <Item = unknown>(..._refused: NoRecord<Item>) =>
  withHeaders(reply<Item[]>(arrayOfObjectsValidation));

/** For a reply that is taken whatever it is, even empty. */
export const unchecked = <Body>() => reply<Partial<Body> | null | undefined>();
