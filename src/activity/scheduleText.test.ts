/*
 * Checks that a schedule's text leads back to its time: in several languages, for two times with
 * the same text, and for text in another form.
 */
import { loadDateLocale } from '@/lib/dates';
import { formatSchedule, readSchedule, writeSchedule } from './scheduleText';

/**
 * The last days and the first of a year, a leap day, and both twelves of a 12-hour clock: midnight
 * and just past noon.
 */
const dates = [new Date(2026, 11, 20, 19, 16), new Date(2028, 1, 29, 0, 0), new Date(2027, 0, 1, 12, 1)];
afterAll(() => loadDateLocale('en'));

test.each(['en', 'de', 'ar', 'ja'])('a schedule that custom code has written in %s is read back', async (language) => {
  await loadDateLocale(language);
  // Unlike writeSchedule, formatSchedule remembers nothing, so readSchedule has to find the time
  // by trying days, hours and minutes.
  expect(dates.map((date) => readSchedule(language, formatSchedule(language, date)))).toEqual(dates);
});

test('of two times that are written alike, as when summer time ends, the chosen one counts', () => {
  const [first] = dates;
  // Half a minute after 19:16:00 is still written as 19:16, which makes two times with one text.
  const second = new Date(first!.getTime() + 30_000);
  expect(formatSchedule('en', first!)).toBe(formatSchedule('en', second));
  for (const time of [first!, second]) expect(readSchedule('en', writeSchedule('en', time))).toEqual(time);
});

test('a time with its zone will do as well, and what is no time is none', () => {
  expect(readSchedule('en', '2031-05-05T10:00:00Z')).toEqual(new Date('2031-05-05T10:00:00Z'));
  expect(readSchedule('en', 'soon')).toBeUndefined();
});
