/**
 * What a row says of its reply: `record('Forum')`, `listResponse('ForumTopic')`. This is the one place where the site's
 * JSON gets a type, one of those in records/; without a name it stays `unknown`.
 */
import type { Id } from '@/lib/id';
import type { BatchPart } from './records';
import type { RecordTypes } from './recordTypes';
import { tidyJson, type JsonType, type RecordName } from './tidyJson';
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
  type: JsonType | undefined,
  check: Validator | undefined,
  expected: string,
  isRight: (body: unknown) => boolean,
  unpack = (sent: unknown) => sent,
): Reply<Body> => ({
  check,
  read: (sent) => {
    const body = type ? tidyJson(unpack(sent), type) : unpack(sent);
    if (isRight(body)) return body as Body;
    throw isRefusal(sent)
      ? sent
      : `${VALIDATION_ERROR} ${expected} is expected but actual response was\n${JSON.stringify(sent)}`;
  },
});

const hasId = (body: unknown) => isObject(body) && (typeof body.id === 'number' || Boolean(body.id));
const withHeaders = <Body>(options: Reply<Body>) => ({ ...options, returns: 'response' as const });

// Records: one without an id fails the request. The forms in `…Response` give the headers too.

type IdentifiedName = { [Name in RecordName]: RecordTypes[Name] extends Identified ? Name : never }[RecordName];

export const record = <Name extends IdentifiedName>(type: Name) =>
  reply<RecordTypes[Name]>(type, objectValidation, 'A record with an id', hasId);
export const list = <Name extends IdentifiedName>(type: Name) =>
  reply<RecordTypes[Name][]>(`${type}[]`, arrayOfObjectsValidation, 'A list of records with ids', each(hasId), asList);
export const recordResponse = <Name extends IdentifiedName>(type: Name) => withHeaders(record(type));
export const listResponse = <Name extends IdentifiedName>(type: Name) => withHeaders(list(type));

// Anything else: settings, receipts, envelopes around records.

/** What is known of an object. The id of a record isn't checked here, so it may be missing. */
type Found<Name extends RecordName> = [Name] extends [never]
  ? unknown
  : RecordTypes[Name] extends Identified
    ? Partial<RecordTypes[Name]>
    : RecordTypes[Name];

export const object = <Name extends RecordName = never>(type?: Name) =>
  reply<Found<Name>>(type, objectValidation, 'An object', isObject);
export const objects = <Name extends RecordName = never>(type?: Name) =>
  reply<Found<Name>[]>(type && `${type}[]`, arrayOfObjectsValidation, 'A list of objects', each(isObject), asList);
export const objectResponse = <Name extends RecordName = never>(type?: Name) => withHeaders(object(type));
export const objectsResponse = <Name extends RecordName = never>(type?: Name) => withHeaders(objects(type));

/** For a reply that is taken whatever it is, even empty. */
export const unchecked = <Name extends JsonType>(type?: Name) =>
  reply<
    | (Name extends `${infer Entry extends RecordName}[]`
        ? RecordTypes[Entry][]
        : Name extends RecordName
          ? Partial<RecordTypes[Name]>
          : never)
    | null
    | undefined
  >(type, undefined, 'Anything', () => true);

/** For a request that is done even if the site answers with nothing. Only a refusal fails it. */
export const done = <Name extends RecordName>(type: Name) =>
  reply<Found<Name> | undefined>(
    type,
    undefined,
    'No refusal',
    (body) => !isRefusal(body),
    (sent) => (isObject(sent) ? sent : undefined),
  );

// Objects that the app can't run without: an empty one must not take the place of a good one.

const objectWith = <Name extends RecordName>(type: Name, expected: string, isRight: (body: SiteRecord) => boolean) =>
  reply<RecordTypes[Name]>(type, objectValidation, expected, (body) => isObject(body) && isRight(body));

export const settingsReply = objectWith(
  'AppSettings',
  'A settings record',
  (body) => Object.keys(body).length > 0 && !isRefusal(body),
);
export const quizResultReply = withHeaders(
  objectWith('QuizResult', 'The result of a quiz', (body) => !isRefusal(body)),
);
export const menuReply = objectWith('Menu', 'A menu', ({ tabbar, more }) => isArray(tabbar) || isArray(more));
export const loginReply = objectWith('Login', 'A session', (body) =>
  Boolean(body.user_id && (body.access_token || body.token)),
);

/** The body of a part of a batch, read as a row would read it. Throws when it is refused, missing or malformed. */
export const readPart = <Body>(part: BatchPart | null | undefined, { read }: Reply<Body>): NoInfer<Body> => {
  if (part?.status === 200) return read(part.body);
  throw part?.body || `${VALIDATION_ERROR} A part of the batch was answered with\n${JSON.stringify(part)}`;
};
