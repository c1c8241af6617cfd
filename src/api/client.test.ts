/*
 * Runs the API client against a local HTTP server, so that headers, statuses, pages and broken
 * connections really cross the wire. A test plants answers with `site.fail` or headers in
 * `site.signals`, calls the client, and then looks at `site.requests` for what went out and at
 * `heard` for the listeners that were called. The server is shared by all tests, while
 * `beforeEach` empties the records, sets the listeners anew and builds a new client. Time stands
 * still at `now` unless a test moves it.
 */
import { EventEmitter, once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import * as phone from '@/platform/os';
import { gifService } from '../../site/data/gifService';
import { startSite, type Site } from '../../site/server';
import * as api from './index';

/**
 * Jest moves `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with `mock`. The set holds the reasons still active, so it is empty again only if
 * each one was released under the same reason.
 */
const mockAwakeFor = new Set<string>();
jest.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: async (reason: string) => void mockAwakeFor.add(reason),
  deactivateKeepAwake: async (reason: string) => void mockAwakeFor.delete(reason),
}));

let site: Site;
let client: api.SiteApiClient;
/**
 * The time that `Date.now` gives. It grows from test to test and never starts over.
 */
let now: number;

beforeAll(async () => {
  site = await startSite();
});
afterAll(() => site.stop());

/** Whom the client calls, and with what. */
const heard: unknown[][] = [];
/**
 * Makes a listener that notes its name and its arguments in `heard`. A call without arguments
 * leaves just the name, as in `['expire']`.
 */
const hear =
  (name: string) =>
  (...facts: unknown[]) =>
    void heard.push([name, ...facts]);

beforeEach(() => {
  // Far enough on that no signal of an earlier test keeps one back.
  now = (now ?? Date.now()) + 3_600_000;
  // The function reads `now` at each call, so a test moves the clock by assigning to it.
  jest.spyOn(Date, 'now').mockImplementation(() => now);
  // Emptied in place, because the listeners made by `hear` push into this very array.
  heard.length = 0;
  site.requests.length = 0;
  resetExternalCodeSetup();
  // `getApi` gives back the same client while the address stays the same. Asking for another
  // address first forces a new one, so that decorators added by one test don't reach the next.
  api.getApi({ server_url: 'elsewhere' });
  client = api.getApi({ server_url: site.url });
  api.setCustomHeaders({});
  api.setIsViewingUserId(undefined);
  api.setOnExpireListener(hear('expire'));
  api.setMaintenanceModeListener(hear('maintenance on'));
  // Left unset, since it would be called for nearly every reply and fill `heard` in tests that
  // aren't about it.
  api.setMaintenanceModeDisabledListener(undefined);
  api.setOnNotificationChangeListener(hear('notifications'));
  api.setOnMessageChangeListener(hear('messages'));
  api.setOnViewAsSwitchListener(hear('view as'));
  api.setRestNoRouteListener(hear('no route'));
  api.setOnNewPushLiveListener(hear('push live'));
});
afterEach(() => {
  jest.restoreAllMocks();
  // The names are deleted one by one because the server goes on using the same object. A header
  // left here would come with the replies of later tests.
  for (const name of Object.keys(site.signals)) delete site.signals[name];
});

// Runs once with a success and once with a failure, as the phone must be let go in both cases.
test.each([{ body: {} }, { status: 500, code: 'x' }])('an upload keeps the phone awake until it ends', async (end) => {
  const route = 'POST tessarine-app/learndash/v1/assignments/7/upload';
  const mend = site.fail(route, end);
  // Holds the reply back. Once `arrived` resolves, the upload is surely under way, and the phone
  // can be checked in the middle of it.
  const held = site.hold(route);
  const file = { uri: 'file:///film.mp4', name: 'film.mp4', type: 'video/mp4' };
  const ended = client.uploadAssignment(file, 7).promise.catch(() => {});
  await held.arrived;
  expect(mockAwakeFor.size).toBe(1);
  await held.release();
  await ended;
  expect(mockAwakeFor.size).toBe(0);
  mend();
});

const forums = 'GET tessarine/v1/forums';

/** One request for the forums, that the site answers with this status, error code and headers. */
const ask = async (status: number, code: string, headers: Record<string, string>) => {
  // The headers stay set after this call, so later calls in the same test send them too.
  Object.assign(site.signals, headers);
  const mend = site.fail(forums, status === 200 ? { body: [] } : { status, code });
  await client.fetchForums().catch(() => {});
  mend();
};

