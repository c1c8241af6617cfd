import { act } from '@testing-library/react-native';
import { inviteActions } from '@/groups/invites/actions';
import { go, type } from '../testing/person';
import { testForms, type App } from './testForms';

/** The member organizes it. */
const GROUP = 13;
const group = ({ site }: App) => site.db.groups.find(({ id }) => id === GROUP)!;

/** Forms about groups and members. */
testForms({
  'a new group': {
    open: () => go('GroupManageDetails', { create: true }),
    openOther: () => go('GroupManageDetails', { groupId: GROUP }),
    field: 'Group Description',
    fill: () => type('Group Name', 'Beans'),
    send: 'Next',
    route: 'POST tessarine/v1/groups',
  },
  'the details of a group': {
    open: () => go('GroupManageDetails', { groupId: GROUP }),
    tick: 'Tell members about these changes',
    field: 'Group Description',
    send: 'Save',
    route: 'POST tessarine/v1/groups/:id/settings',
    elsewhere: {
      rewrite: (app, text) => void (group(app).description = `<p>${text}</p>`),
      change: (app) => {
        group(app).name = 'Newer';
        return { fields: { 'group-name': 'Newer' } };
      },
    },
  },
  'an invitation to a group': {
    open: async (app) => {
      const [member] = app.site.db.members.filter(({ id }) => !group(app).members[id]);
      await go('SubmitInvite', { groupId: GROUP });
      await act(async () =>
        app.store.dispatch(inviteActions.groupSelectUser(GROUP, { id: member!.id, name: member!.first } as any)),
      );
    },
    openOther: () => go('SubmitInvite', { groupId: 1 }),
    field: /^Customize the message/,
    send: /^Send/,
    route: 'POST tessarine/v1/groups/invites/multiple',
  },
  'an invitation by e-mail': {
    open: () => go('EmailInvitesSendScreen'),
    field: 'Recipient Name',
    fill: () => type('Recipient Email', 'ada@example.com'),
    send: 'Send Invite',
    route: 'POST tessarine/v1/invites',
  },
  'a profile': {
    open: () => go('EditXprofile'),
    field: 'Write here...',
    send: 'Save',
    route: 'POST tessarine/v1/xprofile/update',
    elsewhere: {
      rewrite: ({ site }, text) => void (site.db.members[0]!.bio = text),
      change: () => ({}),
    },
  },
});
