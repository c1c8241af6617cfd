/*
 * Plays stories of members and guests on an imitated phone that runs the exported bundle against
 * an example site started for the test. playOn registers them as tests: each gets a site and a
 * phone of its own, joined with the screen in a Scene, and both are stopped afterwards. A story
 * acts through the screen or the app's navigator, then checks what is shown or which requests the
 * site has received. What gathers in phone.faults fails a story at its end, except that
 * openEveryScreen empties that list after each stop and reports by route. The bundle has to be in
 * dist/phones beforehand.
 */
import assert from 'node:assert/strict';
import { execFile } from 'node:child_process';
import { globSync } from 'node:fs';
import { test } from 'node:test';
import { promisify } from 'node:util';
import { loginStops, readStops, type Stop } from '../e2e/tour/stops.ts';
import { seeds } from '../site/data/index.ts';
import { startSite, type Site } from '../site/server/index.ts';
import type { Os } from './installed/members.ts';
import { findNavigator } from './navigator.ts';
import { createCamera } from './picture.ts';
import { readInstalled, siteOfBuild, startPhone, type Phone } from './phone.ts';
import type { Look } from './native/reactNative.ts';
import { textOf } from './native/view.ts';
import { findUnseen } from './unseen.ts';
import { useScreen, type Screen } from './screen.ts';
import { isKnown } from './texts.ts';

/** Hermes' compiler for this machine. */
const compilers = { linux: 'linux64-bin', darwin: 'osx-bin', win32: 'win64-bin' } as Record<string, string>;
/**
 * On a platform that the table lacks, the path holds "undefined". Then only the Hermes test fails,
 * since no story uses the compiler.
 */
const compiler = `node_modules/hermes-compiler/hermesc/${compilers[process.platform]}/hermesc`;

/** PICTURES=360x640 takes them of a small phone, and PICTURES=rtl of one that is read from right to left. */
const pictured = process.env['PICTURES'] ?? '';
/**
 * Takes runs of three or more digits: "360x640" gives 360 and 640, while "rtl" or nothing leaves
 * 390 and 844. Only the story of every screen uses this size.
 */
const [width = 390, height = 844] = (pictured.match(/\d{3,}/g) ?? []).map(Number);

const options = { timeout: 15 * 60_000 };
/** One fault may show on every screen. */
const MANY = 5;

interface Scene {
  site: Site;
  phone: Phone;
  screen: Screen;
}

/**
 * Needs the login screen. It ends with a look for the first post, so that the stories that build
 * on it navigate only once the member is in.
 */
async function logIn({ site, screen }: Scene) {
  await screen.type('Username or email', site.logins.member.username);
  await screen.type('Password', site.logins.member.password);
  await screen.press('Login');
  await screen.see(/^The heroic tomato/);
}

async function readAndWrite(scene: Scene) {
  // Taken out of the screen, these are called without it as `this`, so the functions of useScreen
  // have to work unbound.
  const { find, see, gone, press, type, write, goBack } = scene.screen;
  await logIn(scene);
  await press('Comment');
  await see('Expand editor');
  await goBack();
  await gone('Expand editor');

  await press('More');
  await press('Messages');
  await press('Jonas Weber');
  await see('That one is a feature.');
  await write('I knew it.');
  await press('Send');
  await see('I knew it.');
  // The text on the screen could come from the app alone. This proves that the site got the
  // message, and got it once.
  assert.equal(scene.site.sent('POST tessarine/v1/messages').length, 1);
  await goBack();
  await see('Archived');
  await goBack();

  await press('Courses');
  await type('Search', 'Winter salads');
  await press('Download course');
  await see('Downloaded');
  await press('Winter salads');
  await press('What you know by now');
  await press('A bit of everything');
  await press('Start Quiz');
  await see(/^Question 1 of/);
  // The header of a quiz leads to its course, Android's button to the lesson.
  for (let backs = 0; backs < 4 && !find('Notifications'); backs++) await goBack();

  await press('More');
  await press('Settings');
  await press('Logout');
  await see('Login');
}

async function pickDate(scene: Scene) {
  const { site, phone, screen } = scene;
  await logIn(scene);
  findNavigator(phone).navigate('EditXprofile');
  await screen.press('My garden');
  await screen.pickNextDay('Gardening since');
  await screen.press('Save');
  const [saved] = site.sent('POST tessarine/v1/xprofile/update');
  // The site gets the day with a midnight time. If nothing was sent, `saved` is undefined and this
  // fails as a comparison instead of throwing a TypeError.
  assert.equal(saved?.body.fields[0].value, '2024-03-15 00:00:00');
}

