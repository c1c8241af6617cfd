import type { Locale } from 'date-fns';
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';
import { format } from 'date-fns/format';
import { enUS } from 'date-fns/locale/en-US';
import { localeFiles } from './dateLocales';
import { remember } from './remember';
import { siteNow } from './siteClock';

export type DateInput = string | number | Date;

// Languages

const english: Locale = {
  ...enUS,
  formatLong: { ...enUS.formatLong, date: (options) => enUS.formatLong.date(options).replace('do', 'd') },
  formatDistance: (token, count, options) =>
    token === 'lessThanXSeconds'
      ? { '-1': 'a few seconds ago', 0: 'a few seconds', 1: 'in a few seconds' }[options?.comparison ?? 0]
      : enUS.formatDistance(token, count, options),
};

/** Uzbek's file writes "2:05" at night and in the afternoon: without AM and PM, hours count to 24. */
const withClearHours = (locale: Locale): Locale => ({
  ...locale,
  formatLong: {
    ...locale.formatLong,
    time: (options) => locale.formatLong.time(options).replace(/^h(?=:mm(:ss)?( z+)?$)/, 'HH'),
  },
});

const locales = new Map([['en', english]]);

const nameOf = (language: string | null | undefined) => {
  const name = (language ?? '').toLowerCase().replace('_', '-');
  return name in localeFiles ? name : (name.split(/[-_]/)[0] ?? '');
};

// Where no language is told, or one that can't be written.
let current = english;

const localeOf = (language: string | null | undefined) => locales.get(nameOf(language)) ?? current;

/** Makes the dates of the app's language ready. Until then, and where its file can't be had, they read in English. */
export async function loadDateLocale(language: string | null | undefined): Promise<void> {
  const name = nameOf(language);
  if (!locales.has(name)) {
    try {
      const [locale] = Object.values((await localeFiles[name]?.()) ?? {});
      if (locale) locales.set(name, withClearHours(locale));
    } catch {
      // The next start tries again.
    }
  }
  current = locales.get(name) ?? english;
  writers.clear();
}

// Reading and writing

const hasZone = /(z|[+-]\d\d:?\d\d)$/i;

/** The site writes its times in UTC and without a zone, now and then with a blank between date and time. */
export function readDate(input: DateInput, asLocal = false): Date {
  if (typeof input !== 'string') return new Date(input);
  const text = input.trim().replace(' ', 'T');
  const time = text.length === 10 ? `${text}T00:00:00` : text;
  return new Date(asLocal || hasZone.test(time) ? time : `${time}Z`);
}

/** A date that tells its fields in UTC, for date-fns, which asks for local ones. */
class UtcDate extends Date {
  override getFullYear() {
    return this.getUTCFullYear();
  }
  override getMonth() {
    return this.getUTCMonth();
  }
  override getDate() {
    return this.getUTCDate();
  }
  override getDay() {
    return this.getUTCDay();
  }
  override getHours() {
    return this.getUTCHours();
  }
  override getMinutes() {
    return this.getUTCMinutes();
  }
  override getTimezoneOffset() {
    return 0;
  }
}

// Where our patterns differ from those of date-fns: first the formats that every language has in a form of its own.
const parts: Record<string, string> = {
  LT: 'p',
  LTS: 'pp',
  L: 'P',
  LL: 'PPP',
  LLL: 'PPPp',
  LLLL: 'PPPPp',
  l: 'P',
  ll: 'PP',
  lll: 'PPp',
  llll: 'PPPp',
  YYYY: 'yyyy',
  YY: 'yy',
  Do: 'do',
  DD: 'dd',
  D: 'd',
  dddd: 'EEEE',
  ddd: 'EEE',
  dd: 'EEEEEE',
  A: 'a',
  a: 'aaa',
  T: "'T'",
  Z: 'xxx',
  "'": "''",
};

/** "MMM DD, YYYY [at] LT" in the words of date-fns. */
const patternOf = remember((pattern: string) =>
  pattern.replace(/\[([^\]]*)\]|LTS?|L+|l+|Do|Y+|D+|d+|[AaTZ']/g, (part, text: string | undefined) =>
    text === undefined ? (parts[part] ?? part) : `'${text.replaceAll("'", "''")}'`,
  ),
);

const write = (date: Date, pattern: string, locale: Locale) => format(date, patternOf(pattern), { locale });

const second = 1000;
const minute = 60 * second;
const hour = 60 * minute;
const day = 24 * hour;

const spans = [
  { token: 'xSeconds', length: second, below: 55 },
  { token: 'xMinutes', length: minute, below: 60 },
  { token: 'xHours', length: hour, below: 24 },
  { token: 'xDays', length: day, below: 30 },
  { token: 'xMonths', length: 30.44 * day, below: 12 },
  { token: 'xYears', length: 365.25 * day, below: Infinity },
] as const;

