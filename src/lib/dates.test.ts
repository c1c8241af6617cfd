/*
 * Runs the date writers against a clock that stands still, so that distances from now are exact.
 * The languages are loaded once and stay in the module for all tests, together with the one used
 * where none is told. Expected texts are in UTC, except for localized dates, which are built and
 * told in local time.
 */
import {
  durationToDaysHours,
  formatDate,
  getLocalizedDate,
  getLocalizedDateFormatter,
  getUTCDateTime,
  loadDateLocale,
} from './dates';

const now = new Date('2026-09-04T20:30:00Z');
const second = 1000;
const minute = 60 * second;
const hour = 60 * minute;
const day = 24 * hour;

// The last language loaded becomes the fallback, so English has to come after the others.
beforeAll(async () => {
  await loadDateLocale('de_DE');
  await loadDateLocale('uz_UZ');
  await loadDateLocale('en_US');
});
beforeEach(() => jest.useFakeTimers({ now }));
afterEach(() => jest.useRealTimers());

// Counts are rounded before they meet a unit's limit: 55 seconds are too many for seconds and
// become 1 minute, and 400 days make 13 months, which is past 12, so 1 year.
test.each([
  [2 * second, 'a few seconds ago'],
  [54 * second, '54 seconds ago'],
  [55 * second, '1 minute ago'],
  [5 * minute, '5 minutes ago'],
  [26 * hour, '1 day ago'],
  [400 * day, '1 year ago'],
  [-2 * hour, 'in 2 hours'],
])('%d ms before now reads "%s"', (distance, text) => {
  expect(formatDate('en_US')(new Date(now.getTime() - distance))).toBe(text);
});

// Text in brackets is kept as written, even with an apostrophe in it.
test.each([
  ['en_US', 'L', '09/04/1986'],
  ['en_US', 'll', 'Sep 4, 1986'],
  ['en_US', 'LL', 'September 4, 1986'],
  ['en_US', 'LT', '8:30 PM'],
  ['en_US', 'MMM DD, YYYY [at] HH:mm', 'Sep 04, 1986 at 20:30'],
  ['de_DE', 'LL', '4. September 1986'],
  ['uz_UZ', 'LT', '20:30'],
  ['de_DE_formal', 'dddd', 'Donnerstag'],
  ['xx_YY', 'YYYY-MM-DDTHH:mm', '1986-09-04T20:30'],
  [undefined, "[o'clock] H", "o'clock 20"],
])('%s writes "%s" as %s', (language, pattern, text) => {
  // The blank becomes a T and a Z is added, so 20:30 is read as UTC and told as UTC.
  expect(formatDate(language, false, pattern)('1986-09-04 20:30:00')).toBe(text);
});

// Relative writers keep no results by input; otherwise the second call would repeat the first
// text.
test('a kept writer goes on telling how long ago it was', () => {
  const tell = formatDate('en');
  expect(tell('2026-09-04T20:29:00')).toBe('1 minute ago');
  jest.advanceTimersByTime(4 * minute);
  expect(tell('2026-09-04T20:29:00')).toBe('5 minutes ago');
});

// Clocks in much of Europe skip 2:30 on the first date, those in most of the United States on the
// second. It matters only where the tests run in such a zone.
test('a time that the clocks of this phone skip is still shown in UTC', () => {
  expect(formatDate('en', false, 'LT')('2026-03-29T02:30:00')).toBe('2:30 AM');
  expect(formatDate('en', false, 'LT')('2026-03-08T02:30:00')).toBe('2:30 AM');
});

test('what is no date comes back as it is', () => {
  expect(formatDate('en')('0000-00-00 00:00:00')).toBe('0000-00-00 00:00:00');
  expect(formatDate('en', false, 'LL')('')).toBe('');
  expect(getLocalizedDateFormatter('en')('soon', 'fromNow')).toBe('');
});

// Loading an unknown language puts the fallback back to English, which also undoes the German for
// later tests.
test("dates without a language are written in the app's", async () => {
  await loadDateLocale('de_DE');
  expect(formatDate(undefined, false, 'LL')('1986-09-04')).toBe('4. September 1986');
  await loadDateLocale('xx_YY');
  expect(formatDate(undefined, false, 'LL')('1986-09-04')).toBe('September 4, 1986');
});

test("a localized date is told in the phone's own time", () => {
  const local = new Date(2026, 8, 3, 16, 5);
  expect(getLocalizedDate('en', local).format('LT')).toBe('4:05 PM');
  const tell = getLocalizedDateFormatter('en');
  const formats = { lastDay: '[Yesterday]', sameDay: () => 'LT', lastWeek: 'dddd' };
  // Calendar days count, not hours: 1:00 is only nine hours later, but on the next day.
  expect(tell(local, 'calendar', new Date(2026, 8, 4, 1), formats)).toBe('Yesterday');
  expect(tell(local, 'calendar', new Date(2026, 8, 3, 23), formats)).toBe('4:05 PM');
  // Six days back is the furthest that still counts as last week.
  expect(tell(local, 'calendar', new Date(2026, 8, 9), formats)).toBe('Thursday');
  expect(tell(local, 'calendar', new Date(2026, 8, 4, 1))).toBe('yesterday at 4:05 PM');
});

test('durations name two units at most', () => {
  expect(durationToDaysHours(day + hour + minute)).toBe('1 day, 1 hour ago');
  // Five hours are left over, but only the largest unit and the one below it are told.
  expect(durationToDaysHours(8 * day + 5 * hour)).toBe('1 week, 1 day ago');
  // No whole day is left below the week, and the hours don't move up in its place.
  expect(durationToDaysHours(7 * day + 5 * hour)).toBe('1 week ago');
  expect(durationToDaysHours(2 * minute)).toBe('2 minutes ago');
  expect(durationToDaysHours(30 * second)).toBe(' ago');
});

test('the present in UTC', () => {
  expect(getUTCDateTime()).toBe('2026-09-04T20:30:00');
});
