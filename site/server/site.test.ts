/*
 * Drives a running site over real HTTP and checks both what comes back and what the site recorded.
 * A site is started before each test and put in the variable that send and login share, so both
 * work only while a test runs, and a table whose cases send requests holds functions. Some tests
 * also reach into the site to refuse tokens, hold requests back or make them fail.
 */
import { request } from 'node:http';
import { startSite, type Site } from './index';

let site: Site;
beforeEach(async () => {
  site = await startSite();
});
afterEach(() => site.stop());

type Sent = { body?: unknown; token?: string; headers?: Record<string, string> };

/** What a phone would get: status, headers and the parsed body. */
const send = (method: string, path: string, { body, token, headers: others }: Sent = {}) =>
  new Promise<{ status: number; headers: Record<string, string>; body: any }>((resolve, reject) => {
    // Without a token the spread adds nothing, so the request is a guest's; the caller's headers
    // come last and win.
    const headers = { 'content-type': 'application/json', ...(token && { accessToken: token }), ...others };
    const sent = request(`${site.url}/wp-json/${path}`, { method, headers }, (reply) => {
      let text = '';
      reply.on('data', (part) => (text += part));
      reply.on('end', () => {
        const isJson = reply.headers['content-type']!.includes('json');
        const parsed = isJson ? JSON.parse(text) : text;
        resolve({ status: reply.statusCode!, headers: reply.headers as Record<string, string>, body: parsed });
      });
    });
    // A connection that breaks before the reply rejects the promise, which the tests of dropped
    // and refused connections rely on.
    sent.on('error', reject).end(body && JSON.stringify(body));
  });

const login = async (who = site.logins.member) =>
  (await send('POST', 'tessarine-app/auth/v2/jwt/login', { body: who })).body;
const myself = 'tessarine/v1/members/me';

test('tokens open the site until they expire, and can be renewed', async () => {
  const { access_token: token, refresh_token } = await login();
  expect((await send('GET', myself, { token })).body.name).toBe('Mara Lindqvist');

  // Raises the generation of access tokens only: the token in hand carries the old number and is
  // refused, while the refresh token has its own counter and can still be exchanged.
  site.sessions.refuse('access');
  const refused = await send('GET', myself, { token });
  expect(refused).toMatchObject({ status: 401, body: { code: 'rest_not_logged_in', data: { status: 401 } } });
  expect(refused.headers['tqapp-logged-in']).toBe('no');

  const renewed = await send('POST', 'tessarine-app/auth/v2/jwt/access-token', { body: { refresh_token } });
  expect((await send('GET', myself, { token: renewed.body.access_token })).status).toBe(200);

  // Joins the old token's header and payload to the new token's signature. Both signatures have
  // the same length, so it takes the comparison of their bytes to tell them apart.
  const forged = `${token.split('.').slice(0, 2).join('.')}.${renewed.body.access_token.split('.')[2]}`;
  expect((await send('GET', myself, { token: forged })).status).toBe(401);

  // New tokens now expire one second before they are issued, so login still succeeds but its
  // access token is refused at once.
  site.sessions.life.access = -1;
  expect((await send('GET', myself, { token: (await login()).access_token })).status).toBe(401);
});

test('a batch sends its inner requests through the same routes, in their order', async () => {
  const { access_token: token } = await login();
  // The middle path has no route: its 404 must keep its place in the list and not stop the request
  // after it.
  const paths = ['/tessarine/v1/members/me/permissions', '/nowhere', '/wp/v2/pages?include[]=902&include[]=901'];
  site.requests.length = 0;
  const { body } = await send('POST', 'tessarine-app/v1/batch', {
    token,
    body: { requests: paths.map((path) => ({ method: 'GET', path })) },
  });
  expect(body.responses.map(({ status }: { status: number }) => status)).toEqual([200, 404, 200]);
  expect(body.responses[1].body.code).toBe('rest_no_route');
  expect(body.responses[2].body).toHaveLength(2);
  expect(site.sent('GET wp/v2/pages')).toEqual([
    expect.objectContaining({ inBatch: true, query: { include: ['902', '901'] } }),
  ]);
});

test('lists come in pages with their totals', async () => {
  const first = await send('GET', 'tessarine/v1/members?per_page=25');
  // 61 members at 25 a page make 3 pages, and the last holds 61 - 50 = 11.
  const last = await send('GET', 'tessarine/v1/members?per_page=25&page=3');
  expect(first.headers).toMatchObject({ 'x-wp-total': '61', 'x-wp-totalpages': '3' });
  expect([first.body.length, last.body.length]).toEqual([25, 11]);
});

// 100 is the largest page size that passes. A title can order posts but not comments. A successful
// list is an array without a code, hence undefined in the first row.
test.each([
  ['GET', 'wp/v2/posts?per_page=100&orderby=title&order=asc', 200, undefined],
  ['GET', 'wp/v2/posts?per_page=101', 400, 'rest_invalid_param'],
  ['GET', 'wp/v2/categories?per_page=-1', 400, 'rest_invalid_param'],
  ['GET', 'wp/v2/comments?orderby=title', 400, 'rest_invalid_param'],
  ['POST', 'wp/v2/comments', 401, 'rest_comment_login_required'],
])('WordPress answers a guest’s %s %s with %i', async (method, path, status, code) => {
  const reply = await send(method, path, { body: method === 'POST' ? { post: 7001, content: 'Hello' } : undefined });
  expect([reply.status, reply.body.code]).toEqual([status, code]);
});

