/*
 * Serves the account settings as forms and takes changes to them, along with feedback, invitations
 * by e-mail and the deletion of an account. formOf fills a tab from the member's record and from
 * db.accountChoices; save writes to the same two places and calls formOf again, so each of its
 * answers carries the form as it now stands. E-mail address and password live on the member, other
 * choices under the member's id. Invitations carry their inviter, by which they are listed and
 * withdrawn.
 */
import type { Member } from '../data/index.ts';
import { now } from '../data/time.ts';
import { SentFile } from '../server/body.ts';
import { find, nextId, Refusal, signedIn, type Call, type Fields, type Routes } from '../server/route.ts';
import { isEmail } from '../server/text.ts';

const tab = (slug: string, name: string, children: object[] = []) => ({ slug, name, link: '', children });

/**
 * The extra properties come last, so a caller can replace the empty headline, description or
 * options.
 */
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
  // The first visit stores an empty object for the member, so even reading a form can write to
  // accountChoices.
  const chosen = (call.db.accountChoices[member.id] ??= {});
  // Only an explicit "no" switches something off; a choice never made counts as "yes".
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
  // The forms are functions, so just the requested one is built.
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
    // The list at the end names channels that can't be chosen; these show "no" whatever is stored.
    // The news from the team thus leaves only App open. For mentions the keys are
    // notification_mentions, notification_mentions_web and notification_mentions_app, so the main
    // checkbox and the Email one share a value.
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
  // A tab without a form, such as blocked-members or subscriptions, gets an empty list rather than
  // an error.
  return (forms[slug] ?? (() => []))();
}

/** Why the login information can't be changed like this, by field. */
function loginErrors({ db }: Call, member: Member, fields: Fields) {
  // An omitted address is checked as the current one, and omitted new passwords mean no change.
  // The checks run in order and the first failure is the one reported.
  const { account_email: email = member.email, current_password, pass1 = '', pass2 = '' } = fields;
  // Needed for each change on this tab, even if just the address is new.
  if (current_password !== member.password) return { current_password: 'Your current password is invalid.' };
  if (!isEmail(email)) return { account_email: 'That email address is invalid.' };
  // The member is left out of the search, so keeping one's own address is no conflict. Stored
  // addresses must be in lower case for this to match, which is how save writes them.
  if (db.members.some((other) => other !== member && other.email === email.toLowerCase())) {
    return { account_email: 'That email address is already taken.' };
  }
  if (pass1 !== pass2) return { pass2: 'The new password fields did not match.' };
  // An empty password skips this check and later leaves the old one in place; seven characters are
  // refused, eight pass.
  if (pass1 && pass1.length < 8) return { pass1: 'Your password must have at least 8 characters.' };
  return undefined;
}

/** Refused fields are answered with the status 200. */
function save(call: Call) {
  const { db, params } = call;
  const member = signedIn(call);
  const fields: Fields = call.body.fields ?? {};
  // Called before anything is written, so the form returned with an error shows the stored values,
  // not the refused ones.
  const refused = (error: object) => ({ updated: false, error, data: formOf(params.tab, call) });
  // Two tabs need special treatment. The rest merge their fields over the existing choices, so
  // saving the privacy tab leaves the notification choices alone.
  if (params.tab === 'general') {
    const error = loginErrors(call, member, fields);
    if (error) return refused(error);
    // An empty string must not become the password, hence || here, whereas the address falls back
    // only when it was not sent.
    member.password = fields.pass1 || member.password;
    member.email = fields.account_email?.toLowerCase() ?? member.email;
  } else if (params.tab === 'export') {
    if (!fields.export) return refused({ export: 'No export was asked for.' });
    // A member's id is added once and a repeated request is refused.
    if (db.exportRequests.includes(member.id)) return refused({ export: 'You have asked for your data already.' });
    db.exportRequests.push(member.id);
  } else db.accountChoices[member.id] = { ...db.accountChoices[member.id], ...fields };
  // The form is built after the write, so it already shows the new values.
  return { updated: true, notices: 'Your settings have been saved.', data: formOf(params.tab, call) };
}

function takeFeedback(call: Call) {
  const { type, message, email, attachment } = call.body;
  const from = signedIn(call).id;
  // A message of nothing but spaces counts as missing.
  if (!message?.trim() || !isEmail(email)) {
    throw new Refusal(400, 'rest_missing_callback_param', 'A message and an email address are required.');
  }
  // The attachment is optional, but if present it must be an uploaded file: image/png or video/mp4
  // passes, application/pdf does not.
  if (attachment && !(attachment instanceof SentFile && /^(image|video)\//.test(attachment.type))) {
    throw new Refusal(400, 'rest_upload_invalid_type', 'Sorry, you are not allowed to upload this file type.');
  }
  // Only the file's name is kept, not its content.
  call.db.feedback.push({ from, type, message, email, attachment: attachment?.name });
  return { sent: true };
}

/** Members, and people whom this member has invited already, are skipped. */
function invite(call: Call) {
  const { db, body } = call;
  const inviter = signedIn(call).id;
  const asked = Object.values<Fields>(body.fields ?? {});
  // Everything is checked before the first invitation is stored, so one incomplete recipient
  // refuses the whole request and leaves nothing behind.
  if (!asked.length || asked.some(({ name, email_id }) => !name || !isEmail(email_id))) {
    throw new Refusal(400, 'bp_rest_invite_invalid_fields', 'Every recipient needs a name and an email address.');
  }
  const skipped: string[] = [];
  const data = asked.flatMap(({ name, email_id }) => {
    const email = email_id.toLowerCase();
    // Gathered anew for each recipient, so an address given twice in one request is invited once
    // and skipped the second time. Invitations from other members don't count: two people may
    // invite the same address.
    const known = [...db.members, ...db.emailInvites.filter((one) => one.inviter === inviter)];
    if (known.some((one) => one.email === email)) {
      skipped.push(email);
      return [];
    }
    // The id is drawn from the current list, so each invitation has to be pushed before the next
    // one is made.
    const one = { id: nextId(db.emailInvites), inviter, name, email, date: now(), status: 'pending' };
    db.emailInvites.push(one);
    return [one];
  });
  // A single skipped address is enough for the first message, even if others were invited; data
  // lists those who were.
  const message = skipped.length
    ? `Already a member or invited: ${skipped.join(', ')}`
    : 'Invitations were sent successfully.';
  return { data, message };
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
    // Puts a new array in place instead of changing the old one, so code has to read db.members
    // afresh to see the change.
    call.db.members = call.db.members.filter((member) => member !== gone);
    return { deleted: true };
  },
  'POST tessarine-app/core/v1/feedback': takeFeedback,
  'GET tessarine-app/core/v1/profile/details': () => ({ tabs: [] }),

  'GET tessarine/v1/invites': (call) => {
    const { id } = signedIn(call);
    return call.db.emailInvites.filter(({ inviter }) => inviter === id);
  },
  'GET tessarine/v1/invites/profile-type': () => [{ value: 'gardener', label: 'Gardener' }],
  'POST tessarine/v1/invites': invite,
  'DELETE tessarine/v1/invites/:id': (call) => {
    const { id } = signedIn(call);
    const gone = find(call.db.emailInvites, call.params.id, 'invite');
    // The id alone is not enough: only the inviter may withdraw an invitation, and administrators
    // get no exception here.
    if (gone.inviter !== id) throw new Refusal(403, 'rest_forbidden', 'Sorry, you are not allowed to do that.');
    call.db.emailInvites = call.db.emailInvites.filter((one) => one !== gone);
    return { deleted: true, previous: gone };
  },
};