/**
 * A function, because the table below is built before `beforeAll` has started the site and there
 * is no address yet. The expected calls are functions for the same reason.
 */
const url = () => `${site.url}/wp-json/tessarine/v1/forums`;

// Each row has a title, the status, the error code, the signal headers and the calls expected. The
// rows also fix where a header counts: a lost login is told with 200 and 404 but not with 500.
// Counts are read from their leading digits, so `3 new` is 3, while `none` and an empty text tell
// nothing.
test.each<[string, number, string, Record<string, string>, () => unknown[][]]>([
  ['unread notifications', 200, '', { 'tqp-unread-notifications': '7' }, () => [['notifications', 7, url()]]],
  ['unread messages', 200, '', { 'tqp-unread-messages': '3 new' }, () => [['messages', 3, url()]]],
  ['a count without a number', 200, '', { 'tqp-unread-messages': 'none', 'tqp-unread-notifications': '' }, () => []],
  ['a lost login', 200, '', { 'tqapp-logged-in': 'no' }, () => [['expire']]],
  ['a lost login on a missing page', 404, 'x', { 'tqapp-logged-in': 'no' }, () => [['expire']]],
  ['a login header on a failure', 500, 'x', { 'tqapp-logged-in': 'no' }, () => []],
  ['a refused login', 401, 'rest_not_logged_in', {}, () => [['expire']]],
  ['a suspended member', 403, 'tqapp_rest_user_suspended', {}, () => [['expire']]],
  ['another refusal', 403, 'rest_forbidden', {}, () => []],
  ['maintenance', 200, '', { 'x-tessarine-app-maintenance-mode': 'yes' }, () => [['maintenance on']]],
  ['maintenance on a failure', 503, 'x', { 'x-tessarine-app-maintenance-mode': 'yes' }, () => []],
  ['a view-as switch', 200, '', { 'tqapp-switched-user': '12' }, () => [['view as', '12']]],
  [
    'push live',
    200,
    '',
    { 'app-update': '12/2.2.91', 'app-update-android': 'a' },
    () => [['push live', '12/2.2.91', 'a']],
  ],
  ['half of push live', 200, '', { 'app-update': '12/2.2.91' }, () => []],
  ['a missing route', 404, 'rest_no_route', {}, () => [['no route']]],
])('the site signals %s', async (_what, status, code, headers, expected) => {
  await ask(status, code, headers);
  expect(heard).toEqual(expected());
});

test('signals that would come with every reply are held back for a while', async () => {
  // Puts the clock back afterwards, so the seconds in the lists below all count from the same
  // start and don't add up.
  const at = async (second: number, status: number, code: string, headers = {}) => {
    const start = now;
    now += second * 1000;
    await ask(status, code, headers);
    now = start;
  };
  const loggedOut = { 'tqapp-logged-in': 'no' };
  // Four replies within 31 seconds make two calls: the first is told at once, and one more by
  // second 31.
  for (const second of [0, 10, 30.9, 31]) await at(second, 200, '', loggedOut);
  expect(heard).toEqual([['expire'], ['expire']]);

  heard.length = 0;
  // A lost login is told on a 404 too, so the header would mix `expire` into the calls counted
  // next.
  delete site.signals['tqapp-logged-in'];
  // The wait isn't a fixed one. These five replies make two calls and the one at 180 makes the
  // third, whereas a steady wait of 60 seconds would tell a third at 120, and one of 120 seconds
  // would still hold 180 back.
  for (const second of [0, 30, 60, 120, 179]) await at(second, 404, 'rest_no_route');
  expect(heard).toEqual([['no route'], ['no route']]);
  await at(180, 404, 'rest_no_route');
  expect(heard).toHaveLength(3);

  heard.length = 0;
  // Five minutes on, so that the calls above no longer hold anything back.
  now += 300_000;
  const mend = site.fail(({ path }) => /topics|members/.test(path), { status: 404, code: 'rest_no_route' });
  for (const fetch of [() => client.fetchTopic(null, { topicId: 1 }), () => client.fetchMembers({})]) {
    // Nor is one that was missing at the same time.
    for (const seconds of [0, 30]) {
      // Here the clock isn't put back: the topic is asked for at 0 and 30 seconds, the members at
      // 30 and 60, and once more at 120. These five fetches make two calls in all.
      now += seconds * 1000;
      await fetch().catch(() => {});
    }
  }
  now += 60_000;
  await client.fetchMembers({}).catch(() => {});
  mend();
  expect(heard).toEqual([['no route'], ['no route']]);

  heard.length = 0;
  // A refusal in so many words isn't held back: two of them a second apart are both told.
  for (const second of [0, 1]) await at(second, 401, 'not_logged_in');
  expect(heard).toEqual([['expire'], ['expire']]);
});