// The method comes from the query, in small or capital letters, or from the override header. In
// the second row the dots resolve to the site's root, so rest_route alone names the route.
test.each([
  ['GET', 'tessarine/v1/activity/2001?_method=delete', {}],
  ['GET', '../?rest_route=/tessarine/v1/activity/2001&_method=DELETE', {}],
  ['POST', 'tessarine/v1/activity/2001', { 'x-http-method-override': 'DELETE' }],
])('WordPress takes a %s of %s for a DELETE', async (method, path, headers) => {
  const { access_token: token } = await login();
  expect((await send(method, path, { token, headers })).body).toMatchObject({ deleted: true });
  expect(site.sent('DELETE tessarine/v1/activity/:id')).toHaveLength(1);
});

test('WordPress sends only the users that are asked for, and titles as HTML', async () => {
  expect((await send('GET', 'wp/v2/users?include=2,40')).body).toMatchObject([{ id: 2 }, { id: 40 }]);
  const [post] = (await send('GET', 'wp/v2/posts?search=midnight')).body;
  expect(post.title.rendered).toBe('It&#8217;s never dark: cabbages <b>&#038;</b> the midnight sun');
});

test('a reply can be asked for with the page that holds it, threaded under what it answers', async () => {
  const { access_token: token } = await login();
  const topic = site.db.topics.find(({ title }) => title.startsWith('What did you harvest'))!;
  const sent = await send('POST', 'tessarine/v1/reply', {
    token,
    body: { topic_id: topic.id, reply_to: 5034, content: '<p>A pumpkin!</p>' },
  });
  // No page number is sent: reply_jump makes the site choose the page that holds the new reply,
  // and x-wp-page tells which one it was.
  const { headers, body } = await send(
    'GET',
    `tessarine/v1/reply?parent=${topic.id}&order=asc&per_page=15&reply_jump=${sent.body.id}`,
  );
  expect(headers['x-wp-page']).toBe('3');
  const at = body.findIndex(({ id }: { id: number }) => id === sent.body.id);
  expect(body[at]).toMatchObject({ reply_to: 5034, depth: 2 });
  expect(body[at - 1].id).toBe(5034);
});

test('an administrator sees the site as someone else until switching back', async () => {
  const { access_token: token } = await login(site.logins.administrator);
  // The switch is kept with the session on the site, so the same token shows member 1 and later
  // member 2 again.
  const switchTo = (body: object) => send('POST', 'tessarine-app/auth/v1/jwt/switch', { token, body });
  await switchTo({ action: 'switch', switch_user_id: '1' });
  expect(await send('GET', myself, { token })).toMatchObject({
    body: { id: 1 },
    headers: { 'tqapp-switched-user': '1' },
  });
  await switchTo({ action: 'restore' });
  expect((await send('GET', myself, { token })).body.id).toBe(2);
  expect((await switchTo({ action: 'restore' })).body.code).toBe('rest_tqapp_not_switched');
});

test('an answer that is held back says what was true when it was asked for', async () => {
  const late = site.holdAnswer('GET wp/v2/posts', 1);
  // Not awaited, since the reply comes only after the release. Once late.arrived resolves, the
  // answer is already made, so the new title can't get into it.
  const asked = send('GET', 'wp/v2/posts');
  await late.arrived;
  const post = site.db.posts[0]!;
  const { title } = post;
  post.title = 'Changed meanwhile';
  await late.release();
  expect(JSON.stringify((await asked).body)).not.toContain('Changed meanwhile');
  expect(JSON.stringify((await send('GET', 'wp/v2/posts')).body)).toContain('Changed meanwhile');
  post.title = title;
});

test.each([
  ['a request', () => send('GET', 'wp/v2/pages')],
  [
    'a part of a batch',
    () => send('POST', 'tessarine-app/v1/batch', { body: { requests: [{ method: 'GET', path: '/wp/v2/pages' }] } }),
  ],
])('%s can be held back, and its answer has been read when the release ends', async (_, ask) => {
  // The 1 limits the hold to the first match, so the second, identical request below is answered
  // while the first still waits.
  const held = site.hold('GET wp/v2/pages', 1);
  const onAnswer = jest.fn();
  void ask().then(onAnswer);
  await held.arrived;
  expect((await ask()).status).toBe(200);
  expect(onAnswer).not.toHaveBeenCalled();
  await held.release();
  expect(onAnswer).toHaveBeenCalledWith(expect.objectContaining({ status: 200 }));
});

test('requests can be made to go wrong, and work again afterwards', async () => {
  const settings = 'tessarine-app/core/v1/settings/4b7e1a';
  // The count drops from 1 to 0 at the first match, so the second request goes through.
  site.fail('GET tessarine-app/core/v1/settings/:app', { status: 503, code: 'busy', message: 'Try later.' }, 1);
  expect(await send('GET', settings)).toMatchObject({ status: 503, body: { code: 'busy', message: 'Try later.' } });
  expect((await send('GET', settings)).status).toBe(200);

  // Without a count the trouble lasts until heal removes it; a route without a method matches
  // whatever method is used.
  const heal = site.fail('tessarine-app/core/v1/settings/:app', 'dropped connection');
  await expect(send('GET', settings)).rejects.toThrow('socket hang up');
  heal();
  expect((await send('GET', settings)).status).toBe(200);

  await site.goAway();
  await expect(send('GET', settings)).rejects.toThrow('ECONNREFUSED');
  await site.comeBack();
  expect((await send('GET', settings)).body.branding.login_logo).toContain(site.url);
});
