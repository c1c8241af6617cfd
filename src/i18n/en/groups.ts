/**
 * English texts for a single group and for lists of groups. `membersCount` is in both namespaces,
 * and the `Cap` keys differ from it by the capital letter alone. `youarea` and `youarean` leave
 * the choice of article to the caller, who knows the word that follows. A count of 3 turns
 * `plusMembersCount` into '+3 Members'.
 */
export const groups = {
  group: {
    singular: 'Group',
    youarea: "You're a",
    youarean: "You're an",
    membersCount: '{{count}} member',
    membersCount_plural: '{{count}} members',
    membersCountCap: '{{count}} Member',
    membersCountCap_plural: '{{count}} Members',
    invitedBy: 'Invited by',
    messageSendSellectedMembers: '{{count}} Member',
    messageSendSellectedMembers_plural: '{{count}} Members',
    messageSentSpecificMember_plural: 'Your message was sent to {{count}} members of this group.',
    messageSentSpecificMemberPrivate_plural: 'Your message was sent privately to {{count}} members of this group.',
  },
  groups: {
    membersCount: '{{count}} member',
    membersCount_plural: '{{count}} members',
    plusMembersCount: '+{{count}} Member',
    plusMembersCount_plural: '+{{count}} Members',
    lastActive: 'Active {{time}}',
    groupBy: 'Group by {{name}}',
  },
};
