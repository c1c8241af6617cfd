/** A group's settings: the site describes each section as a list of fields, and takes their values back by name. */
import type { Group } from '../data/groups.ts';
import { now } from '../data/time.ts';
import { isOn, nextId, Refusal, type Call, type Fields, type Routes } from '../server/route.ts';
import { groupOf, groupTypes, ledGroup } from './groups.ts';
import { leads } from './rights.ts';

type Option = [label: string, value: string, description?: string];

/**
 * An option counts as the default when its key equals the field's current value, so numbers have
 * to be passed as strings: parent 12 matches only the key '12'.
 */
const field = (name: string, type: string, label: string, value: string, options: Option[] = [], description = '') => ({
  name,
  type,
  label,
  value,
  description,
  options: options.map(([text, key, about = '']) => ({
    label: text,
    value: key,
    description: about,
    disabled: false,
    is_default_option: key === value,
  })),
});

const tick = (name: string, label: string, isTicked: unknown, description: string) =>
  field(name, 'checkbox', label, isTicked ? '1' : '0', [], description);

const privacy: Option[] = [
  ['Public', 'public', '<ul><li>Any member can join.</li><li>Everybody sees what is posted.</li></ul>'],
  ['Private', 'private', '<ul><li>Members ask to join.</li><li>Only the group sees what is posted.</li></ul>'],
  ['Hidden', 'hidden', '<ul><li>Only those who are invited can join.</li><li>It is not in the directory.</li></ul>'],
];

/**
 * The keys are what group.settings stores. A right that was never set is shown as 'members'.
 */
const who: Option[] = [
  ['All members', 'members'],
  ['Organizers and moderators', 'mods'],
  ['Organizers only', 'admins'],
];

/**
 * The names do double duty: they label the fields, and save uses them to tell which values belong
 * in group.settings and not on the group itself.
 */
const rights = { 'group-media-status': 'Group Photos', 'group-album-status': 'Group Albums' };

/**
 * Each section is a function, so its fields are built from the group as it is at the time of the
 * call. This lets the POST below answer with the values it has just saved.
 */
const sections: Record<string, (group: Group, call: Call) => ReturnType<typeof field>[]> = {
  'edit-details': (group) => [
    field('group-name', 'text', 'Group Name', group.name),
    field('group-desc', 'textarea', 'Group Description', group.description),
    field('group-notify-members', 'checkbox', 'Notify members', '0', [['Tell members about these changes', '1']]),
  ],
  'group-settings': (group, { db, viewer }) => {
    const types = Object.entries(groupTypes).map(([name, [label]]): Option => [label, name]);
    // Leaves out the group itself and its direct children, which can't be its parent too. The
    // present parent stays in the list even if the viewer doesn't lead it, as the select would
    // otherwise have no option for its own value.
    const parents = db.groups
      .filter((one) => one !== group && one.parent !== group.id && (one.id === group.parent || leads(one, viewer)))
      .map(({ id, name }): Option => [name, String(id)]);
    return [
      field('group-status', 'radio', 'Privacy', group.status, privacy),
      ...Object.entries(rights).map(([name, label]) =>
        field(name, 'radio', label, group.settings[name] ?? 'members', who, 'Who in this group may add them?'),
      ),
      field('group-types', 'select', 'Group Type', group.type, types, 'What kind of group is this?'),
      field(
        'bp-groups-parent',
        'select',
        'Group Parent',
        String(group.parent || ''),
        parents,
        'Which group does this one belong to?',
      ),
    ];
  },
  forum: (group, { db }) => {
    // A forum held by another group is not on offer, but the group's own one is. If group A holds
    // forum 2 of 1, 2 and 3, A can pick from all three and group B from 1 and 3.
    const free = db.forums.filter(({ id }) => !db.groups.some((one) => one !== group && one.forum === id));
    const forums = free.slice(0, 50).map(({ id, title }): Option => [title, String(id)]);
    return [
      field('forum-heading', 'heading', 'Group Forum', ''),
      tick(
        'bbp-edit-group-forum',
        'Yes, I want this group to have a discussion forum.',
        group.forum,
        'Saying no keeps what was written.',
      ),
      field(
        'bbp_group_forum_id',
        'select',
        'Forum',
        String(group.forum || ''),
        forums,
        'Without a choice, a new forum is made.',
      ),
    ];
  },
  courses: (group) => [
    field('courses-heading', 'heading', 'Group Courses', ''),
    tick(
      'bp-ld-sync-enable',
      'Yes, I want this group to have courses.',
      group.hasCourses,
      'Members find them in a tab of the group.',
    ),
  ],
};

function sectionOf(name: string) {
  // Asks for an own key because a name such as "toString" would otherwise find an inherited
  // function and pass as a section.
  if (!Object.hasOwn(sections, name)) throw new Refusal(400, 'rest_invalid_param', 'Invalid parameter(s): nav');
  return sections[name]!;
}

function forumFor(group: Group, chosen: unknown, { db }: Call) {
  // An empty choice falls back to the forum that the group has now. If that is 0 as well, nothing
  // matches and a new forum is made below.
  const known = db.forums.find(({ id }) => id === (Number(chosen) || group.forum));
  if (known) return Object.assign(known, { group: group.id }).id;
  // Forums, topics and replies are numbered together, so the new id has to be free in all three
  // lists.
  const id = nextId([...db.forums, ...db.topics, ...db.replies]);
  const about = { key: group.slug, title: group.name, content: group.description, author: group.creator };
  db.forums.push({ ...about, id, parent: 0, group: group.id, isClosed: false, created: now(), subscribers: [] });
  return id;
}

function save(group: Group, fields: Fields, call: Call) {
  // Turns a field's name into the change it makes to the group. The forum's tick box also reads
  // bbp_group_forum_id, which has no entry of its own: a forum chosen without the tick has no
  // effect. Unticking sets the group's forum to 0 and leaves the forum and its topics in place.
  const changes: Record<string, (value: any) => Partial<Group>> = {
    'group-name': (name) => ({ name }),
    'group-desc': (description) => ({ description }),
    'group-status': (status) => ({ status }),
    'group-types': (type) => ({ type }),
    'bp-groups-parent': (parent) => ({ parent: Number(parent) }),
    'bbp-edit-group-forum': (value) => ({ forum: isOn(value) ? forumFor(group, fields.bbp_group_forum_id, call) : 0 }),
    'bp-ld-sync-enable': (value) => ({ hasCourses: isOn(value) }),
  };
  // Runs before the loop, so a blank name saves none of the other fields either. A section that
  // doesn't send a name passes.
  if (fields['group-name']?.trim() === '') {
    throw new Refusal(400, 'bp_rest_group_empty_name', 'Please enter a name for the group.');
  }
  for (const [name, value] of Object.entries(fields)) {
    // A field without an entry in changes gives undefined, which Object.assign ignores.
    if (name in rights) group.settings[name] = value;
    else Object.assign(group, changes[name]?.(value));
  }
}

export const groupSettings: Routes = {
  'GET tessarine/v1/groups/:id/settings': (call) => {
    // Every visitor needs to know who may add photos and albums.
    const group = call.query.nav === 'group-settings' ? groupOf(call) : ledGroup(call);
    return sectionOf(call.query.nav)(group, call);
  },
  'POST tessarine/v1/groups/:id/settings': (call) => {
    const group = ledGroup(call);
    // Looked up before saving, so an unknown section is refused with nothing written.
    const section = sectionOf(call.body.nav);
    save(group, call.body.fields ?? {}, call);
    return { success: true, data: section(group, call) };
  },
};