async function changePhoto(scene: Scene) {
  const { site, phone, screen } = scene;
  await logIn(scene);
  findNavigator(phone).navigate('PhotoXprofile');
  await screen.press('Upload Photo');
  // Only Android asks first where the photo comes from.
  if (phone.os === 'android') await screen.press('Gallery');
  await screen.press('Choose');
  assert.equal(site.sent('POST tessarine/v1/members/:id/avatar').length, 1);
}

/** Both phones lay texts out in ways that no browser shows. */
async function measureTexts(scene: Scene) {
  const { site, phone, screen } = scene;
  const { boxOf, spansIn } = phone.views;
  const open = async (route: string, id: number) => {
    // The phone's own JSON builds the params, so the app gets an object made with its own globals
    // instead of the test's.
    findNavigator(phone).navigate(route, phone.global['JSON'].parse(JSON.stringify({ id })));
    await phone.rest();
  };
  await logIn(scene);
  // Found by its content, so its id may change, but the example data has to keep an activity with
  // a caption.
  await open('ActivitySingleScreen', site.db.activity.find(({ content }) => content.includes('wp-caption'))!.id);
  await screen.press('Read More');
  const [, number] = boxOf(await screen.see('1.'));
  const [, item] = boxOf(await screen.see(/^They fly/));
  // Compares the tops of both boxes: 200 beside 203 passes, 200 beside 204 fails.
  assert.ok(Math.abs(number - item) < 4, `A list has its number at ${number} beside a text at ${item}`);
  const { window } = phone.look;
  // Phones don't know the shape of a drawing.
  const shapes = { 'The meadow': 4 / 3, 'A willow leaf': 16 / 9, 'The jars': 4 / 3, 'The hills': 4 / 3 };
  for (const [picture, shape] of Object.entries(shapes)) {
    const [x, y, width, height] = boxOf(await screen.see(picture));
    // The picture has to lie within the window's sides and keep its shape. For 4 / 3, a box of 320
    // × 240 passes, while 320 × 200 gives 1.6 and fails.
    const isWhole = x >= 0 && x + width <= window.width && Math.abs(width / height - shape) < 0.1;
    assert.ok(isWhole, `"${picture}" takes ${width} × ${height} from ${x} on`);
    assert.ok(y < 3 * window.height, `"${picture}" stands ${y} below the top`);
  }

  await open('CoursesSingleScreen', 3001);
  const heading = await screen.see('To take along');
  const [, , , height] = boxOf(heading);
  const [{ size } = { size: 0 }] = spansIn(heading);
  // Letters of size 20 need a box more than 24 high.
  assert.ok(height > 1.2 * size, `A heading of ${size} has a line of ${height}`);
}

async function openUnseenApp({ phone, screen }: Scene) {
  await phone.rest();
  // Any text drawn before the app is opened fails here, so the login seen below comes from opening
  // it.
  assert.equal(phone.views.all().map(textOf).join(''), '');
  phone.open();
  await screen.see('Login');
}

async function followLinks(scene: Scene) {
  const { phone, screen } = scene;
  const link = `${siteOfBuild}/journal/journal-1/`;
  const opens = () =>
    screen.until('the post', () => findNavigator(phone).getCurrentRoute()?.name === 'BlogSingleDeeplink');
  await logIn(scene);
  phone.follow(link);
  await opens();
  await phone.rest();
  phone.openAnew(link);
  // The post of the first link may still be the current route, which would satisfy the check below
  // too early.
  await phone.rest();
  await opens();
}

async function readAsGuest({ screen }: Scene) {
  await screen.press('Continue without logging in');
  await screen.see(/^The heroic tomato/);
  // Makes sure that the button isn't there yet, so that seeing it below is the work of the press.
  await screen.gone('login_button');
  await screen.pressUntouched('Like');
  await screen.see('login_button');
}

