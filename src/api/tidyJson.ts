import table from './fieldKinds.json';
import type { RecordTypes } from './recordTypes';
import { asList, isArray, isObject } from './validators';

/** The name of a type in records/. */
export type RecordName = keyof RecordTypes;
/** What the site is asked for: a record, or a list of them. */
export type JsonType = RecordName | `${RecordName}[]`;

const typeTable: Record<string, Record<string, string>> = table;

const fieldsOf = (type: string): [name: string, kinds: string][] =>
  Object.entries(typeTable[type] ?? {}).flatMap(([kinds, names]) =>
    kinds === 'is'
      ? names.split(' ').flatMap(fieldsOf)
      : names.split(' ').map((name): [string, string] => [name, kinds]),
  );

/** What a value may be, in the words of fieldKinds.json: "null number", "Forum text", "Forum[]". */
class Kinds {
  private static readonly known = new Map<string, Kinds>();

  static of(words: string): Kinds {
    const known = Kinds.known.get(words) ?? new Kinds(words.split(' '));
    Kinds.known.set(words, known);
    return known;
  }

  readonly isAny: boolean;
  readonly isText: boolean;
  readonly isNumber: boolean;
  readonly isFlag: boolean;
  readonly isNull: boolean;
  readonly isRecord: boolean;
  readonly isBlock: boolean;
  /** What the entries of a list may be. */
  readonly entries?: Kinds;
  private readonly types: string[];
  private known?: Map<string, Kinds>;

  private constructor(words: string[]) {
    this.isAny = words.includes('any');
    this.isText = words.includes('text');
    this.isNumber = words.includes('number');
    this.isFlag = words.includes('flag');
    this.isNull = words.includes('null');
    const entries = words.filter((word) => word.endsWith('[]')).map((word) => word.slice(0, -2));
    if (entries.length) this.entries = Kinds.of(entries.join(' '));
    this.types = words.filter((word) => Object.hasOwn(typeTable, word));
    this.isBlock = this.types.some((type) => type === 'NativeBlock' || type === 'AppPageBlock');
    this.isRecord = this.types.length > 0 || words.includes('object');
  }

  /** Looked up when the site first sends such a record, since types refer to each other in circles. */
  get fields(): ReadonlyMap<string, Kinds> {
    if (this.known) return this.known;
    const named = new Map<string, string>();
    for (const [name, words] of this.types.flatMap(fieldsOf)) {
      const others = named.get(name) ?? words;
      named.set(name, others === words ? words : `${others} ${words}`);
    }
    this.known = new Map([...named].map(([name, words]) => [name, Kinds.of(words)]));
    return this.known;
  }

  /** What the entries of a map may be, whose keys the site chooses. */
  get mapped() {
    return this.fields.get('*');
  }
}

/** Choices come as texts by their values, or as a list of both. */
const byValue = (choices: unknown[]) => {
  const records = choices.filter(isObject);
  return records.some((choice) => 'value' in choice)
    ? Object.fromEntries(records.map(({ value, text }) => [value, text]))
    : choices;
};

const asNumber = (value: unknown) =>
  typeof value === 'string' && /^-?(0|[1-9]\d{0,14})(\.\d+)?$/.test(value) ? Number(value) : value;

const switches = new Map<unknown, boolean>([
  [0, false],
  ['0', false],
  ['', false],
  [1, true],
  ['1', true],
]);

/** Where an entry may be nothing or anything, its place in the list counts. */
const hasPlaces = (entries: Kinds) => entries.isNull || entries.isAny;

/** Replies to replies and blocks in blocks take two or three levels each. Beyond this a phone's stack could end. */
const DEEPEST = 150;

/**
 * Lists of records lose the entries that are none. The type may allow other lists too, so one is taken for records if it
 * has one, or nothing but nulls.
 */
const readList = (list: unknown[], entries: Kinds, depth: number): unknown[] => {
  if (depth >= DEEPEST) return [];
  const holdsRecords = list.some(isObject) || list.every((entry) => entry === null);
  const mayStay = (entry: unknown) =>
    isObject(entry) || isArray(entry) || (entries.isText && typeof entry === 'string');
  const kept = holdsRecords && !hasPlaces(entries) ? list.filter(mayStay) : list;
  const tidy: unknown[] = [];
  // Hermes allows far fewer calls within `map` than within a loop.
  for (const entry of kept) {
    if (isObject(entry)) tidy.push(read(entry, entries, depth + 1));
    else if (isArray(entry)) tidy.push(entries.entries ? readList(entry, entries.entries, depth + 1) : entry);
    else tidy.push(entries.isNumber ? asNumber(entry) : entry);
  }
  return tidy;
};

const ownBlocks = /^(core|tqapp)\//;

const readRecord = (record: object, { fields, mapped, isBlock }: Kinds, depth: number) => {
  if (depth > DEEPEST) return undefined;
  const isCustomers = isBlock && 'type' in record && !ownBlocks.test(String(record.type));
  const tidy: Record<string, unknown> = { ...record };
  for (const [name, value] of Object.entries(record)) {
    const kinds = fields.get(name) ?? mapped;
    // A customer's block may give its attributes any name.
    if (!kinds || (isCustomers && name === 'data')) continue;
    tidy[name] = read(value, kinds, depth + 1);
    if (kinds === mapped && tidy[name] === undefined) delete tidy[name];
  }
  return tidy;
};

/**
 * PHP has many ways to send a value: what is absent comes as null, false, 0, an empty text or an empty list, a number may
 * come as a text, a switch as either, and a list that lost an entry as a record by places.
 */
const read = (value: unknown, kinds: Kinds, depth: number): unknown => {
  const { entries, mapped } = kinds;
  if (value === null) return kinds.isNull ? value : undefined;
  if (kinds.isAny) return value;
  if (isObject(value)) {
    // Numbers may also be the keys of a record, whose values are others than those of the list.
    const isEntry = entries?.isRecord ? isObject : isArray;
    const mayBeList = entries && !hasPlaces(entries) && (!kinds.isRecord || Object.values(value).every(isEntry));
    const list = mayBeList ? asList(value) : value;
    return isArray(list) ? readList(list, entries!, depth) : readRecord(value, kinds, depth);
  }
  if (isArray(value)) {
    if (entries) return readList(value, entries, depth);
    return value.length ? (mapped ? byValue(value) : value) : undefined;
  }
  if (value === false) return kinds.isFlag ? value : undefined;
  if (kinds.isText) return typeof value === 'number' && !kinds.isNumber ? String(value) : value;
  if (kinds.isNumber && value !== '') return asNumber(value);
  if (kinds.isFlag) return switches.get(value) ?? value;
  return value === '' || value === '0' || value === 0 ? undefined : value;
};

/**
 * The site's JSON as a record type has it, at any depth, so that no reducer or screen has to expect `meta: null`,
 * `topics: {"0": …, "2": …}` or `sub_forums: [null]`. What the type doesn't name comes through as it was sent, and what
 * it names too deep is left out.
 */
export const tidyJson = (value: unknown, type: JsonType): unknown => {
  const kinds = Kinds.of(type);
  if (isArray(value)) return readList(value, kinds.entries ?? kinds, 0);
  return isObject(value) ? read(value, kinds, 0) : value;
};
