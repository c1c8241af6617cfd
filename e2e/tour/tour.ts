/**
 * Opens every route and looks for what no screen may have. The environment changes it:
 *
 *     TOUR=Group        only the routes whose name matches
 *     PICTURES=1        saves each screen in e2e/out/tour
 *     VIEWPORT=320x568  another size of phone
 *     TEXT=2            text of twice the size
 *     SEED=dark         another site in place of the usual one
 */
import assert from 'node:assert/strict';
import { join } from 'node:path';
import { describe } from 'node:test';
import type { Page, Request } from 'playwright-core';
import { seeds, type Seed } from '../../site/data/index.ts';
import { logIn, onBothPhones, onPhone, turnLayout, until, type Phone } from '../phone.ts';
import { cameToRest, inspect } from './inspect.ts';
import { answerAsPhp, encodeTitles } from './asPhp.ts';
import { findNavigator, goHome, openRoute, routeOnTop } from './navigator.ts';
import { loginStops, readStops, type Stop } from './stops.ts';
import { troubles, type Trouble } from './troubles.ts';

const { TOUR = '', PICTURES, VIEWPORT, TEXT, SEED } = process.env;

interface Options {
  seed?: Seed;
  /** How the requests of each screen are answered. */
  trouble?: Trouble;
  /** Sends the same content in other ways, as PHP may. */
  isLoose?: boolean;
  /** On this phone only. */
  only?: Phone['phone'];
}

/** Gives what waits until the screen has its code and its answers, and has drawn them. */
function watchLoading(page: Page) {
  const open = new Set<Request>();
  page.on('request', (request) => ['xhr', 'fetch', 'script'].includes(request.resourceType()) && open.add(request));
  page.on('requestfinished', (request) => open.delete(request));
  page.on('requestfailed', (request) => open.delete(request));
  page.on('load', () => open.clear());
  return () =>
    until(async () => {
      const wasQuiet = open.size === 0;
      await page.evaluate(cameToRest);
      return wasQuiet && open.size === 0;
    });
}

/** What is found may belong to a transition, so only what outlasts many looks counts. */
async function whatStays(find: () => Promise<string[]>) {
  let found = await find();
  for (let looks = 1; found.length > 0 && looks < 40; looks++) found = await find();
  return found;
}

/** Tells whether there were any. */
async function closeAlerts(page: Page) {
  const answer = page.getByRole('alertdialog').getByRole('button').last();
  let closed = 0;
  for (; await answer.isVisible(); closed++) await answer.click();
  return closed > 0;
}

/** The records that a screen is opened with. A plain text was decoded by whoever opens it. */
const withEncodedTitles = (stop: Stop): Stop => ({
  ...stop,
  params: Object.fromEntries(Object.entries(stop.params ?? {}).map(([name, value]) => [name, encodeTitles(value)])),
});

