/*
 * Checks that both clock formats drop fractions, let their largest unit grow, and show negative or
 * unreadable numbers as zero.
 */
import { formatHhMmSs, formatMinutesSeconds } from './clockTimes';

test.each([
  [0, '00:00:00', '0:00'],
  [65.9, '00:01:05', '1:05'],
  [3725, '01:02:05', '62:05'],
  [25 * 3600, '25:00:00', '1500:00'],
  [-4, '00:00:00', '0:00'],
  [NaN, '00:00:00', '0:00'],
])('%d seconds read %s and %s', (seconds, long, short) => {
  expect([formatHhMmSs(seconds), formatMinutesSeconds(seconds)]).toEqual([long, short]);
});
