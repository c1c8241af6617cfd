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
