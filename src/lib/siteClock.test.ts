import { setSiteTime, siteNow } from './siteClock';

const HOUR = 3_600_000;
const time = Date.UTC(2026, 8, 4, 20, 30);
const header = new Date(time).toUTCString();

/** What the site's time is taken for, after an answer that took a while, on a phone whose clock is wrong by so much. */
function errorAfter(wrongBy: number, took = 100, date: string | undefined = header) {
  const sentAt = time + wrongBy;
  jest.spyOn(Date, 'now').mockReturnValue(sentAt + took);
  setSiteTime(date, sentAt);
  return siteNow() - time - took;
}

afterEach(() => jest.restoreAllMocks());

test('a phone whose clock is wrong knows the site’s time, also once it has been put right', () => {
  for (const wrongBy of [HOUR, -HOUR, 0]) expect(Math.abs(errorAfter(wrongBy))).toBeLessThanOrEqual(1000);
});

test('after a slow answer what has just happened still lies in the past', () => {
  for (const wrongBy of [HOUR, -HOUR]) {
    errorAfter(0);
    expect(errorAfter(wrongBy, 4000)).toBeGreaterThanOrEqual(0);
  }
});

test('neither a slow answer nor one without a date moves the time', () => {
  expect(errorAfter(0, 60_000)).toBe(0);
  expect(errorAfter(0, 100, 'yesterday')).toBe(0);
  const known = errorAfter(HOUR);
  expect(errorAfter(HOUR, 60_000)).toBe(known);
});
