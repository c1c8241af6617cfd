import { now } from '../data/time.ts';
import { find, isOn, nextId, Refusal, signedIn, type Call, type Fields, type Routes } from '../server/route.ts';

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

const channels = (name: string, value: string) => [
  { name: `${name}_email`, label: 'Email', value, disabled: false },
  { name: `${name}_web`, label: 'Web', value: 'yes', disabled: false },
  { name: `${name}_app`, label: 'App', value: 'yes', disabled: false },
];

/** The form of one tab of the account settings, filled with what the member chose before. */
function formOf(slug: string, call: Call) {
  const member = signedIn(call);
  const chosen = (call.db.accountChoices[member.id] ??= {});
  const yesOrNo = (name: string) =>
    chosen[name] === undefined || isOn(chosen[name]) || chosen[name] === 'yes' ? 'yes' : 'no';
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
    notifications: () =>
      [
        ['notification_mentions', 'Someone mentions me', 'Activity'],
        ['notification_replies', 'Someone answers me', ''],
        ['notification_messages', 'Someone writes to me', 'Messages'],
        ['notification_requests', 'Someone wants to connect', 'Members'],
      ].map(([name, label, headline]) =>
        field(name!, 'checkbox', label!, yesOrNo(name!), {
          headline,
          subfields: channels(name!, yesOrNo(`${name}_email`)),
        }),
      ),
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

/** Products of the phone's store, as the site sells them. */
const products = [
  ['Friend of the garden', 'One month of all courses', 'orvane.friend.month', 'auto_renewable'],
  ['Patron of the garden', 'A whole year, and a packet of beans', 'orvane.patron.year', 'auto_renewable'],
  ['Bees for the very curious', 'This course, for good', 'orvane.course.bees', 'non_consumable'],
].map(([name, tagline, storeId, type], at) => {
  const inStore = { status: 'active', store_product_id: storeId, store_product_type: type };
  return {
    id: at + 1,
    product_id: at + 1,
    name,
    tagline,
    description: `<p>${tagline}.</p>`,
    benefits: ['All courses', 'New ones every season'],
    ios: { ...inStore, status: 'approved' },
    android: inStore,
    has_access: false,
    is_recurring: type === 'auto_renewable',
    integrations: at === 2 ? { 'learndash-course': [3004] } : {},
  };
});

const order = (call: Call) => {
  const { db, body } = call;
  const product = products.find(({ id }) => id === Number(body.tqapp_product_id)) ?? products[0]!;
  const one = {
    id: nextId(db.orders),
    order_id: nextId(db.orders),
    member: call.viewer?.id ?? 0,
    order_status: 'completed',
    tqapp_product_id: product.id,
    store_product_id: product.android.store_product_id,
    device_platform: body.device_platform ?? 'android',
    transaction_date_ms: Date.now(),
    created: now(),
  };
  db.orders.push(one);
  return one;
};

/** The account and what a member may do with it, invitations by e-mail, and purchases. */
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

  // What locks the app, or stands before the registration, belongs to no single course.
  'GET tessarine-app/iap/v1/products': ({ query }) =>
    query.lock_app ? products.filter(({ integrations }) => !Object.keys(integrations).length) : products,
  'GET tessarine-app/iap/v1/products/:integration/:item': ({ params }) =>
    products.filter(({ integrations }) => Object.values(integrations).flat().map(String).includes(params.item)),
  'GET tessarine-app/iap/v1/order': (call) => {
    const { id } = signedIn(call);
    return call.db.orders.filter(({ member }) => member === id);
  },
  'POST tessarine-app/iap/v1/order': order,
  'POST tessarine-app/iap/v2/order': order,
  'POST tessarine-app/iap/v1/refresh_order': ({ db, body }) => find(db.orders, body.order_id, 'order'),
};
