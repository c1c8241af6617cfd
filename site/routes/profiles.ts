import type { Db, Member } from '../data/index.ts';
import type { ProfileField } from '../data/profiles.ts';
import { avatarOf, isAdministrator } from './members.ts';
import { keepFile } from './uploads.ts';
import { find, nextId, Refusal, signedIn, type Call, type Fields, type Routes } from '../server/route.ts';
import { rendered } from '../server/text.ts';

/** The fields that are kept in the member's own record. */
const own: Record<number, 'first' | 'last' | 'username' | 'bio' | 'city'> = {
  1: 'first',
  2: 'last',
  3: 'username',
  4: 'bio',
  5: 'city',
};

const valueOf = (db: Db, member: Member, field: number) => {
  const name = own[field];
  return name
    ? member[name]
    : (db.profileAnswers.find((one) => one.member === member.id && one.field === field)?.value ?? '');
};

const asData = (value: string) => ({
  value: { raw: value, unserialized: value ? value.split(', ') : [], rendered: value ? `<p>${value}</p>` : '' },
});

const showField = ({ id, type, name, description = '', required = false, options = [] }: ProfileField) => ({
  id,
  type,
  name,
  alternate_name: '',
  description: rendered(description),
  is_required: required,
  can_delete: true,
  options: options.map((option, at) => ({ id: id * 100 + at, name: option, value: option, is_default_option: '0' })),
  visibility_level: 'public',
  allow_custom_visibility: required ? 'disabled' : 'allowed',
});

function profileOf(db: Db, member: Member) {
  return db.profileGroups.map(({ id, name, repeats, fields }) => ({
    id,
    name,
    repeater_enabled: repeats,
    fields: fields.map((field, at) => ({
      ...showField(field),
      data: asData(repeats ? '' : valueOf(db, member, field.id)),
      ...(repeats && {
        repeater_data: (db.plots[member.id] ?? []).map((plot) => ({
          id: plot.id * 10 + at,
          ...asData(at ? plot.lesson : plot.plot),
        })),
      }),
    })),
  }));
}

/** Keeps what the editor sends, field by field, and says which values it can't take. */
function saveProfile(call: Call) {
  const { db, body } = call;
  const member = signedIn(call);
  const fields = db.profileGroups.flatMap((group) => group.fields);
  const errors: Record<string, string> = {};
  for (const { field_id: id, value = '' } of Object.values<Fields>(body.fields ?? {})) {
    const field = fields.find((one) => one.id === Number(id));
    const text = Array.isArray(value) ? value.join(', ') : String(value);
    const name = own[Number(id)];
    if (field?.required && !text.trim()) errors[id] = `${field.name} is a required field.`;
    else if (name) member[name] = text;
    else {
      db.profileAnswers = db.profileAnswers.filter((one) => one.member !== member.id || one.field !== Number(id));
      db.profileAnswers.push({ member: member.id, field: Number(id), value: text, visibility: 'public' });
    }
  }
  return { updated: Object.keys(errors).length ? errors : true, data: profileOf(db, member) };
}

const repeaterOf = (call: Call) => {
  const group = profileOf(call.db, signedIn(call)).find(({ id }) => id === Number(call.params.id));
  if (!group?.repeater_enabled) throw new Refusal(404, 'bp_rest_invalid_group_id', 'These fields do not repeat.');
  return { data: group };
};

/** Takes a new photo or cover, for oneself or as an administrator for others. */
const takePicture = (which: 'avatar' | 'cover') => (call: Call) => {
  const { db, params, body } = call;
  const member = find(db.members, params.id, 'member');
  const viewer = signedIn(call);
  if (member !== viewer && !isAdministrator(viewer)) {
    throw new Refusal(403, 'bp_rest_authorization_required', 'Sorry, you are not allowed to change this picture.');
  }
  member[which] = keepFile(db, body.file).url;
  return which === 'avatar' ? avatarOf(member) : { image: member.cover };
};

export const profiles: Routes = {
  'GET tessarine/v1/members/:id/avatar': ({ db, params }) => avatarOf(find(db.members, params.id, 'member')),
  'POST tessarine/v1/members/:id/avatar': takePicture('avatar'),
  'POST tessarine/v1/members/:id/cover': takePicture('cover'),
  'DELETE tessarine/v1/members/:id/avatar': (call) => {
    const member = signedIn(call);
    const previous = avatarOf(member);
    member.avatar = null;
    return { deleted: true, previous, ...avatarOf(member) };
  },
  'DELETE tessarine/v1/members/:id/cover': (call) => {
    signedIn(call).cover = null;
    return { deleted: true };
  },

  'GET tessarine/v1/xprofile/groups': (call) => {
    const { db, query } = call;
    return profileOf(db, query.user_id ? find(db.members, query.user_id, 'member') : signedIn(call));
  },
  'POST tessarine/v1/xprofile/update': saveProfile,
  'POST tessarine/v1/xprofile/repeater/:id': (call) => {
    const { id } = signedIn(call);
    const plots = (call.db.plots[id] ??= []);
    plots.push({ id: nextId(plots), plot: '', lesson: '' });
    return repeaterOf(call);
  },
  'DELETE tessarine/v1/xprofile/repeater/:id': (call) => {
    const { id } = signedIn(call);
    const gone = Object.values(call.body.fields ?? {}).map((entry) => Math.floor(Number(entry) / 10));
    call.db.plots[id] = (call.db.plots[id] ?? []).filter((plot) => !gone.includes(plot.id));
    return repeaterOf(call);
  },
  'POST tessarine/v1/xprofile/repeater/order/:id': repeaterOf,
};
