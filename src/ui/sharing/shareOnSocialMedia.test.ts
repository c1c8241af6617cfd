/*
 * Shares a page through each network's form and reads the opened address back, as the form would.
 */
import { playPhone } from '@/platform/testing';
import { shareOnSocialMedia } from './shareOnSocialMedia';

beforeEach(() => playPhone.reset());

test.each([
  ['facebook', 'quote', 'u'],
  ['twitter', 'text', 'url'],
])("%s's form gets the page's title and address whole", async (network, titleField, urlField) => {
  // Left unencoded, the & and # in these values would end their fields early.
  const page = { title: 'Peas & beans #1', url: 'https://a.example/?p=1&q=2' };
  await shareOnSocialMedia(network, page);
  const { hostname, searchParams } = new URL(playPhone.openedUrls[0]!);
  expect(hostname).toContain(network);
  expect({ title: searchParams.get(titleField), url: searchParams.get(urlField) }).toEqual(page);
});