test('every examined reply says whether maintenance is on, and a view-as switch is told once', async () => {
  api.setMaintenanceModeDisabledListener(hear('maintenance off'));
  // The number 12 and the header's text `12` count as the same member, so no switch is told.
  api.setIsViewingUserId(12);
  await ask(200, '', { 'tqapp-switched-user': '12' });
  await ask(404, 'x', {});
  // A 500 says nothing about maintenance, hence two calls for three requests.
  await ask(500, 'x', {});
  expect(heard).toEqual([['maintenance off'], ['maintenance off']]);
});

test('other services tell nothing of the site’s maintenance and session', async () => {
  api.setMaintenanceModeDisabledListener(hear('maintenance off'));
  const elsewhere = await startSite();
  // A second copy of the test site plays the foreign GIF service, at an address of its own.
  const gifs = { base_url: `${elsewhere.url}/gif-service/v1/gifs`, api_key: gifService.key };
  expect(await client.getGifs({}, gifs)).toHaveProperty('data');
  // From the site itself, the first would report that maintenance is off and the second an expired
  // login.
  for (const refusal of [
    { status: 404, code: 'x' },
    { status: 401, code: 'not_logged_in' },
  ]) {
    elsewhere.fail('GET /gif-service/v1/gifs/trending', refusal, 1);
    await expect(client.getGifs({}, gifs).promise).rejects.toMatchObject({ code: refusal.code });
  }
  await elsewhere.stop();
  expect(heard).toEqual([]);
});

test('a listener that fails takes no reply away', async () => {
  const fail = () => {
    throw new Error('listener');
  };
  api.setOnNotificationChangeListener(fail);
  api.setOnExpireListener(fail);
  api.setOnNewPushLiveListener(fail);
  // All the signals come with one reply, so each of the three listeners throws during the same
  // request.
  Object.assign(site.signals, {
    'tqp-unread-notifications': '1',
    'tqapp-logged-in': 'no',
    'app-update': '1',
    'app-update-android': '2',
  });
  site.fail(forums, { body: [{ id: 1 }] }, 1);
  expect(await client.fetchForums()).toEqual([{ id: 1 }]);
});

test.each(['get', 'GET'])(
  'custom code that asks with "%s" gets what a guest gets, if that is all there is',
  async (method) => {
    // The token is sent and the site answers as to a guest. The lost login must not turn this
    // usable reply into a failure, however the method is spelled.
    api.setCustomHeaders({ accessToken: 'expired' });
    site.signals['tqapp-logged-in'] = 'no';
    expect(await client.customRequest('wp-json/tessarine/v1/forums', method)).toMatchObject({ status: 200 });
  },
);