async function openEveryScreen(scene: Scene) {
  const { site, phone, screen } = scene;
  const faults: string[] = [];
  const unseen: string[] = [];
  await using camera = pictured ? await createCamera(phone, site.url, pictured) : undefined;

  async function visit(stops: Stop[]) {
    const navigator = findNavigator(phone);
    // Taken anew for each round of stops: first the state at the login, later the member's home.
    // Every stop starts from it, so none depends on the one before.
    const home = navigator.getRootState();
    async function open({ route, params = {}, after, press }: Stop) {
      // Goes through the chain of `after` first, since a stop that is reached by a press needs the
      // screen that holds its button.
      if (after) await open(after);
      if (press) await screen.press(press);
      else navigator.navigate(route, phone.global['JSON'].parse(JSON.stringify(params)));
      await screen.until(route, () => navigator.getCurrentRoute()?.name === route);
      await phone.rest();
    }
    // A crash leaves nothing on the screen.
    const isOver = () => faults.length === MANY || phone.views.all().length === 0;
    for (const stop of stops) {
      if (isOver()) continue;
      // A stop that doesn't open is noted, and the round goes on. Its message lands behind the
      // app's own faults, so the app's first one is reported if there is any.
      await open(stop).catch((error: Error) => phone.faults.push(error.message));
      await camera?.takePicture(stop.route);
      // The first one brings the others about. Some leave nothing on the screen without a word.
      const [fault = phone.views.all().length === 0 && 'left nothing on the screen'] = phone.faults.splice(0);
      const nameless = screen.findNameless().map(({ name, props }) => `${name} ${JSON.stringify(props).slice(0, 300)}`);
      if (nameless.length) faults.push(`${stop.route} has for screen readers no name on ${nameless.join('\n')}`);
      const unknown = screen.names().filter((name) => !isKnown(name));
      if (unknown.length) faults.push(`${stop.route} has names that aren't in the app's texts: ${unknown.join(' | ')}`);
      unseen.push(...findUnseen(phone).map((one) => `${stop.route} ${one}`));
      if (fault) faults.push(`${stop.route} ${fault}`);
      if (!isOver()) navigator.resetRoot(home);
    }
  }

  await screen.see('Login');
  await visit(loginStops);
  // The member with the most to show, who may also manage everything.
  site.db.members.find(({ username }) => username === site.logins.member.username)!.role = 'administrator';
  // Role and network are changed before the login, so that the app already meets them when it
  // loads the member's data.
  site.db.network = seeds.multisite().network;
  await logIn(scene);
  await visit(await readStops(siteOfBuild));
  assert.ok(faults.length + unseen.length === 0, [...faults, unseen.join('\n')].join('\n\n'));
}

/** Runs the bundle that a phone would get, on an imitation of that phone's native side. */
export function playOn(os: Os) {
  // Without a bundle, the message itself serves as the path, so the failure to read it says what
  // is missing.
  const [bundle = `no bundle for ${os} in dist/phones`] = globSync(`dist/phones/_expo/static/js/${os}/*.js`);

  const installed = readInstalled(os);

  const play = (name: string, story: (scene: Scene) => Promise<void>, look?: Partial<Look>) =>
    void test(`${name} (${os})`, options, async () => {
      const site = await startSite();
      // Set before the phone starts, so that site and phone agree on the direction from the first
      // request on.
      site.db.settings.rtl_enabled = Boolean(look?.isRtl);
      const phone = await startPhone(installed, bundle, site.url, look);
      try {
        await story({ site, phone, screen: useScreen(phone) });
        // Lets what the story left running come to its end, so that late faults are counted too.
        await phone.rest();
        assert.deepEqual(phone.faults, []);
      } finally {
        await Promise.all([phone.stop(), site.stop()]);
      }
    });

  // Not into /dev/null: the compiler replaces the file that it is given.
  const compiled = promisify(execFile)(compiler, [
    '-emit-binary',
    '-O0',
    '-w',
    '-out',
    `dist/phones/${os}.hbc`,
    bundle,
  ]);
  // Until its test comes, nobody waits for it.
  compiled.catch(() => undefined);

  play('a member reads, writes, takes a course along and leaves', readAndWrite);
  play("a member picks a date with the phone's own picker", pickDate);
  play('a member chooses a new profile photo', changePhoto);
  play('texts are laid out as their authors meant them', measureTexts);
  play('an app that a push has started unseen opens when somebody looks', openUnseenApp, { appState: 'background' });
  if (os === 'android') play('a link opens its post, also in a new window', followLinks);
  if (os === 'android') play("a guest's screen reader presses nothing that needs an account", readAsGuest);
  play('a member logs in from right to left', logIn, { isRtl: true });
  const window = { width, height, scale: 3, fontScale: 1 };
  play('every screen opens', openEveryScreen, { window, isRtl: pictured.includes('rtl'), isHeard: true });
  void test(`Hermes can compile the bundle (${os})`, options, async () => {
    // Awaits the promise itself, not the one that catch returned, so a failed compilation still
    // fails this test.
    await compiled;
  });
}
