import assert from 'node:assert/strict';
import { appendFileSync } from 'node:fs';

export interface Measure {
  what: string;
  value: number;
  limit: number;
  unit: string;
}

export const lineOf = ({ what, value, limit, unit }: Measure) =>
  `${value <= limit ? '✓' : '✗'} ${`${Number(value.toFixed(2))}${unit}`.padStart(9)}  ${`≤ ${limit}${unit}`.padEnd(10)} ${what}`;

/** Notes a measure for the table of `npm run bench`, or prints it when run alone, and fails above its limit. */
export function tell(what: string, value: number, limit: number, unit = ' ×') {
  const measure = { what, value, limit, unit };
  if (process.env.BENCH_FILE) appendFileSync(process.env.BENCH_FILE, `${JSON.stringify(measure)}\n`);
  else process.stdout.write(`${lineOf(measure)}\n`);
  assert.ok(value <= limit, lineOf(measure));
}
