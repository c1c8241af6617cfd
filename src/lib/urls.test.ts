import { getUrlPathName, isSameSite, mayCarryToken } from './urls';

test.each([
  ['https://site.example:8080/a', 'https://SITE.example/b', true],
  ['https://site.example/a', 'https://site.example.evil.example/a', false],
  ['https://site.example/a', 'https://site.example@evil.example/a', false],
  ['https://site.example\\@evil.example/a', 'https://site.example', false],
  ['https://site.example/a\\b', 'https://site.example', true],
  ['no address', 'no address', false],
])('%s and %s are on one site: %s', (one, other, same) => expect(isSameSite(one, other)).toBe(same));

test.each([
  ['https://site.example/files/Report.PDF?x=1.txt#top', '/files/Report.PDF'],
  ['https://site.example', ''],
  ['file:///data/a.png', '/data/a.png'],
])('the path of %s', (url, path) => {
  expect(getUrlPathName(url)).toBe(path);
  expect(getUrlPathName(url, true)).toBe(path.slice(1));
});

test.each([
  ['https://garden.example/a.png', 'https://garden.example', true],
  ['http://garden.example/a.png', 'http://garden.example', true],
  ['http://garden.example/a.png', 'https://garden.example', false],
  ['https://elsewhere.example/a.png', 'https://garden.example', false],
])('may %s carry the token of %s: %s', (url, siteUrl, may) => {
  expect(mayCarryToken(url, siteUrl)).toBe(may);
});
