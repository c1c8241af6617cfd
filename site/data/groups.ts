/*
 * Builds the seed groups with their members, invitations and requests, and on demand a crowd of
 * small groups for a very full site. Each group is first worked out from its row and position, and
 * the few with particulars then have single fields replaced. Ids are row positions counted from
 * one, and the forums, documents, media and invitations refer to them as plain numbers, so new
 * rows go at the end.
 */
import { ago } from './time.ts';

export type GroupRole = 'admin' | 'mod' | 'member';

export interface Group {
  id: number;
  slug: string;
  name: string;
  description: string;
  status: 'public' | 'private' | 'hidden';
  type: string;
  parent: number;
  forum: number;
  creator: number;
  /**
   * Role by member id. As an object it holds each member once, and a later entry for the same id
   * replaces the earlier role.
   */
  members: Record<number, GroupRole>;
  created: string;
  lastActive: string;
  settings: Record<string, string>;
  /** Those who were thrown out; they are no members any more and can't join. */
  banned?: number[];
  /** When members joined, where that was after the group was founded. */
  joined?: Record<number, string>;
  hasCourses?: boolean;
  /** Has a tab of its own that leads to a page of the site. */
  hasRules?: boolean;
  avatar?: string | null;
  cover?: string | null;
}

export interface GroupInvite {
  id: number;
  group: number;
  member: number;
  inviter: number;
  message: string;
  created: string;
}

export interface GroupRequest {
  id: number;
  group: number;
  member: number;
  created: string;
}

/** Slug | parent's slug | status | type | name | what it is about. */
const groupList = `
balcony-growers||public|topic|Balcony Growers|For gardens that end at a railing. We share pots, tricks &amp; the view.
seed-savers||public|topic|Seed Savers|We keep what grew well, write a label, and pass it on. Newcomers get the first handful.
swap-table|seed-savers|public|topic|The Swap Table|Lists, envelopes and postage. The practical side of saving seeds.
bee-friends||public|topic|Bee Friends|Keepers, planters and people who simply like the humming.
schrebergarten||private|region|Schrebergarten-Runde|Für alle mit Parzelle, Heckenhöhe und Vereinsheim. Bitte kurz vorstellen.
kyoto-rooftops||public|region|京都・屋上の会|屋上で野菜や花を育てる人の集まりです。見学も歓迎します。
olive-and-thyme||public|region|زيتون وزعتر|حدائق المتوسط: الماء القليل والشمس الكثيرة والخبز الطازج.
north-of-sixty||public|region|North of Sixty|Long light, short summers and very determined cabbages.
kitchen-table||public|topic|The Kitchen Table|What happens to the harvest after the photo has been taken.
first-year||public|topic|First-Year Gardeners|Ask anything. Everybody here killed a basil once.
orchard-keepers||private|topic|Orchard Keepers|Pruning dates, old varieties and ladders. We visit one orchard each season.
tool-library||public|topic|The Tool Library|Borrow it, sharpen it, bring it back.
tomato-trials||private|topic|Tomato Trials|Twenty gardens grow the same six tomatoes and compare notes every fortnight: height, first flower, first fruit, and who lost the fight against the blight. In September we meet, taste blind and vote. The winner's seeds go round for next year.
night-shift||hidden|topic|The Night Shift|Torches, buckets and slugs. We don't talk about it by day.
surprise-party||hidden|topic|Samuel Turns Seventy|Not a word to Samuel.`;

/** What sets some groups apart. The first member leads the tomato trials and belongs to the night shift. */
const particulars: Record<string, (group: Group) => Partial<Group>> = {
  'balcony-growers': () => ({ hasRules: true, hasCourses: true }),
  'tool-library': () => ({ avatar: null, cover: null }),
  'tomato-trials': () => ({
    creator: 1,
    members: {
      ...Object.fromEntries(Array.from({ length: 18 }, (_, at) => [at + 8, at < 2 ? 'mod' : 'member'])),
      1: 'admin',
    },
  }),
  'night-shift': ({ members }) => ({ members: { ...members, 1: 'member' } }),
  'surprise-party': () => ({ creator: 5, members: { 5: 'admin', 7: 'member', 9: 'member' } }),
};

