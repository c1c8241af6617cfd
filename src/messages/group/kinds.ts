import { idsOf, type ParamsOf } from '@/navigation';
import type { GroupMessagePrivacyOption } from '../types';

export const privacyOptions = {
  open: { value: 'open', text: 'Group Thread' },
  private: { value: 'private', text: 'Private Reply (BCC)' },
} satisfies Record<string, GroupMessagePrivacyOption>;

/** To everybody in one thread. */
export const TO_ALL = 'allMembersGroupMessage';
/** To each chosen member alone. Any other kind opens one thread with the chosen members. */
export const PRIVATELY = 'privateMessage';

export const messageKinds = [TO_ALL, 'selectedMembersGroupMessage', PRIVATELY];

/** Tells a message to some members of a group from one to others, by the parameters of its screen. */
export const getGroupMessageId = ({ params = {} }: { params?: ParamsOf<'GroupMessageCreatePostScreen'> }) => {
  const { group, groupId = group?.id, groupMessagePrivacy, isAllSelected, initialUsers } = params;
  return `${groupMessagePrivacy?.value} message to ${isAllSelected ? 'all' : idsOf(initialUsers)} in group ${groupId}`;
};
