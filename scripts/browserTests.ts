import { globSync, statSync } from 'node:fs';
import { run } from 'node:test';
import { spec } from 'node:test/reporters';

const size = (file: string) => statSync(file).size;
const kinds = ['e2e/tour/*.test.ts', 'e2e/together/*.test.ts', 'e2e/*.test.ts'];

// The longest first, so that none of them runs on alone at the end: tours, stories of several phones, long files.
const files = kinds.flatMap((kind) => globSync(kind).sort((one, other) => size(other) - size(one)));

run({ files, concurrency: Number(process.argv[2]), execArgv: ['--import', './scripts/ownCore.ts'] })
  .on('test:fail', () => (process.exitCode = 1))
  .compose(new spec())
  .pipe(process.stdout);
