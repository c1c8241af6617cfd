import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { startGateway } from '../scripts/gateway.ts';
import { startSite, type Site } from '../site/server/index.ts';

let site: Site;
let gateway: Awaited<ReturnType<typeof startGateway>>;
before(async () => {
  site = await startSite();
  gateway = await startGateway({ site: site.url, isElsewhere: true, app: { folder: 'public' } });
});
after(() => Promise.all([gateway.stop(), site.stop()]));

void test('A site elsewhere looks as if it stood at the gateway, and sees only its own address', async () => {
  const member = await (await fetch(`${gateway.url}/wp-json/tessarine/v1/members/2`)).json();
  assert.equal(member.link, `${gateway.url}/members/jonas/`);
  const picture = await fetch(member.avatar_urls.thumb);
  assert.equal(picture.headers.get('content-type'), 'image/png');
  assert.deepEqual([...new Uint8Array(await picture.arrayBuffer()).slice(0, 4)], [0x89, 0x50, 0x4e, 0x47]);

  const body = new FormData();
  body.append('urls[]', member.link);
  const resolved = await fetch(`${gateway.url}/wp-json/tessarine-app/core/v1/bulk-url-details`, {
    method: 'POST',
    body,
  });
  assert.equal((await resolved.json())[0].url, member.link);
  assert.deepEqual(site.requests.at(-1)?.body.urls, [`${site.url}/members/jonas/`]);
});

void test('A site that is gone is reported, and answers again when it is back', async () => {
  await site.goAway();
  assert.equal((await fetch(`${gateway.url}/wp-json/tessarine/v1/forums`)).status, 502);
  await site.comeBack();
  assert.equal((await fetch(`${gateway.url}/wp-json/tessarine/v1/forums`)).status, 200);
});

void test('Before the development server listens, a page says that the app is starting', async () => {
  const early = await startGateway({ site: site.url, app: { server: 'http://127.0.0.1:1' } });
  const page = await (await fetch(early.url)).text().finally(() => early.stop());
  assert.match(page, /refresh.*The app is starting/);
});
