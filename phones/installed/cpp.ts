import { globSync, readFileSync } from 'node:fs';
import type { Members } from './members.ts';

/** What libraries in C++ install for the app: each member's name stands as a text where it is added. */
export function readCppMembers(files: string, added: RegExp): Members {
  const code = globSync(files).map((file) => readFileSync(file, 'utf8'));
  if (code.length === 0) throw new Error(`There is no ${files}`);
  return new Map(code.flatMap((text) => [...text.matchAll(added)].map(([, name = '']) => [name, 'function'] as const)));
}
