/*
 * Runs the app in development with one command: a site, a gateway and the Expo server, all ended
 * together. The arguments are checked first, then two free ports are found, one for the gateway
 * and one for Expo. Without `--site` a local site is started from the chosen seed, and the gateway
 * is told where the site and the Expo server are. Expo's output is read line by line, and its line
 * that it is waiting brings up the welcome text and the browser. A signal or the end of Expo leads
 * to `stop`.
 */
import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { createInterface } from 'node:readline';
import { parseArgs } from 'node:util';
import { seeds, type Seed } from '../site/data/index.ts';
import { startSite } from '../site/server/index.ts';
import { startGateway } from './gateway.ts';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '8200' },
    site: { type: 'string' },
    seed: { type: 'string', default: 'community' },
  },
});

const fail = (message: string): never => {
  console.error(message);
  process.exit(1);
};

if (values.site && !URL.canParse(values.site)) fail(`"${values.site}" is no address. Try --site https://example.com`);
if (!(values.seed in seeds)) fail(`There is no seed "${values.seed}", only ${Object.keys(seeds).join(', ')}.`);

const isFree = (port: number) =>
  new Promise<boolean>((resolve) => {
    const probe = createServer()
      .on('error', () => resolve(false))
      .listen(port, '127.0.0.1', () => probe.close(() => resolve(true)));
  });

/**
 * Tries one port after the other: with 8200 and 8201 taken, 8200 leads to 8202.
 */
async function freePort(from: number): Promise<number> {
  return (await isFree(from)) ? from : freePort(from + 1);
}

const wanted = Number(values.port);
const port = await freePort(wanted);
if (port !== wanted) console.log(`Port ${wanted} is busy, so this takes ${port}.`);
/**
 * The search begins at `port + 1` because `port` was only probed and released. Nothing holds it
 * yet, so it would be found again.
 */
const expoPort = await freePort(port + 1);

const site = values.site ? undefined : await startSite({ seed: values.seed as Seed });
// The login screen then has the member's name and password filled in.
if (site) site.db.settings.demo_credentials = { is: true, ...site.logins.member };
const gateway = await startGateway({
  port,
  site: values.site ? values.site.replace(/\/$/, '') : site!.url,
  isElsewhere: Boolean(values.site),
  app: { server: `http://127.0.0.1:${expoPort}` },
});

// Started directly: a signal to npm or npx would not reach it.
const expo = spawn(process.execPath, ['node_modules/expo/bin/cli', 'start', '--port', String(expoPort)], {
  stdio: ['ignore', 'pipe', 'pipe'],
  env: { ...process.env, BROWSER: 'none' },
});

const phone = `${gateway.url}/phone`;
const welcome = [
  '',
  `  The app        ${phone}`,
  `  The site       ${values.site ?? gateway.url}`,
  ...(site
    ? [
        `  Log in as      ${site.logins.member.username}, password ${site.logins.member.password}`,
        `  administrator  ${site.logins.administrator.username}, password ${site.logins.administrator.password}`,
      ]
    : []),
  '',
  '  Ctrl-C stops everything.',
  '',
].join('\n');

/** What Expo says of a router that the app doesn't use, and of the phones' purchase kit. */
const beside = /Expo Router|\[expo-iap\]/;

for (const input of [expo.stdout, expo.stderr]) {
  createInterface({ input }).on('line', (line) => {
    // Its own address has no site behind it, so ours is printed instead.
    if (line.includes('Waiting on')) {
      console.log(welcome);
      openInBrowser(phone);
    } else if (!beside.test(line)) console.log(line);
  });
}

function openInBrowser(url: string) {
  const opener = { darwin: 'open', win32: 'explorer' }[process.platform as string] ?? 'xdg-open';
  const hasDesktop = process.platform !== 'linux' || process.env.DISPLAY || process.env.WAYLAND_DISPLAY;
  // A missing opener emits `error`, which would end the whole script if nobody listened. `unref`
  // lets this process exit while the opener still runs.
  if (hasDesktop && !process.env.CI)
    spawn(opener, [url], { stdio: 'ignore', detached: true })
      .on('error', () => {})
      .unref();
}

/**
 * Killing Expo sets off its `exit` event, which calls `stop` again. The flag makes the first call
 * decide the exit code.
 */
let isStopping = false;
async function stop(code = 0) {
  if (isStopping) return;
  isStopping = true;
  expo.kill('SIGTERM');
  await Promise.all([gateway.stop(), site?.stop()]);
  process.exit(code);
}
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => void stop());
// The code is null when a signal ended Expo, and that counts as a failure.
expo.on('exit', (code) => void stop(code ?? 1));
