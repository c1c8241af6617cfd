import { spawnSync } from 'node:child_process';

// Each figure compares two ways of doing the same within one run, since the machine may be busy.
const run = (command: string) =>
  spawnSync(command, { shell: true, stdio: 'inherit', env: { ...process.env, BENCH: '1' } }).status === 0;

const results = [
  run('jest --selectProjects android node --runInBand --forceExit'),
  run('expo export -p web --output-dir dist/web') && run('node --test "e2e/**/*.bench.ts"'),
];
process.exitCode = results.every(Boolean) ? 0 : 1;
