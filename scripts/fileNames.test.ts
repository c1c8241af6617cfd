/*
 * Fails if two source files have names that differ only in capitals, since a disk that ignores
 * case takes them for one.
 */
import assert from 'node:assert/strict';
import { globSync } from 'node:fs';
import { test } from 'node:test';

void test('disks that don’t tell capitals apart find each file by its name', () => {
  const names = globSync('{src,site,e2e,phones,scripts,build,modules}/**/*.{ts,tsx}').map((file) =>
    // An import names no ending.
    file.replace(/(\.(fake|web))?\.tsx?$/, ''),
  );
  // The set has already made one name of panel.ts and panel.web.ts, so a group of two means
  // different spelling.
  const byName = Map.groupBy(new Set(names), (name) => name.toLowerCase());
  assert.deepEqual(
    [...byName.values()].filter((same) => same.length > 1),
    [],
  );
});
