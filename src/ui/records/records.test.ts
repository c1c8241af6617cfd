/*
 * Checks the helpers that turn raw records into what screens show: pictures, titles, counts and
 * group states, and the search for a value along a path. The table sets finished results beside
 * the expected ones.
 */
import { t } from '@/i18n';
import {
  avatarFromMember,
  checkPathAtMultipleLevels,
  findBuyId,
  getAvatar,
  getForumAvatarSource,
  groupMembersCountTranslation,
  groupStatusTranslation,
} from './index';

// The helpers run while the table is built, before any test starts, so one that throws fails the
// whole file and not just its row.
test.each([
  [avatarFromMember({ avatar_urls: { full: 'f', thumb: 't' } }), 't'],
  [avatarFromMember({ avatar_urls: { full: 'f', thumb: 't' } }, true), 'f'],
  [avatarFromMember(null), ''],
  [getAvatar('//a.example/b.png'), 'https://a.example/b.png'],
  [getForumAvatarSource({ group: { avatar_urls: { thumb: 't' } }, coverImage: 'c' }), { uri: 't' }],
  [getForumAvatarSource({ coverImage: 'c' }), { uri: 'c' }],
  [getForumAvatarSource({}), { fontIconName: 'comments', weight: 300 }],
  [findBuyId([{ ID: 3, post_title: 'Soil &amp; water' }], 3), 'Soil & water'],
  [findBuyId([], 3, 'none'), 'none'],
  [groupMembersCountTranslation(t, { membersCount: '1500' }, true), '1.5K members'],
  [groupMembersCountTranslation(t, { membersCount: 999 }, true), '999 members'],
  [groupMembersCountTranslation(t, { membersCount: 1500 }), '1500 members'],
  [groupMembersCountTranslation(t, {}), '0 members'],
  [groupStatusTranslation(t, { status: 'private', type: 'club' }), 'Private / Club'],
  [groupStatusTranslation(t, { status: 'private', type: 'club' }, false), 'Private'],
  [groupStatusTranslation(t, { status: 'private', type: '' }), 'Private'],
])('%j', (made, expected) => expect(made).toEqual(expected));

test('a value is found in a record and along a path', () => {
  const record = { id: 1, parent: { id: 2, parent: { id: 3 } } };
  // The path has one step more than the record has levels: looking for 4, the third step leads to
  // undefined, where the search must end in false and not throw.
  const isAt = (id: unknown) => checkPathAtMultipleLevels(record, id, 'id', ['parent', 'parent', 'parent']);
  // The text '3' is not found although the number 3 is, since values are compared strictly.
  expect([1, 2, 3, 4, '3'].map(isAt)).toEqual([true, true, true, false, false]);
  expect(checkPathAtMultipleLevels(undefined, 1, 'id', [])).toBe(false);
});