export function seedGroups(): Group[] {
  const rows = groupList
    .trim()
    .split('\n')
    .map((line) => line.split('|') as [string, string, Group['status'], string, string, string]);
  return rows.map(([slug, parent, status, type, name, description], at) => {
    // The multiples of 9 modulo 60 are all multiples of 3, so this gives 2 to 59 and never member
    // 1. Member 1 leads a group only where the particulars say so.
    const creator = ((at * 9) % 60) + 2;
    // Between 9 and 34 ids, three apart. The first group gets 1, 4, 7 and so on up to 25. After
    // twenty steps the ids come round again, and the repeats fall together once they are keys of
    // the members object.
    const others = Array.from({ length: 9 + ((at * 11) % 26) }, (_, nth) => ((at * 5 + nth * 3) % 60) + 1);
    // The creator's entry stands last among the members so that admin wins over a role given
    // before. The Swap Table needs this: its creator, 20, is also the fourth of the others. The
    // parent is looked up by slug, which gives that group 2, the Seed Savers.
    const group: Group = {
      id: at + 1,
      slug,
      name,
      description,
      status,
      type,
      parent: parent ? rows.findIndex(([other]) => other === parent) + 1 : 0,
      forum: { 'swap-table': 211, schrebergarten: 214, 'bee-friends': 208 }[slug] ?? 0,
      creator,
      members: Object.fromEntries([...others.map((id, nth) => [id, nth === 2 ? 'mod' : 'member']), [creator, 'admin']]),
      created: ago({ days: 700 - at * 31 }),
      lastActive: ago({ hours: at * at + 1 }),
      settings: { 'group-album-status': 'members', 'group-media-status': 'members' },
    };
    // The particulars come last and replace whole fields. The tomato trials thus lose the computed
    // members and have 1 as admin, 8 and 9 as moderators and 10 to 25 as members, while the night
    // shift spreads the computed ones and adds member 1. Groups without an entry spread undefined,
    // which adds nothing.
    return { ...group, ...particulars[slug]?.(group) };
  });
}

/**
 * Two invitations wait for member 1, and two were sent from the tomato trials, group 13, to
 * members who are not in it yet.
 */
export const seedInvites = (): GroupInvite[] => [
  {
    id: 1,
    group: 11,
    member: 1,
    inviter: 25,
    message: 'We look at old apple trees on Sunday. Your pruning question would fit right in.',
    created: ago({ hours: 20 }),
  },
  { id: 2, group: 15, member: 1, inviter: 5, message: '', created: ago({ days: 2 }) },
  { id: 3, group: 13, member: 30, inviter: 1, message: 'We need a garden with real heat.', created: ago({ days: 3 }) },
  { id: 4, group: 13, member: 31, inviter: 8, message: '', created: ago({ days: 4 }) },
];

export const seedGroupRequests = (): GroupRequest[] => [
  { id: 1, group: 5, member: 57, created: ago({ hours: 9 }) },
  ...[40, 41, 42].map((member, at) => ({ id: at + 2, group: 13, member, created: ago({ days: at + 1 }) })),
];

/** Hundreds of small groups, and in front of them one that everybody belongs to. */
export function manyGroups(pattern: Group, memberIds: number[]): Group[] {
  const everybody = Object.fromEntries(memberIds.map((id): [number, GroupRole] => [id, id === 2 ? 'admin' : 'member']));
  // The ids start at 1001 to stay clear of the seeded groups. Index 0 is the group of everybody
  // and also the most recently active; each further one is a minute older and has member 2 as
  // admin plus one member from 3 to 52. Whatever isn't set here, such as status, parent and forum,
  // comes from the pattern.
  return Array.from({ length: 300 }, (_, at) => ({
    ...pattern,
    id: 1001 + at,
    slug: `lane-${at}`,
    name: at ? `Garden Lane ${at}` : 'Everybody',
    creator: 2,
    members: at ? { 2: 'admin', [3 + (at % 50)]: 'member' } : everybody,
    settings: {},
    lastActive: ago({ minutes: at }),
  }));
}