/** "5 minutes ago" or "in 2 days". */
function fromNow(date: Date, locale: Locale): string {
  const distance = date.getTime() - siteNow();
  const options = { addSuffix: true, comparison: distance > 0 ? 1 : -1 } as const;
  if (Math.abs(distance) < 3.5 * second) return locale.formatDistance('lessThanXSeconds', 5, options);
  for (const { token, length, below } of spans) {
    const count = Math.round(Math.abs(distance) / length);
    if (count < below) return locale.formatDistance(token, Math.max(count, 1), options);
  }
  throw new RangeError('Not a date');
}

// What screens call

type Writer = (input: DateInput | null | undefined) => string;

// Lists write the same few formats by the hundred.
const writers = new Map<string, Writer>();

/**
 * A writer of dates in the app's language: relative to now ("5 minutes ago"), in a format of the language ("L", "LL",
 * "ll", "LT" …) or by a pattern. Dates are read and shown in UTC unless told otherwise. What can't be read as a date
 * comes back as it is.
 */
export function formatDate(
  language: string | null | undefined,
  relative = true,
  pattern = 'L',
  _isPattern = false,
  isLocal = false,
  toLocal = false,
): Writer {
  const key = `${language} ${pattern}`;
  const isShared = !relative && !isLocal && !toLocal;
  const known = isShared && writers.get(key);
  if (known) return known;

  const locale = localeOf(language);
  const tell: Writer = (input) => {
    if (input === undefined || input === null) return '';
    try {
      const date = readDate(input, isLocal);
      if (relative) return fromNow(date, locale);
      return write(isLocal || toLocal ? date : new UtcDate(date), pattern, locale);
    } catch {
      return String(input);
    }
  };
  // The distance from now goes on growing, also for a writer that a screen keeps.
  const writer = relative ? tell : remember(tell);
  if (isShared) writers.set(key, writer);
  return writer;
}

/** A pattern for each distance from today; a function gets the date and decides then. */
export type CalendarFormats = Partial<
  Record<
    'sameDay' | 'nextDay' | 'nextWeek' | 'lastDay' | 'lastWeek' | 'sameElse',
    string | ((date: Date, now: Date) => string)
  >
>;

const calendarDays = [
  { from: 7, name: 'sameElse', token: 'other' },
  { from: 2, name: 'nextWeek', token: 'nextWeek' },
  { from: 1, name: 'nextDay', token: 'tomorrow' },
  { from: 0, name: 'sameDay', token: 'today' },
  { from: -1, name: 'lastDay', token: 'yesterday' },
  { from: -6, name: 'lastWeek', token: 'lastWeek' },
  { from: -Infinity, name: 'sameElse', token: 'other' },
] as const;

/** A date of the site in the phone's own time and the app's language. */
export function getLocalizedDate(language: string | null | undefined, input: DateInput) {
  const date = readDate(input);
  const locale = localeOf(language);
  return {
    date,
    fromNow: () => fromNow(date, locale),
    format: (pattern = 'LLL') => write(date, pattern, locale),
    /** "Yesterday at 4:30 PM", or what the formats say of such a day. */
    calendar(now: Date = new Date(siteNow()), formats: CalendarFormats = {}) {
      const days = differenceInCalendarDays(date, now);
      const when = calendarDays.find(({ from }) => days >= from);
      if (!when) throw new RangeError('Not a date');
      const pattern = formats[when.name];
      if (pattern) return write(date, typeof pattern === 'string' ? pattern : pattern(date, now), locale);
      return format(date, locale.formatRelative(when.token, date, now), { locale });
    },
  };
}

type LocalizedDate = ReturnType<typeof getLocalizedDate>;
type Operations = Pick<LocalizedDate, 'fromNow' | 'format' | 'calendar'>;

/** `getLocalizedDateFormatter(language)(date, 'format', 'LT')`; a date that can't be read gives an empty text. */
export const getLocalizedDateFormatter =
  (language: string | null | undefined) =>
  <Name extends keyof Operations>(date: DateInput, operation: Name, ...args: Parameters<Operations[Name]>): string => {
    const write: (...args: any[]) => string = getLocalizedDate(language, date)[operation];
    try {
      return write(...args);
    } catch {
      return '';
    }
  };

/** "2026-09-04T20:30:00", in UTC. */
export const getUTCDateTime = (date: DateInput = new Date()): string => new Date(date).toISOString().slice(0, 19);

const agoUnits = [
  ['week', 7 * day],
  ['day', day],
  ['hour', hour],
  ['minute', minute],
] as const;

/** "1 day, 3 hours ago": the largest unit and the one below it. */
export function durationToDaysHours(duration: number): string {
  let rest = duration;
  const counts = agoUnits.map(([unit, length]) => {
    const count = Math.floor(rest / length);
    rest -= count * length;
    return { count, text: `${count} ${unit}${count > 1 ? 's' : ''}` };
  });
  const largest = counts.findIndex(({ count }) => count > 0);
  const told = largest < 0 ? [] : counts.slice(largest, largest + 2).filter(({ count }) => count > 0);
  return `${told.map(({ text }) => text).join(', ')} ago`;
}
