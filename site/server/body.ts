/*
 * Turns the bytes of a request into fields: readBody chooses between multipart, JSON and form
 * encoding by the content type. Forms and query strings both pass through readPairs, which nests
 * bracketed names and lets withLists make lists of them.
 */
import type { Fields } from './route.ts';

/** A file that came in a multipart form. */
export class SentFile {
  readonly name: string;
  readonly type: string;
  readonly data: Buffer;
  constructor(name: string, type: string, data: Buffer) {
    this.name = name;
    this.type = type;
    this.data = data;
  }
}

/** Names in bracket notation become records and lists: ids[]=1&ids[]=2&answer[3]=yes. */
function readPairs(pairs: Iterable<[string, unknown]>): Fields {
  const fields: Fields = {};
  for (const [name, value] of pairs) {
    const [first, ...inner] = name.split('[');
    const keys = [first!, ...inner.map((key) => key.replace(']', ''))];
    const last = keys.pop()!;
    let place = fields;
    for (const key of keys) place = place[key] ??= {};
    // Empty brackets leave an empty key, which takes the next number: a second ids[] lands at 1.
    place[last || Object.keys(place).length] = value;
  }
  return Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, withLists(value)]));
}

/** A record whose keys count up from 0 was sent as a list. */
function withLists(value: unknown): unknown {
  if (typeof value !== 'object' || value === null || value instanceof SentFile) return value;
  const entries = Object.entries(value).map(([key, inner]) => [key, withLists(inner)] as const);
  // Keys 0 and 1 make a list; a lone key 3 stays a record.
  const isList = entries.every(([key], at) => key === String(at));
  return isList ? entries.map(([, inner]) => inner) : Object.fromEntries(entries);
}

export const readQuery = (text: string) => readPairs(new URLSearchParams(text));

function readMultipart(bytes: Buffer, boundary: string) {
  // Latin-1 maps each byte to one character, so binary data survives the splitting. What precedes
  // the first boundary and follows the last is dropped.
  const parts = bytes.toString('latin1').split(`--${boundary}`).slice(1, -1);
  return readPairs(
    parts.map((part): [string, unknown] => {
      const headEnd = part.indexOf('\r\n\r\n');
      const head = Buffer.from(part.slice(0, headEnd), 'latin1').toString();
      // Skips the blank line after the head and the line break before the next boundary.
      const data = Buffer.from(part.slice(headEnd + 4, -2), 'latin1');
      const name = /[; ]name="([^"]*)"/.exec(head)?.[1] ?? '';
      const fileName = /filename="([^"]*)"/.exec(head)?.[1];
      const type = /content-type: *([^\r\n]+)/i.exec(head)?.[1] ?? '';
      return [name, fileName === undefined ? data.toString() : new SentFile(fileName, type, data)];
    }),
  );
}

export function readBody(bytes: Buffer, type = ''): unknown {
  const boundary = /boundary="?([^";]+)/.exec(type)?.[1];
  if (boundary) return readMultipart(bytes, boundary);
  const text = bytes.toString();
  if (!type.includes('json')) return readQuery(text);
  try {
    return text ? JSON.parse(text) : {};
  } catch {
    // Malformed JSON is passed on as plain text instead of failing here.
    return text;
  }
}
