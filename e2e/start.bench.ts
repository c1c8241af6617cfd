/*
 * Measures what starting the built web app costs and keeps code that can wait out of it. Sizes and
 * contents are read from the build folder on disk, while the module counts come from a real page
 * that is reloaded with a counter in place. The start files are the scripts that index.html names;
 * source maps tell which modules they hold, and plain text searches cover the code listed by its
 * wording. The build has to exist beforehand, with a map beside each script.
 */
import assert from 'node:assert/strict';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Page } from 'playwright-core';
import { tell } from '../scripts/measures.ts';
import { logIn, onPhone, webBuild } from './phone.ts';

/** Counts the modules that run: the bundle hands each one's code to `__d`. */
const countModules = (page: Page) =>
  page.addInitScript(() => {
    type Run = (...args: unknown[]) => void;
    let define: Run;
    const counting = (factory: Run, ...rest: unknown[]) =>
      define(
        (...args: unknown[]) => {
          // Counted when a module's code runs, not when it is defined, so modules that are merely
          // in the bundle don't add to it. The attribute belongs to the document, so a reload
          // starts again from 0.
          document.documentElement.dataset.modules = String(Number(document.documentElement.dataset.modules ?? 0) + 1);
          factory(...args);
        },
        ...rest,
      );
    // Has to be in place before the bundle runs. The bundle's own assignment of `__d` then lands
    // in the setter, and whoever reads `__d` gets the counting wrapper instead.
    Object.defineProperty(window, '__d', {
      get: () => counting,
      set(given: Run) {
        define = given;
      },
    });
  });

async function modulesUntil(page: Page, selector: string): Promise<number> {
  await page.reload({ waitUntil: 'commit' });
  // Yields null or undefined until the element is there, and then the count as text from that same
  // look at the page. Modules that run afterwards are left out.
  const counted = await page.waitForFunction(
    (shown) => document.querySelector(shown) && document.documentElement.dataset.modules,
    selector,
  );
  return Number(await counted.jsonValue());
}

/** What a start doesn't need, by the paths of its modules. */
const lateModules = {
  'the features’ screens': /^\/src\/(?!navigation\/).*\/screens\//,
  'the customer’s screens': /^\/src\/custom\/(?!bible\/tabs\/|verdino\/registry).*\.tsx$/,
  'the editor': /^\/src\/content\/editor\//,
  'the editor’s page': /editor-?page/i,
  'the players': /^\/src\/content\/players\/.*\.tsx$/,
  'the realtime client': /\/pusher-js\//,
  'the HTML renderer': /\/@native-html\//,
  'the list library': /\/flash-list\//,
  'the sorting library': /\/react-native-sortables\//,
  'the zip library': /\/fflate\//,
  'the database': /\/expo-sqlite\//,
};

const folder = join(webBuild, '_expo/static/js/web');

/** The modules in one file of the build, which `npm run bench` exports with source maps. */
function modulesOf(file: string) {
  const { sections } = JSON.parse(readFileSync(join(folder, `${file}.map`), 'utf8')) as {
    sections: { map: { sources: string[] } }[];
  };
  // The map is an indexed one, with a list of sources in each section, so the lists are joined
  // into one.
  return sections.flatMap(({ map }) => map.sources);
}

/** More of the customer's code, each by a text that only it holds. */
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
  const html = readFileSync(join(webBuild, 'index.html'), 'utf8');
  const all = readdirSync(folder).filter((file) => file.endsWith('.js'));
  // The slash and the closing quote make the whole name count: `b.js` isn't found in `/a-b.js"`.
  const atStart = all.filter((file) => html.includes(`/${file}"`));
  const files = atStart.map((file) => readFileSync(join(folder, file)));
  // Each file is compressed by itself, so text that two files share is counted in both.
  const size = files.reduce((sum, file) => sum + gzipSync(file).length, 0);
  tell('The browser’s start files, gzipped', Math.round(size / 1000), 1000, ' KB');

  // An init script takes effect from the next load on, which is the reload in modulesUntil.
  await countModules(page);
  tell('Modules that run before the login screen', await modulesUntil(page, '[type=password]'), 1600, '');
  await logIn(phone);
  tell('Modules that run before a member’s first screen', await modulesUntil(page, '[role=tab]'), 1800, '');

  const [early, anywhere] = [atStart.flatMap(modulesOf), all.flatMap(modulesOf)];
  for (const [name, path] of Object.entries(lateModules)) {
    // By the first pattern `/src/forums/screens/List.tsx` is late, while
    // `/src/navigation/screens/List.tsx` is not, because the lookahead leaves that folder out.
    const isLate = (module: string) => path.test(module);
    // Without this, a pattern that no longer fits any path would let the next check pass for
    // nothing.
    assert.ok(anywhere.some(isLate), `The build has no module of ${name}`);
    // Comparing with an empty list, rather than asking for a yes or no, makes a failure show the
    // paths of the modules concerned.
    assert.deepEqual(early.filter(isLate), [], `Put ${name} behind an import()`);
  }
  for (const [name, text] of Object.entries(lateCustomCode))
    assert.ok(!files.some((file) => file.includes(text)), `Put the ${name} behind an import()`);
});