test('the site alone learns which app asks, and for whom', async () => {
  const state = { auth: { token: 'secret' }, config: { app_id: 'a1', app_version: '3' } };
  api.setCustomHeaders(api.headersSelector(state, 'Phone/1'));
  const elsewhere = await startSite();
  const always = { connection: 'keep-alive', 'keep-alive': 'true' };
  // In lower case, as Node gives the names of received headers.
  const own = { accesstoken: 'secret', appid: 'a1', appversion: '3', appcodeversion: '2.2.91', appplatform: 'ios' };

  // The values handed in here differ from the session's on purpose: the expected headers show that
  // the session set above wins.
  await client.getMember(1, 'other', '1', 'older').catch(() => {});
  expect(site.requests[0]?.headers).toMatchObject({ ...always, ...own, 'user-agent': 'Phone/1' });

  const gifs = { base_url: `${elsewhere.url}/gifs`, api_key: 'k' };
  await client.getGifs({}, gifs).catch(() => {});
  expect(elsewhere.requests[0]?.headers).toMatchObject(always);
  // None of the site's own headers may reach another service, the member's token least of all.
  for (const name of Object.keys(own)) expect(elsewhere.requests[0]?.headers).not.toHaveProperty(name);
  expect(elsewhere.requests[0]?.headers['user-agent']).not.toBe('Phone/1');

  // A customer's own service learns which app asks.
  await client.customRequest(`${elsewhere.url}/own`, 'get', {}, undefined, {}, true).catch(() => {});
  expect(elsewhere.requests[1]?.headers).toMatchObject({ appid: 'a1', appversion: '3' });
  // The app's id and version go along, but the token stays with the site.
  expect(elsewhere.requests[1]?.headers).not.toHaveProperty('accesstoken');

  // Logged out, a token that the caller has just got is sent.
  api.setCustomHeaders(api.headersSelector({ ...state, auth: {} }));
  await client.batchRequest({ requests: [] }, 'new').catch(() => {});
  expect(site.requests[1]?.headers).toMatchObject({ accesstoken: 'new', appid: 'a1' });
  await elsewhere.stop();
});

test("one client a site, with the customer's decorator around all others", async () => {
  const { requestApi } = getExternalCodeSetup();
  // Added after `client` was built, so it takes effect only in the client built below.
  requestApi.addCustomRequestDecorator(() => (next) => async (request) => {
    // The `keep-alive` header isn't there yet, which shows that this decorator runs before the one
    // that adds it. `params` is an object even though the call gives none.
    hear('request')(request.headers['keep-alive'], api.isObject(request.params));
    const error = await next({ ...request, headers: { ...request.headers, appid: 'customer' } }).catch(
      (e: unknown) => e,
    );
    // Marks the error on its way back, to show that failures pass through the customer's decorator
    // as well.
    throw { ...(error as object), seen: true };
  });
  expect(api.getApi({ server_url: site.url })).toBe(client);

  // The slash at the end makes it another address and so a new client, yet the path checked below
  // has no double slash.
  const rebuilt = api.getApi({ server_url: `${site.url}/` });
  expect(rebuilt).not.toBe(client);
  site.fail(forums, { status: 400, code: 'refused' }, 1);
  await expect(rebuilt.fetchForums({}).promise).rejects.toMatchObject({ code: 'refused', seen: true });
  expect(heard).toEqual([['request', undefined, true]]);
  expect(site.requests[0]).toMatchObject({ path: '/wp-json/tessarine/v1/forums', headers: { appid: 'customer' } });
  // Only the latest client is kept: returning to the first address builds a new one.
  expect(api.getApi({ server_url: site.url })).not.toBe(client);
});

test("what a customer's decorator writes into one request's headers stays out of the next", async () => {
  const seen: unknown[] = [];
  client.addRequestDecorator((next) => (request) => {
    seen.push(request.headers['once']);
    // Written into the object itself and not into a copy. If requests shared one headers object,
    // the second would find the value already there.
    request.headers['once'] = 'written';
    return next(request);
  });
  for (const key of [1, 2]) await client.checkAnswer(7, key, 'yes', {}, 8).catch(() => {});
  expect(seen).toEqual([undefined, undefined]);
  // The written header does reach the wire, so the change is kept within its own request.
  expect(site.requests[1]?.headers).toMatchObject({ once: 'written' });
});

test('a refusal with the status 200 is no success, even where any answer is taken', async () => {
  // The HTTP status is 200 and the failure stands only in the body. The caller gets this very body
  // as the error.
  const refusal = { code: 'rest_forbidden', message: 'Not yours.', data: { status: 403 } };
  site.fail('DELETE tessarine/v1/media/albums/:id', { body: refusal }, 1);
  await expect(client.deleteAlbum(72).promise).rejects.toEqual(refusal);
});

test('a deletion is not done when a machine before the site answers with a page, even with the status 200', async () => {
  // Four times: for the three deletions and for the logout, which takes the same page as a
  // success.
  site.fail(() => true, { page: 200 }, 4);
  // The error is the text of the page itself, not an object with a code.
  for (const deletion of [client.deleteAlbum(72), client.deleteComment(1), client.deleteAssignment(1, 2)])
    await expect(deletion.promise).rejects.toMatch(/^<!doctype html>/);
  // Many sites lead on to their home page.
  await expect(client.logout({}).promise).resolves.toMatchObject({ status: 200 });
});

