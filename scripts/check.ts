import { exec, spawn, spawnSync } from 'node:child_process';
import { cpSync, existsSync, mkdtempSync, rmSync, symlinkSync } from 'node:fs';
import { availableParallelism, tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify, stripVTControlCharacters } from 'node:util';
import { findChromium, noChromium } from './chromium.ts';

/** What one step counted: its tests, or itself where it has none to count. */
interface Result {
  passed: number;
  failed: number;
}

const root = process.cwd();
const cores = availableParallelism();
const jest = 'jest --silent --workerIdleMemoryLimit=1500MB';
const results: Result[] = [];
const running = new Set<ReturnType<typeof spawn>>();

/** Reads the totals that jest and node's own test runner close with. */
function count(output: string, isGood: boolean): Result {
  const totals = /^Tests: .*$/m.exec(output)?.[0] ?? output;
  const [passed, failed] = [/(\d+) passed|^ℹ pass (\d+)/m, /(\d+) failed|^ℹ fail (\d+)/m].map((pattern) => {
    const found = pattern.exec(totals);
    return Number(found?.[1] ?? found?.[2] ?? 0);
  }) as [number, number];
  if (passed + failed === 0) return isGood ? { passed: 1, failed: 0 } : { passed: 0, failed: 1 };
  // What failed at first has passed its second try.
  if (isGood) return { passed: passed + failed, failed: 0 };
  // A file that could not even be loaded fails without a test of its own.
  return { passed, failed: Math.max(failed, 1) };
}

function stop(why?: string) {
  if (why) console.error(why);
  for (const child of running) child.kill();
  process.exit(1);
}

/** Runs one step with its output held back; it is only shown when the step fails. */
async function step(name: string, command: string, { cwd = root, env = {} } = {}): Promise<boolean> {
  const begun = performance.now();
  let output = '';
  const succeeds = async (line: string) => {
    const child = spawn(line, { cwd, shell: true, env: { ...process.env, FORCE_COLOR: '0', ...env } });
    running.add(child);
    child.stdout.on('data', (part) => (output += part));
    child.stderr.on('data', (part) => (output += part));
    const code = await new Promise<number | null>((resolve) => child.on('close', resolve));
    running.delete(child);
    return code === 0;
  };
  let isGood = await succeeds(command);
  // Without totals, jest ended before it had run all files.
  const mayRetry = !isGood && /^Tests: /m.test(output);
  // Jest's own `--onlyFailures` takes one phone's failure for the other's.
  const files = new Set(Array.from(mayRetry ? output.matchAll(/^FAIL \w+ (\S+)/gm) : [], ([, file]) => file));
  if (files.size) isGood = await succeeds(`${jest} --runTestsByPath ${[...files].join(' ')}`);
  const result = count(stripVTControlCharacters(output), isGood);
  results.push(result);
  const seconds = ((performance.now() - begun) / 1000).toFixed(0);
  const tests = result.passed + result.failed > 1 ? `, ${result.passed + result.failed} tests` : '';
  console.log(`${isGood ? '✓' : '✗'} ${name} (${seconds} s${tests})`);
  if (!isGood) console.log(output.trimEnd().replaceAll(/^/gm, '  '));
  // They passed, but each is a race that wants mending.
  else {
    const failed = Array.from(output.matchAll(/(?:Second try: |^FAIL (?=\w+ )|^ +● )(.*)/gm), ([, what]) => what);
    // Jest repeats them at the end of a long run.
    for (const what of new Set(failed)) console.log(`  Second try: ${what}`);
  }
  return isGood;
}

/** Debian has a Chromium that is made for tests, and needs least of the processor. */
const fromDebian =
  'apt-get update -q && apt-get install -qy --no-install-recommends chromium-headless-shell fonts-liberation';
/** Playwright brings its own to any other machine, which takes no special rights. */
const fromPlaywright = 'playwright-core install --no-shell chromium';

