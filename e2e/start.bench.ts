import assert from 'node:assert/strict';
import { gzipSync } from 'node:zlib';
import type { Page } from 'playwright-core';
import { tell } from '../scripts/measures.ts';
import { logIn, onPhone } from './phone.ts';

/** Counts the modules that run: the bundle hands each one's code to `__d`. */
const countModules = (page: Page) =>
  page.addInitScript(() => {
    type Run = (...args: unknown[]) => void;
    let define: Run;
    const counting = (factory: Run, ...rest: unknown[]) =>
      define(
        (...args: unknown[]) => {
          document.documentElement.dataset.modules = String(Number(document.documentElement.dataset.modules ?? 0) + 1);
          factory(...args);
        },
        ...rest,
      );
    Object.defineProperty(window, '__d', {
      get: () => counting,
      set(given: Run) {
        define = given;
      },
    });
  });

async function modulesUntil(page: Page, selector: string): Promise<number> {
  await page.reload({ waitUntil: 'commit' });
  const counted = await page.waitForFunction(
    (shown) => document.querySelector(shown) && document.documentElement.dataset.modules,
    selector,
  );
  return Number(await counted.jsonValue());
}

/** Libraries that few screens need, each by a text that only its own code holds. */
const lateLibraries = {
  'react-native-sortables': 'enableActiveItemSnap',
  fflate: 'invalid zip data',
  'expo-sqlite': 'SQLiteDatabase',
  'pusher-js': 'pusher:connection_established',
  'the editor’s page': 'ProseMirror',
  'the HTML renderer': 'TRenderEngine',
  'the list library': 'RecyclerViewManager',
};

/** The same for the customer's code, of which a start needs only the entry, the filters and the tab bar. */
const lateCustomCode = {
  'Bible book table': 'The Song of Solomon',
  'Bible book groups': '10 Last Things',
  'Bible books screen': 'Hear the Word Audio Bible',
  'Bible reader': 'Previous verse',
  'Bible search': 'Data Not Found in selected bible version',
  'Verdino cards': 'Textile Designer Community',
  'Verdino screens': 'No Post Found!',
  'Verdino film player': 'Forward 10 seconds',
  'Verdino link signing': 'bcdn_token=',
};

onPhone('ios', 'What a start costs', async (phone) => {
  const { page } = phone;
  const html = await (await page.request.get(page.url())).text();
  const files = await Promise.all(
    [...html.matchAll(/<script src="(.+?)"/g)].map(async ([, path]) =>
      (await page.request.get(new URL(path!, page.url()).href)).body(),
    ),
  );
  const size = files.reduce((sum, file) => sum + gzipSync(file).length, 0);
  tell('The browser’s start files, gzipped', Math.round(size / 1000), 1000, ' KB');

  await countModules(page);
  tell('Modules that run before the login screen', await modulesUntil(page, '[type=password]'), 1600, '');
  await logIn(phone);
  tell('Modules that run before a member’s first screen', await modulesUntil(page, '[role=tab]'), 1800, '');

  const early = Object.entries({ ...lateLibraries, ...lateCustomCode }).filter(([, text]) =>
    files.some((file) => file.includes(text)),
  );
  assert.deepEqual(
    early.map(([name]) => name),
    [],
    'code that belongs behind an import()',
  );
});