test('where a host lets only GET and POST through, a change goes out once more as a POST', async () => {
  // Plays a host that stops each method but GET and POST, unless the request carries the override
  // header.
  const isStopped = ({ method, headers }: { method: string; headers: Record<string, string> }) =>
    !['GET', 'POST'].includes(method) && !headers['x-http-method-override'];
  // One page for each status that leads to a second try. Four statuses, each used once, meet the
  // four changes below.
  for (const page of [403, 405, 406, 501]) site.fail(isStopped, { page }, 1);
  const mend = site.fail(({ method, body }) => method === 'PUT' || body.force, { body: { id: 7 } });
  // Sent together. `DELETE` is there beside `delete` because custom code may write the method
  // either way.
  const changes = ['put', 'patch', 'delete', 'DELETE'].map((method) =>
    client.customRequest('wp-json/wp/v2/comments/7', method, { force: true }),
  );
  for (const change of changes) expect(await change).toMatchObject({ data: { id: 7 } });
  mend();

  // The site's own word holds, and so does a page that says something else.
  site.requests.length = 0;
  // The status is 403 as above, but the answer has an error code and so comes from the site.
  // Sending the change again would be wrong here.
  site.fail('DELETE tessarine/v1/media/albums/:id', { status: 403, code: 'rest_forbidden' }, 1);
  await expect(client.deleteAlbum(72).promise).rejects.toMatchObject({ code: 'rest_forbidden' });
  site.fail('DELETE tessarine/v1/media/albums/:id', { page: 503 }, 1);
  await expect(client.deleteAlbum(72).promise).rejects.toMatch(/^<!doctype html>/);
  // Two deletions and two requests: neither was repeated.
  expect(site.requests).toHaveLength(2);
});

test('a search as iPhones type it is asked once more with the apostrophe that most texts have', async () => {
  // Gives the result together with the queries that it took, so that each case shows whether a
  // second request went out.
  const search = async (text: string) => {
    site.requests.length = 0;
    const found = await client.fetchForums({ search: text, include: [101, 102], page: 1 }).catch(() => 'failed');
    return [found, site.requests.map(({ query }) => query)];
  };
  const asked = (text: string) => ({ search: text, include: ['101', '102'], page: '1' });
  // Finds something only for the straight apostrophe, as the first spelling has to fail to bring
  // about the second request.
  const mend = site.fail(({ query }) => query.search?.includes("women's"), { body: [{ id: 1 }] });
  // The second query differs in the apostrophe alone; the ids, the page and the other signs go out
  // unchanged.
  expect(await search('women’s beds & more?')).toEqual([
    [{ id: 1 }],
    [asked('women’s beds & more?'), asked("women's beds & more?")],
  ]);
  mend();
  // Without a curly apostrophe there is nothing to replace, so an empty result stays at one
  // request.
  expect(await search('nothing like that')).toEqual([[], [asked('nothing like that')]]);
  site.fail(forums, { body: [{ id: 2 }] }, 1);
  // The first spelling has found something, so the other isn't tried.
  expect(await search('men’s')).toEqual([[{ id: 2 }], [asked('men’s')]]);
});

test('a failed request says why, in the form that callers read', async () => {
  site.fail(forums, { status: 400, code: 'bad', message: 'No.' }, 1);
  await expect(client.fetchForums().promise).rejects.toMatchObject({ code: 'bad', message: 'No.' });

  site.fail(forums, 'dropped connection', 1);
  await expect(client.fetchForums().promise).rejects.toMatchObject({ message: 'Network Error' });

  // An object where a list is expected: the reply arrives, and the validator refuses it.
  site.fail(forums, { body: { id: 1 } }, 1);
  // This failure is a plain string. The `then` before the `catch` must be skipped, which the empty
  // `heard` at the end confirms.
  const failed = client
    .fetchForums()
    .then(hear('done'))
    .catch((error: string) => error);
  expect(await failed).toMatch(/^API response validation error.*actual response was\n{"id":1}$/);

  const withoutForum = undefined as unknown as { forumId: number };
  // The mistake happens while the request is being put together. It still has to come as a
  // rejection and not be thrown at the caller.
  await expect(client.fetchForum('', withoutForum).promise).rejects.toBeInstanceOf(TypeError);
  expect(heard).toEqual([]);
});

