import { now } from '../data/time.ts';
import { find, nextId, Refusal, signedIn, type Call, type Fields, type Routes } from '../server/route.ts';

const tab = (slug: string, name: string, children: object[] = []) => ({ slug, name, link: '', children });

const field = (name: string, type: string, label: string, value: unknown, more: Fields = {}) => ({
  name,
  type,
  label,
  headline: '',
  description: '',
  value,
  options: [],
  ...more,
});

/** The form of one tab of the account settings, filled with what the member chose before. */
function formOf(slug: string, call: Call) {
  const member = signedIn(call);
  const chosen = (call.db.accountChoices[member.id] ??= {});
  const yesOrNo = (name: string) => (chosen[name] === 'no' ? 'no' : 'yes');
  const headline = (text: string) => field('', 'heading', '', '', { headline: text });
  /** A kind of notification. Its own name stands for the e-mail, as on legacy sites. */
  const kind = (name: string, label: string, disabled: string[] = []) =>
    field(name, 'checkbox', label, yesOrNo(name), {
      subfields: Object.entries({ Email: name, Web: `${name}_web`, App: `${name}_app` }).map(([channel, key]) => ({
        name: key,
        label: channel,
        value: disabled.includes(channel) ? 'no' : yesOrNo(key),
        disabled: disabled.includes(channel),
      })),
    });
  const forms: Record<string, () => object[]> = {
    general: () => [
      field('account_email', 'email', 'Account Email', member.email),
      field('current_password', 'password', 'Current Password', ''),
      field('pass1', 'password', 'New Password', ''),
      field('pass2', 'password', 'Repeat New Password', ''),
    ],
    profile: () =>
      ['Location', 'Biography', 'Where I grow'].map((label, at) =>
        field(`field_${at + 4}`, 'select', label, chosen[`field_${at + 4}`] ?? 'public', {
          options: { public: 'Public', loggedin: 'All Members', friends: 'My Connections', adminsonly: 'Only Me' },
        }),
      ),
    invites: () => [
      field(
        'nav_group_invites',
        'checkbox',
        'Only my connections may invite me to groups',
        chosen.nav_group_invites ?? false,
      ),
    ],
    notifications: () => [
      kind('enable_notification', 'Enable notifications'),
      kind('notification_app_push', 'News from the team', ['Email', 'Web']),
      headline('Activity'),
      kind('notification_mentions', 'Someone mentions me'),
      kind('notification_replies', 'Someone answers me'),
      headline('Messages'),
      kind('notification_messages', 'Someone writes to me', ['Web']),
      headline('Members'),
      kind('notification_requests', 'Someone wants to connect'),
    ],
    export: () => [
      field('export', 'button', 'Request your data', '', { description: 'We send a link to your email address.' }),
    ],
    'delete-account': () => [field('delete', 'checkbox', 'I understand that this can’t be undone', false)],
  };
  return (forms[slug] ?? (() => []))();
}

function save(call: Call) {
  const member = signedIn(call);
  const fields: Fields = call.body.fields ?? {};
  if (fields.pass1 && fields.current_password !== member.password) {
    throw new Refusal(400, 'tqapp_invalid_password', 'Your current password is invalid.');
  }
  if (fields.pass1 && fields.pass1 !== fields.pass2) {
    throw new Refusal(400, 'tqapp_mismatch_password', 'The new password fields did not match.');
  }
  if (fields.pass1) member.password = fields.pass1;
  if (fields.account_email) member.email = fields.account_email;
  call.db.accountChoices[member.id] = { ...call.db.accountChoices[member.id], ...fields };
  return { updated: true, notices: 'Your settings have been saved.', data: formOf(call.params.tab, call) };
}

/** The account and what a member may do with it, and invitations by e-mail. */
export const settings: Routes = {
  'GET tessarine-app/v1/account-settings': (call) => {
    signedIn(call);
    return [
      tab('general', 'Login Information'),
      tab('profile', 'Privacy'),
      tab('notifications', 'Notifications', [
        tab('notifications', 'Notification Preferences'),
        tab('subscriptions', 'Subscriptions'),
      ]),
      tab('invites', 'Group Invites'),
      tab('blocked-members', 'Blocked Members'),
      tab('export', 'Export Data'),
      tab('delete-account', 'Delete Account'),
    ];
  },
  'GET tessarine-app/v1/account-settings/:tab': (call) => formOf(call.params.tab, call),
  'POST tessarine-app/v1/account-settings/:tab': save,
  'POST tessarine-app/core/v1/delete-account': (call) => {
    const gone = signedIn(call);
    call.db.members = call.db.members.filter((member) => member !== gone);
    return { deleted: true };
  },
  'POST tessarine-app/core/v1/feedback': () => ({ sent: true }),
  'GET tessarine-app/core/v1/profile/details': () => ({ tabs: [] }),

  'GET tessarine/v1/invites': (call) => {
    const { id } = signedIn(call);
    return call.db.emailInvites.filter(({ inviter }) => inviter === id);
  },
  'GET tessarine/v1/invites/profile-type': () => [{ value: 'gardener', label: 'Gardener' }],
  'POST tessarine/v1/invites': (call) => {
    const inviter = signedIn(call).id;
    const sent = Object.values<Fields>(call.body.fields ?? {}).map(({ name = '', email_id: email = '' }) => {
      const one = { id: nextId(call.db.emailInvites), inviter, name, email, date: now(), status: 'pending' };
      call.db.emailInvites.push(one);
      return one;
    });
    return { data: sent, message: 'Invitations were sent successfully.' };
  },
  'DELETE tessarine/v1/invites/:id': (call) => {
    signedIn(call);
    const gone = find(call.db.emailInvites, call.params.id, 'invite');
    call.db.emailInvites = call.db.emailInvites.filter((one) => one !== gone);
    return { deleted: true, previous: gone };
  },
};