/** Browser tests need a Chromium. Where there is none to be had, nobody waits for the other steps to learn of it. */
async function installBrowser() {
  const mayInstall = existsSync('/etc/debian_version') && process.getuid?.() === 0;
  const found = findChromium();
  if (found?.endsWith('headless-shell') || (found && !mayInstall)) return;
  console.log('Installing Chromium …');
  let said = '';
  for (const installer of mayInstall ? [fromDebian, fromPlaywright] : [fromPlaywright]) {
    const note = ({ stdout, stderr }: { stdout: string; stderr: string }) => (said += stdout + stderr);
    await promisify(exec)(installer).then(note, note);
    if (findChromium()) return;
  }
  stop(`${said}\n${noChromium}`);
}

/** The native projects are written into a copy, since that rewrites package.json too. */
async function prebuild() {
  const copy = mkdtempSync(join(tmpdir(), 'native-'));
  const leftOut = ['node_modules', 'dist', '.git', '.expo', 'android', 'ios'].map((name) => join(root, name));
  cpSync(root, copy, { recursive: true, filter: (path) => !leftOut.includes(path) });
  symlinkSync(join(root, 'node_modules'), join(copy, 'node_modules'));
  await step('native projects', 'node scripts/nativeProjects.ts', { cwd: copy, env: { CI: '1' } });
  rmSync(copy, { recursive: true });
}

/** As Gradle and Xcode have them packed: Hermes' own compiler shrinks them. */
async function bundlesOfPhones() {
  const bundle = 'expo export -p android -p ios --no-minify --no-bytecode --output-dir dist/phones --max-workers 3';
  if (!(await step('bundles for both phones', bundle))) return;
  if (process.platform === 'linux' && process.arch !== 'x64')
    console.log('- tests on both phones: left out, since there is no Hermes compiler for this machine');
  else await step('tests on both phones', 'node --test "phones/*.test.ts"');
}

const quickChecks = () =>
  Promise.all([
    step('types', 'tsc --noEmit'),
    step('lint', 'oxlint'),
    step('worklets', 'node scripts/worklets/check.ts'),
    step('field kinds', 'node scripts/fieldKinds.ts --check'),
    step('format', 'oxfmt --check'),
  ]);

/** A folder of the unit tests that starts the whole app on both phones, and all the others. */
const firstTests = 'src/app/startup/';
const otherTests = `^(?!.*${firstTests})`;
const unitTests = (name: string, pattern: string, workers: number) =>
  step(name, `${jest} --max-workers=${workers} "${pattern}"`);

async function all() {
  const browser = installBrowser();
  const phones = bundlesOfPhones();
  const [web] = await Promise.all([
    step('bundle for the browser', 'expo export -p web --output-dir dist/web --max-workers 2'),
    // These few compile the app and its libraries for all others, whose workers would each do it at the same time.
    unitTests('unit tests of the start', firstTests, 2).then(() => unitTests('unit tests', otherTests, cores)),
    quickChecks(),
    step('tests of the scripts', 'node --test "scripts/**/*.test.ts"'),
    prebuild(),
    phones,
    browser,
  ]);
  // Alone, since they keep all cores busy by themselves.
  if (web) await step('browser tests', `node scripts/browserTests.ts ${cores}`);
}

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => stop());

const [, , ...given] = process.argv;
const isQuick = given[0] === '--quick';
// A path or one of jest's options: the unit tests alone, with jest's own output.
if (given.length > 0 && !isQuick)
  process.exit(
    spawnSync(process.execPath, ['node_modules/jest/bin/jest.js', ...given], { stdio: 'inherit' }).status ?? 1,
  );

await (isQuick ? quickChecks() : all());

const sum = (which: keyof Result) => results.reduce((total, result) => total + result[which], 0);
process.exitCode = sum('failed') ? 1 : 0;
console.log(`${sum('passed')} passed, ${sum('failed')} failed`);
