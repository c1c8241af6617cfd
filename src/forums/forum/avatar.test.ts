/*
 * Checks the order of choice: the group's picture, then the cover, then the icon.
 */
import { getForumAvatarSource } from './avatar';

test.each([
  [{ group: { avatar_urls: { thumb: 't' } }, coverImage: 'c' }, { uri: 't' }],
  [{ coverImage: 'c' }, { uri: 'c' }],
  [{}, { fontIconName: 'comments', weight: 300 }],
])('the picture of a forum with %j', (forum, source) => expect(getForumAvatarSource(forum)).toEqual(source));
