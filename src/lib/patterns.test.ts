import { isEmailValid, numberRegex, urlRegex } from './patterns';

test.each([
  ['ada@site.example', true],
  ['Ada.Love-Lace@mail.Site.Example', true],
  ['"ada lovelace"@[10.0.0.1]', true],
  ['ada..l@site.example', false],
  ['ada@site', false],
  ['ada@site.example, bob@site.example', false],
])('%s is an e-mail address: %s', (address, valid) => expect(isEmailValid(address)).toBe(valid));

test.each([
  ['see https://ada@a.example:80/b-c?d=e&f=g#h!', 'https://ada@a.example'],
  ['see www.a.example/b.', 'www.a.example/b.'],
  ['see a.example', undefined],
])('the web address in %j', (sentence, address) => expect(urlRegex.exec(sentence)?.[0]).toBe(address));

test('numbers are digits only', () =>
  expect(['12', '1.2', '', '-1'].map((n) => numberRegex.test(n))).toEqual([true, false, false, false]));
