import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { createRequire } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setImmediate } from 'node:timers/promises';
import { Worker } from 'node:worker_threads';
import { describe, startHermes } from './hermes.ts';
import { readExpoModules } from './installed/expo.ts';
import type { Os } from './installed/members.ts';
import { readReactNative } from './installed/reactNative.ts';
import { createDatabases } from './native/database.ts';
import { installExpo } from './native/expo.ts';
import { createFileSystem } from './native/files.ts';
import { createNetwork } from './native/network.ts';
import { createExpoAnswers } from './native/expoAnswers.ts';
import { createAnswers, installModules, type Look } from './native/reactNative.ts';
import { installStorage } from './native/storage.ts';
import { installViews } from './native/views.ts';
import { installWorklets } from './native/worklets.ts';

/** The address that the bundle holds. */
export const siteOfBuild: string = JSON.parse(readFileSync('build/orvane.json', 'utf8')).server_url;

/** So long nothing at all may happen on the screen while someone waits for it. */
const STUCK = 60_000;

/** All native code that is linked into one phone's app. */
export function readInstalled(os: Os) {
  const { views, ...reactNative } = readReactNative(os);
  const expoModules = readExpoModules(os);
  for (const [name, module] of expoModules)
    for (const view of ['', ...[...module.views.keys()].map((one) => `_${one}`)])
      views.add(`ViewManagerAdapter_${name}${view}`);
  return { os, views, ...reactNative, expoModules };
}

/** Starts the app from a bundle as a phone does, on the site at that address. */
export async function startPhone(
  installed: ReturnType<typeof readInstalled>,
  bundle: string,
  site: string,
  given: Partial<Look> = {},
) {
  const { os, modules, expoModules } = installed;
  const folder = mkdtempSync(join(tmpdir(), 'phone-'));
  /** What the app did that no phone would stand. */
  const faults: string[] = [];
  let event = Promise.withResolvers<void>();
  const wake = () => {
    event.resolve();
    event = Promise.withResolvers();
  };
  const onFault = (fault: string) => {
    faults.push(fault);
    wake();
  };

  const watcher = new Worker(new URL('watch.ts', import.meta.url), { workerData: bundle });
  await once(watcher, 'message');
  watcher.on('message', onFault);
  const onRejection = (error: unknown) => onFault(`left a promise rejected: ${describe(error)}`);
  process.on('unhandledRejection', onRejection);

  const hermes = startHermes(onFault);
  const { global, call, run } = hermes;

  const window = { width: 390, height: 844, scale: 3, fontScale: 1 };
  const look: Look = { window, appState: 'active', isRtl: false, isHeard: false, ...given };
  const callable: Record<string, () => any> = {};
  const emit = (event: string, details: unknown) =>
    call(() => callable['RCTDeviceEventEmitter']!().emit(event, details));

  const { getConfig } = createRequire(import.meta.url)('@expo/config');
  const { exp: manifest } = getConfig(process.cwd(), { isPublicConfig: true, skipPlugins: true });

  const views = installViews(hermes, installed, look, wake);
  const network = createNetwork(hermes, emit, siteOfBuild, site);
  installModules(hermes, modules, {
    ...createAnswers(hermes, os, views, emit, look),
    Networking: network[os],
  });
  const files = createFileSystem(hermes, folder);
  const databases = createDatabases(files.databases);
  installExpo(
    hermes,
    expoModules,
    { ...createExpoAnswers(os, manifest), FileSystem: files.answers, ExpoSQLite: databases.answers },
    { FileSystem: files.classes, ExpoSQLite: databases.classes, ExpoFetchModule: network.classes },
  );
  installWorklets(hermes);
  installStorage(hermes);

  Object.assign(global, {
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: string, module: () => object) => (callable[name] = module),
    /** What React Native reports, also if one of the app's own screens catches it. */
    RN$handleException(error: unknown) {
      onFault(`threw ${describe(error)}`);
      return true;
    },
    /** LOG=1 shows what the app writes into the phone's log. */
    nativeLoggingHook: (text: string) => process.env['LOG'] && console.log(text),
  });

  call(() => run(readFileSync(bundle, 'utf8'), bundle));
  let rootTag = 11;
  const openWindow = () =>
    call(() => callable['AppRegistry']!().runApplication('tqApp', { rootTag, initialProps: {}, fabric: true }, 0));
  openWindow();

  return {
    os,
    look,
    global,
    faults,
    views,
    emit,
    /** Somebody opens the app that was started unseen. */
    open() {
      look.appState = 'active';
      emit('appStateDidChange', { app_state: look.appState });
    },
    /** Somebody presses a link to the app. */
    follow(link: string) {
      look.link = link;
      emit('url', { url: link });
    },
    /** Android closes the window and keeps the script running, until a link opens the next window. */
    openAnew(link: string) {
      call(() => global['RN$stopSurface'](rootTag));
      look.link = link;
      rootTag += 10;
      openWindow();
    },
    /** Waits until the app has nothing more to do: no request, no work of React's, no short timer. */
    async rest() {
      const end = performance.now() + STUCK;
      for (let quiet = 0; quiet < 3; quiet++) {
        await setImmediate();
        if (hermes.pending.size > 0) quiet = -1;
        if (performance.now() > end) throw new Error(`The app never rests: ${[...hermes.pending.values()].join('\n')}`);
      }
    },
    /** Waits until something is drawn, or goes wrong. */
    async whenChanged(waitedFor: () => string) {
      const stuck = Promise.withResolvers<never>();
      const timer = setTimeout(() => stuck.reject(new Error(waitedFor())), STUCK);
      await Promise.race([event.promise, stuck.promise]).finally(() => clearTimeout(timer));
    },
    async stop() {
      hermes.stop();
      process.off('unhandledRejection', onRejection);
      watcher.postMessage('stop');
      await once(watcher, 'exit');
      rmSync(folder, { recursive: true });
    },
  };
}

export type Phone = Awaited<ReturnType<typeof startPhone>>;
