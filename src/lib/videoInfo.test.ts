/*
 * Checks that the player and the video's id are found in links and embed codes, and that anything
 * else comes back as it was given.
 */
import { getVideoInfo } from './videoInfo';

const id = 'aqz-KE-bpKQ';

// A YouTube id is 11 characters long, which leaves "&t=4" out; its "v=" may follow "&amp;" as well
// as "&". Vimeo's id ends with its digits, before "/5d1a2b".
test.each([
  [`https://www.youtube.com/watch?v=${id}`, 'youtube', id],
  [`https://youtube.com/watch?list=PL1&amp;v=${id}&t=4`, 'youtube', id],
  [`https://youtu.be/${id}?si=x`, 'youtube', id],
  [`https://www.youtube-nocookie.com/embed/${id}`, 'youtube', id],
  ['https://vimeo.com/76979871/5d1a2b', 'vimeo', '76979871'],
  ['https://player.vimeo.com/video/76979871?h=8272103f6e', 'vimeo', '76979871'],
  ['https://fast.wistia.net/embed/iframe/26sk4lmiix', 'wistia', '26sk4lmiix'],
  ['https://club.example/talk.mp4', undefined, undefined],
])('%s', (url, provider, videoId) => {
  expect(getVideoInfo(url)).toEqual(provider ? { url, provider, id: videoId } : { url });
});

test('an embed code gives the link within, or itself', () => {
  const link = 'https://player.vimeo.com/video/76979871';
  // The result also holds the id and the provider, so only the link is compared.
  expect(getVideoInfo(`<p><iframe width="5" src="${link}" allow></iframe></p>`)).toMatchObject({ url: link });
  const unknown = '<iframe src="https://club.example/x"></iframe>';
  // With no known player the whole embed code is kept, not the address in it.
  expect(getVideoInfo(unknown)).toEqual({ url: unknown });
});