async function tour(phone: Phone, { seed, trouble, isLoose }: Options) {
  const { page, site } = phone;
  const isUsual = !trouble && seed !== 'empty';
  const pictures = [trouble ?? seed ?? 'usual', phone.phone, VIEWPORT, TEXT]
    .filter(Boolean)
    .join('-')
    .replaceAll(' ', '-');
  const settled = watchLoading(page);
  const faults: string[] = [];
  const crashes: string[] = [];
  page.on('pageerror', ({ message }) => crashes.push(`throws "${message}"`));

  let hasAlerted = false;
  let isTroubled = false;
  if (trouble)
    await page.route(/\/(wp-json|api)\//, (route) => (isTroubled ? troubles[trouble](route) : route.fallback()));

  if (isLoose) {
    // A customer's own services have records of their own.
    await page.route(/\/wp-json\/(?!.*verdino)/, answerAsPhp);
    await page.reload();
  }

  /** The trouble begins with the last step, so that the way there is free. */
  async function open({ route, params, after, press }: Stop, withTrouble: boolean) {
    if (after) await open(after, false);
    isTroubled = withTrouble;
    if (press) await page.getByText(press).or(page.getByLabel(press)).filter({ visible: true }).last().click();
    else await page.evaluate(openRoute, [route, params] as const);
    await settled();
  }

  const isOnTop = async ({ route }: Stop) => (await page.evaluate(routeOnTop)) === route;

  function isExcused(fault: string, stop: Stop) {
    // A record with nothing but its id gives a row with nothing in it.
    if (trouble === 'records with fields missing' && /without a name|is blank/.test(fault)) return true;
    // Either an alert has said why, or the screen shows what another one has loaded, which is gone from an empty site.
    if (fault === 'is blank') return !isUsual && (hasAlerted || (seed === 'empty' && Boolean(stop.after)));
    return fault === 'is still loading' && stop.keepsSpinner;
  }

  async function look(stop: Stop) {
    if (crashes.length > 0) return [];
    if (await closeAlerts(page)) hasAlerted = true;
    // A screen that can't have its record may go back by itself.
    if (!(await isOnTop(stop)) && !isUsual) return [];
    const seen = (await isOnTop(stop)) ? (await page.evaluate(inspect)).faults : ['is not on top'];
    const found = [...seen, ...(isUsual && hasAlerted ? ['shows an alert'] : [])].filter(
      (one) => !isExcused(one, stop),
    );
    if (found.length > 0) await settled();
    return found;
  }

  async function leave(stop: Stop) {
    if (crashes.length > 0 || stop.isDeadEnd || !(await isOnTop(stop))) return [];
    await closeAlerts(page);
    const { wayBack } = await page.evaluate(inspect);
    if (wayBack) await page.mouse.click(wayBack.x, wayBack.y);
    if (!(await isOnTop(stop))) return [];
    await settled();
    return ['has no way back'];
  }

  /** Gives the routes that the navigator has. */
  async function visit(stops: Stop[], arrived: () => Promise<void>) {
    const begin = async () => {
      await arrived();
      await settled();
      return page.evaluate(findNavigator);
    };
    const routes = await begin();
    for (const stop of stops) {
      if (!new RegExp(TOUR).test(stop.route)) continue;
      if (stop.isAlias && (trouble || seed)) continue;
      // There is nothing to press on a site without content.
      if ((stop.press ?? stop.after?.press) && seed === 'empty') continue;

      hasAlerted = false;
      await open(stop, Boolean(trouble));
      const found = await whatStays(() => look(stop));
      if (PICTURES)
        await page.screenshot({ path: join(import.meta.dirname, '../out/tour', pictures, `${stop.route}.png`) });
      found.push(...(await whatStays(() => leave(stop))));
      faults.push(...[...found, ...crashes].map((fault) => `${stop.route} ${fault}`));

      isTroubled = false;
      // A crash takes the navigator with it.
      if (crashes.splice(0).length > 0) await page.reload().then(begin);
      else await page.evaluate(goHome);
    }
    return routes;
  }

  // The member with the most to show, who may also manage everything.
  site.db.members.find(({ username }) => username === site.logins.member.username)!.role = 'administrator';
  site.db.network = seeds.multisite().network;
  const usualStops = await readStops(new URL(page.url()).origin);
  const stops = isLoose ? usualStops.map(withEncodedTitles) : usualStops;

  await turnLayout(phone);
  const routes = await visit(loginStops, () => page.locator('input[type=password]').waitFor());
  await logIn(phone);
  routes.push(...(await visit(stops, () => page.getByRole('tab').first().waitFor())));

  const known = new Set(['Auth', 'noAuth', 'Main', ...[...loginStops, ...stops].map(({ route }) => route)]);
  // The More menu numbers the copies of routes that it gives its entries.
  const unknown = routes.filter((route) => !known.has(route) && !/\d$/.test(route));
  faults.push(...unknown.map((route) => `${route} is no stop of the tour`));
  assert.ok(faults.length === 0, faults.join('\n'));
}

/** A tour takes minutes, and waits half of the time: so it has a file of its own, where both phones run side by side. */
export function onTour(name: string, { seed = SEED as Seed | undefined, only, ...options }: Options = {}) {
  const [width, height] = VIEWPORT?.split('x').map(Number) ?? [];
  const viewport = width && height ? { width, height } : undefined;
  const story = (phone: Phone) => tour(phone, { seed, ...options });
  const setting = { seed, viewport, traits: TEXT ? { text: TEXT } : undefined, minutes: 15 };
  if (only) onPhone(only, `The tour ${name}`, story, setting);
  else void describe(`The tour ${name}`, { concurrency: 2 }, () => onBothPhones(`The tour ${name}`, story, setting));
}

export const onTroubledTour = (trouble: Trouble) => onTour(`with ${trouble}`, { trouble });
