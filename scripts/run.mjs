// Starts everything, on any Node from 20 on and with nothing installed: installs what is missing first, then
// hands over to the project's own Node, which comes with its packages.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { delimiter, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

const tasks = {
  start: 'scripts/start.ts',
  check: 'scripts/check.ts',
  lint: 'scripts/check.ts',
  bench: 'scripts/bench.ts',
};

process.chdir(fileURLToPath(new URL('..', import.meta.url)));

const tools = resolve('node_modules', '.bin');
const ownNode = join(tools, 'node');

/** The installed packages carry a stamp of the lock file and the machine that they were installed for. */
function installWhatIsMissing() {
  const stamp = join('node_modules', '.installed-for');
  const wanted = createHash('sha256')
    .update(readFileSync('package-lock.json'))
    .update(process.platform + process.arch)
    .digest('hex');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === wanted) return;
  console.log('Installing packages …');
  const { status } = spawnSync('npm', ['ci'], { stdio: 'inherit', shell: process.platform === 'win32' });
  if (status !== 0) process.exit(status ?? 1);
  // To npm it is optional, since each machine needs another one.
  if (!existsSync(ownNode)) {
    console.error('The project’s own Node is missing: its download failed, or there is none for this machine.');
    process.exit(1);
  }
  writeFileSync(stamp, wanted);
}

// Ctrl-C reaches npm and the task by themselves; they end what they started.
process.on('SIGINT', () => {});

const [task, ...rest] = process.argv.slice(2);
if (!(task in tasks)) {
  console.error(`There is no task "${task}", only ${Object.keys(tasks).join(', ')}.`);
  process.exit(1);
}
installWhatIsMissing();

const child = spawn(ownNode, [tasks[task], ...(task === 'lint' ? ['--quick'] : []), ...rest], {
  stdio: 'inherit',
  env: {
    // It names the customer whose native projects were generated last.
    EXPO_NO_DOTENV: '1',
    EXPO_NO_TELEMETRY: '1',
    EXPO_OFFLINE: '1',
    EXPO_UNSTABLE_HEADLESS: '1',
    // Of the many processes that this starts, only the first ones compile Babel, Playwright and the site.
    NODE_COMPILE_CACHE: resolve('node_modules', '.cache', 'node'),
    ...process.env,
    NODE_OPTIONS: `--disable-warning=MODULE_TYPELESS_PACKAGE_JSON ${process.env.NODE_OPTIONS ?? ''}`.trim(),
    PATH: tools + delimiter + process.env.PATH,
  },
});
process.on('SIGTERM', () => child.kill('SIGTERM'));
child.on('exit', (code, signal) => process.exit(code ?? (signal ? 1 : 0)));
