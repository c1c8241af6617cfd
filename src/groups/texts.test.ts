/*
 * Checks the member count and status texts against finished strings. The texts are made while the
 * table is built, so 1500 shortens to 1.5K, 999 stays whole because shortening starts at 1000, and
 * a missing count reads as 0.
 */
import { t } from '@/i18n';
import { groupMembersCountTranslation, groupStatusTranslation } from './texts';

test.each([
  [groupMembersCountTranslation(t, { membersCount: '1500' }, true), '1.5K members'],
  [groupMembersCountTranslation(t, { membersCount: 999 }, true), '999 members'],
  [groupMembersCountTranslation(t, { membersCount: 1500 }), '1500 members'],
  [groupMembersCountTranslation(t, {}), '0 members'],
  [groupStatusTranslation(t, { status: 'private', type: 'club' }), 'Private / Club'],
  [groupStatusTranslation(t, { status: 'private', type: 'club' }, false), 'Private'],
  [groupStatusTranslation(t, { status: 'private', type: '' }), 'Private'],
])('%j', (made, expected) => expect(made).toEqual(expected));