test('a cancelled request breaks off on the wire and leaves the others alone', async () => {
  // Carries news both ways: the server tells what came and what closed, and the test tells it when
  // to answer.
  const events = new EventEmitter();
  const slow = createServer((request, response) => {
    response.on('close', () => events.emit('closed', request.url));
    events.once('answer', () => response.end('[]'));
    events.emit(`came ${request.url}`);
  });
  // Port 0 lets the system choose a free one, which is read back for the client's address.
  await new Promise<void>((resolve) => slow.listen(0, '127.0.0.1', resolve));
  const slowClient = api.getApi({ server_url: `http://127.0.0.1:${(slow.address() as AddressInfo).port}` });

  const cancelled = slowClient.fetchForums().then(hear('cancelled one done'));
  const kept = slowClient.fetchTopics();
  // Both requests must have reached the server. Cancelled earlier, the first might never have been
  // sent, and nothing would break off.
  await Promise.all(['forums', 'topics'].map((one) => once(events, `came /wp-json/tessarine/v1/${one}`)));
  // Listens before the cancelling, since `once` misses an event that has already happened.
  const brokenOff = once(events, 'closed');
  // `cancelled` is what `then` returned, not the request itself, and still breaks off the request
  // behind it.
  cancelled.cancel();
  await expect(cancelled.promise).rejects.toMatchObject({ code: 'ERR_CANCELED' });
  expect(await brokenOff).toEqual(['/wp-json/tessarine/v1/forums']);

  events.emit('answer');
  expect(await kept).toEqual([]);
  // Cancelling what has already ended must neither throw nor call anything.
  for (const finished of [cancelled, kept]) finished.cancel();
  expect(heard).toEqual([]);
  slow.close();
});

test('uploads report how far they are', async () => {
  const progress = jest.fn();
  site.fail('POST tessarine/v1/video/upload', { body: { upload_id: 5 } }, 1);
  const upload = client.uploadTQPlatformVideo('file:///a.mp4', 'video/mp4', 'a.mp4', 'data:', progress);
  expect(await upload).toEqual({ upload_id: 5 });
  // The last report has to say that everything was sent, with `loaded` equal to `total`.
  const { loaded, total } = progress.mock.lastCall[0];
  expect(loaded).toBeGreaterThan(0);
  expect(loaded).toBe(total);
});

test('the clear-cache switch gives each GET the time of its sending, once', async () => {
  const sendAll = async () => {
    await client.customRequest('wp-json/a', 'get', { clearCache: 1, b: 2 }).catch(() => {});
    await client.getMember(1).catch(() => {});
    await client.customRequest('wp-json/a', 'post', { b: 2 }).catch(() => {});
    // `splice(0)` takes the requests out as it reads them, so the second round starts from an
    // empty list.
    return site.requests.splice(0).map(({ query }) => query['clearCache']);
  };
  // Before the switch is on, the caller's own value goes through as it is.
  expect(await sendAll()).toEqual(['1', undefined, undefined]);
  getExternalCodeSetup().requestApi.enableClearCache();
  // The time replaces the caller's 1 instead of joining it, and the POST stays without. The clock
  // stands still, so both GETs carry the same `now`.
  expect(await sendAll()).toEqual([String(now), String(now), undefined]);
});

test('a development session sees requests and replies, but no token or password', async () => {
  const sent: any[] = [];
  // Starts unconnected: the first login below must send nothing, though the socket is already set.
  const socket = { isConnected: false, sendMessage: (message: unknown) => void sent.push(message) };
  api.setDevelopmentSocket(socket);
  api.setCustomHeaders({ accessToken: 'old-token' });
  // This login's tokens are kept to be searched for in the log later.
  const { data: session } = await client.login(site.logins.member);
  expect(sent).toEqual([]);

  socket.isConnected = true;
  await client.login(site.logins.member);
  await client.resetToken(session.refresh_token!);
  await client.fetchForum('', { forumId: 'none' }).catch(() => {});
  await client.getGifs({}, { base_url: site.url, api_key: 'gif-key' }).catch(() => {});
  api.setDevelopmentSocket(undefined);

  // Four calls, each with a message for the request and one for its outcome, make eight.
  expect(sent.map(({ code }) => code)).toEqual(Array(8).fill('network_log'));
  // The messages come in pairs, so the sixth is the reply to the third call, the forum that
  // doesn't exist.
  const [request, reply, , , , refusal] = sent.map(({ msg }) => msg);
  expect(request).toMatchObject({ id: expect.stringMatching(/^\d+$/), request: { method: 'post', headers: {} } });
  expect(reply).toMatchObject({ id: request.id, response: { status: 200, body: { access_token: '***' } } });
  expect(refusal).toMatchObject({ response: { status: 404 } });
  const log = JSON.stringify(sent);
  const { access_token, refresh_token } = session;
  // Covers each way a secret travels: in a header, in the body of a request, in a reply, and as
  // the key of another service.
  for (const secret of ['old-token', access_token, refresh_token, site.logins.member.password, 'gif-key']) {
    expect(log).not.toContain(secret);
  }
});

