import { spawnSync } from 'node:child_process';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { lineOf, type Measure } from './measures.ts';

const file = resolve('dist', 'measures.jsonl');
mkdirSync('dist', { recursive: true });
writeFileSync(file, '');

/** Its output is only shown when it fails. */
function run(name: string, command: string) {
  console.log(`${name} …`);
  const env = { ...process.env, BENCH: '1', BENCH_FILE: file };
  const { status, stdout, stderr } = spawnSync(command, { shell: true, env, encoding: 'utf8', maxBuffer: Infinity });
  if (status !== 0) console.log(stdout + stderr);
  return status === 0;
}

// Each figure is a count, or compares two ways of doing the same within one run, since the machine may be busy.
const results = [
  run('Measuring the phone’s code', 'jest --selectProjects android node --runInBand --silent --forceExit'),
  run('Building for the browser', 'expo export -p web --output-dir dist/web --source-maps') &&
    run('Measuring in the browser', 'node --test --test-concurrency=1 "e2e/**/*.bench.ts"'),
];

const lines = readFileSync(file, 'utf8').split('\n').filter(Boolean);
console.log(['', ...lines.map((line) => lineOf(JSON.parse(line) as Measure))].join('\n'));
process.exitCode = results.every(Boolean) ? 0 : 1;
