/*
 * Reads one customer's JSON record and hands it on only when the schema finds no problem in it.
 * Otherwise it throws, with all problems in one message, so a wrong record ends the build early.
 */
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type orvane from './orvane.json';
import { problemsOf } from './schema.ts';

export type BuildRecord = typeof orvane;

/** The record of the customer whose app is built: `CUSTOMER=name` picks build/name.json. */
export function readRecord(customer = process.env.CUSTOMER ?? 'orvane'): BuildRecord {
  const file = join(import.meta.dirname, `${customer}.json`);
  if (!existsSync(file)) throw new Error(`There is no customer "${customer}": ${file} is missing`);
  const record: unknown = JSON.parse(readFileSync(file, 'utf8'));
  const problems = problemsOf(record);
  if (problems.length) throw new Error([`build/${customer}.json can't be built:`, ...problems].join('\n  '));
  // The type follows orvane.json, not the schema, so this cast rests on the check above.
  return record as BuildRecord;
}