test('validators accept their shape and name what is wrong otherwise', () => {
  // The validators are given an empty first argument, as only the response's `data` matters to
  // them here. They return undefined if all is well and otherwise the message.
  const check = (validate: api.Validator, data: unknown) => validate({} as never, { data } as never);
  const hasId = api.hasPropertyInObjectValidator('id');
  // A field that is there but undefined counts as present, while one that is merely inherited, as
  // in the next check, doesn't.
  expect(check(hasId, { id: undefined })).toBeUndefined();
  expect(check(hasId, Object.create({ id: 1 }))).toBe(
    'API response validation error. Property id is missing in api response\n{}',
  );
  expect(check(api.arrayValidation, [1])).toBeUndefined();
  expect(check(api.arrayValidation, 'text')).toMatch(/JSON Array is expected .*\ntext$/);
  expect(check(api.tessarineApiObjectValidation, { update: 1, data: [{}] })).toBeUndefined();
  // Each of these lacks one thing: the object itself, a truthy `update`, an entry in `data`, or
  // `data` altogether.
  for (const data of [null, { update: 0, data: [{}] }, { update: 1, data: [] }, { update: 1 }]) {
    expect(check(api.tessarineApiObjectValidation, data)).toBe('Tessarine api failed to complete with correct data');
  }
  // The first validator accepts the empty object, so the message has to come from the second.
  expect(check(api.combineValidations([api.objectValidation, hasId]), {})).toMatch(/Property id/);
});

// Leading digits are enough, as `12abc` gives 12. Without them, or without any headers, the total
// is 0 and not NaN.
test.each([
  [{ 'x-wp-total': '37' }, 37],
  [{ 'x-wp-total': 37 }, 37],
  [{ 'x-wp-total': '12abc' }, 12],
  [{ 'x-wp-total': 'abc12' }, 0],
  [{}, 0],
  [undefined, 0],
])('the total of a list with headers %j is %i', (headers, total) =>
  expect(api.getCountFromHeaders(headers)).toBe(total),
);

test('bodies lose what is absent, and keep what is empty on purpose', () => {
  const body = { a: undefined, b: { c: undefined, d: { e: undefined } }, f: [], g: null, h: { i: 0 } };
  // `b` goes because nothing is left in it once its undefined fields are gone, while the list that
  // came empty stays. `toStrictEqual` is needed, as `toEqual` would overlook keys that are left
  // undefined.
  expect(api.clearEmptyObjects(body)).toStrictEqual({ f: [], g: null, h: { i: 0 } });
});

// The configured id already begins with `id`, which must not appear twice in the address. Without
// settings the iPhone has no address at all, while Android's doesn't depend on them.
test.each([
  ['an iPhone', false, ['itms-apps://apps.apple.com/de/app/apple-store/id12?mt=8', '']],
  ['an Android phone', true, ['market://details?id=io.orvane', 'market://details?id=io.orvane']],
])("the app's page in the store of %s", (_, isAndroid, urls) => {
  // Replaced on the module's object, so it works only because `buildStoreUrl` reads `isAndroid`
  // when it is called.
  const replaced = jest.replaceProperty(phone, 'isAndroid', isAndroid);
  const settings = { app_rating: { ios: { store_app_locale: 'de', store_app_id: 'id12' } } };
  expect([api.buildStoreUrl(settings), api.buildStoreUrl({})]).toEqual(urls);
  replaced.restore();
});
