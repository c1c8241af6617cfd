/*
 * Checks the models of members and groups on small records that carry little beyond the fields in
 * question. Expected values are written out, so a changed order of fallbacks shows up as a failing
 * row.
 */
import type { Group, MemberRecord } from '@/api/records';
import { t } from '@/i18n';
import { groupToViewModel, memberToViewModel, memberTypeLabel } from './index';

const id = 12;

// In the second row the blank thumb is passed over for size 96, which serves the small picture but
// not the full one.
test.each([
  [{ avatar_urls: { thumb: 't', full: 'f' } }, 't', 'f'],
  [{ avatar_urls: { thumb: '', '96': 's' } }, 's', ''],
  [{ avatar: { thumb: 't' } }, 't', ''],
])('the best picture of %j', (member, avatarUrl, avatarFull) => {
  expect(memberToViewModel({ id, ...member })).toMatchObject({ avatarUrl, avatarFull });
});

test('names are decoded, also from right to left', () => {
  expect(memberToViewModel({ id, profile_name: 'Ada &amp; Co' }).fullname).toBe('Ada & Co');
  expect(memberToViewModel({ id, profile_name: '', name: 'ليلى &#8211; حسن' }).fullname).toBe('ليلى – حسن');
});

/**
 * Called without an argument it makes a type that has a name but no colours, the case that yields
 * `undefined` instead of `null`.
 */
const typed = (label_colors?: object) => ({ student: { labels: { singular_name: 'Student' }, label_colors } });
test.each([
  [undefined, 'Member', null, null],
  [typed({ color_type: 'default', color: '#fff' }), 'Student', null, null],
  [typed({ color_type: 'custom', color: '#fff', 'background-color': '#123' }), 'Student', '#123', '#fff'],
  [typed(), 'Student', undefined, undefined],
])('%j is labelled "%s"', (types, type, labelBgColor, labelColor) => {
  expect(memberTypeLabel(types)).toEqual({ type, labelBgColor, labelColor });
});

// The flags after `open` are: current member, own profile, by id.
test('a tap opens the profile, but not the one that is already open', () => {
  const open = jest.fn();
  const member: MemberRecord = { id, link: 'https://club.example/ada' };
  memberToViewModel(member, open, true, true).onClick();
  expect(open).not.toHaveBeenCalled();
  memberToViewModel(member, open, true).onClick();
  memberToViewModel(member, open, false, false, true).onClick();
  expect(open.mock.calls).toEqual([
    [undefined, member],
    [undefined, { id }, {}, true],
  ]);
});

const group: Group = { id, is_admin: true, creator_id: 7, role: 'Organizer', plural_role: 'Organizer' };
// The last row matters for visitors: an unknown creator and an unknown member are both `undefined`
// and must not count as the same person.
test.each<[Partial<Group>, number | string | undefined, boolean, boolean]>([
  [{}, '7', true, true],
  [{ plural_role: 'Organizers' }, 7, true, false],
  [{}, 8, false, false],
  [{ creator_id: undefined }, undefined, false, false],
])('%j seen by member %p', (fields, member, isAuthor, isSoloOrganizer) => {
  expect(groupToViewModel(t, { ...group, ...fields }, member)).toMatchObject({ isAuthor, isSoloOrganizer });
});

// Nine times 13 characters make 117, so the limit of 120 falls after "gar" and the word is
// completed to "gardeners". The name is encoded twice and needs two decodings to reach a plain
// "&".
test('a group tells who the member is in it and what it is about', () => {
  const description = { raw: `${'green thumbs '.repeat(9)}gardeners and friends` };
  const model = groupToViewModel(t, { ...group, name: 'Bread &amp;amp; Roses', description });
  expect(model).toMatchObject({ title: 'Bread & Roses', roleLabel: "You're an Organizer", type: 'Group' });
  expect(model.shortContent).toBe(`${'green thumbs '.repeat(9)}gardeners...`);
  expect(groupToViewModel(t, { ...group, role: 'Moderator' }).roleLabel).toBe("You're a Moderator");
  // This record has no embedded data, so the reading fails and the default 0 comes back.
  expect(model.getGroup(({ _embedded }) => _embedded!.forum![0]!.id, 0)).toBe(0);
});
