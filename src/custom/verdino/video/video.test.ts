/*
 * Checks the video helpers as plain functions: signed links, YouTube ids, times and the rule for
 * reporting progress. The second test also sends links to the test site, which must refuse those
 * with a missing, wrong or expired signature. The expected tokens are hashed here anew, so a
 * change in what is signed shows up.
 */
import { createHash } from 'node:crypto';
import { setUpApp } from '@/app/testing';
import { http } from '@/kit';
import { formatTime } from './formatTime';
import { playableLink, signUrl } from './signUrl';
import { makeWatchedRule } from './watched';
import { youTubeIdFromLink } from './youTubeId';

const app = setUpApp();
// Brings back the real clock, without which the next test would sign its film for a time long
// past.
afterEach(() => jest.restoreAllMocks());

test('links are signed over key, decoded path, expiry and sorted query; without a key, over none', () => {
  // 1,000,999 ms count as 1000 whole seconds. The links below thus expire at 4600 by default (3600
  // s later), at 1060 with a life of 60 s, and at 8200 from `playableLink` (7200 s).
  jest.spyOn(Date, 'now').mockReturnValue(1_000_999);
  const token = (text: string) => createHash('sha256').update(text).digest('base64url');
  expect(signUrl('https://cdn.example:8443/a%20b.mp4?b=2+(ü)&a=1&c=#x', 'key')).toBe(
    `https://cdn.example:8443/a%20b.mp4?token=${token('key/a b.mp44600a=1&b=2 (ü)')}&a=1&b=2%20%28%C3%BC%29&expires=4600`,
  );
  expect(signUrl('https://cdn.example/v/a.m3u8', 'key', 60, true, '/v/')).toBe(
    `https://cdn.example/bcdn_token=${token('key/v/1060token_path=/v/')}&token_path=%2Fv%2F&expires=1060/v/a.m3u8`,
  );
  expect(playableLink('https://youtu.be/cdn')).toBe(`https://youtu.be/cdn?token=${token('/cdn8200')}&expires=8200`);
  expect(signUrl('cdn')).toBe('cdn');
});

test('the site gives parts of its film to a signed link only', async () => {
  const film = `${app.site.url}/cdn/garden.mp4`;
  const statusOf = async (link: string) =>
    (await http.get(link, { headers: { Range: 'bytes=0-9' }, validateStatus: null })).status;
  // In order: signed, unsigned, signed with another key, and expired a second ago.
  // `validateStatus: null` lets a 403 come back as an answer instead of an error.
  const links = [playableLink(film), film, signUrl(film, 'wrong'), signUrl(film, '', -1)];
  expect(await Promise.all(links.map(statusOf))).toEqual([206, 403, 403, 403]);
});

test.each([
  ['https://youtu.be/abc123?t=10', 'abc123'],
  ['youtube.com/watch/?v=abc123&list=x', 'abc123'],
  ['https://m.youtube.com/embed/abc123', 'abc123'],
  ['https://www.youtube.com/watch?app=desktop&v=abc123', 'watch'],
  ['https://www.youtube.com/shorts/abc123', 'shorts'],
  ['https://garden.example/youtube-tips/', undefined],
])('the YouTube id of %s is %s', (link, id) => expect(youTubeIdFromLink(link)).toBe(id));

test('times have no hours', () => {
  expect([undefined, 59.999, 754, 3605, NaN].map(formatTime)).toEqual(['00:00', '00:59', '12:34', '60:05', '00:00']);
});

test.each([
  ['a tenth once', [0, 10, 10, 12, 10, 20], [10, 20]],
  ['no tenth while the latch is on', [10, 40, 42, 50], [10, 50]],
  ['an earlier tenth again', [10, 12, 20, 9, 10], [10, 20, 10]],
])('the watched rule reports %s', (_, shares, reported) => expect(shares.filter(makeWatchedRule())).toEqual(reported));
