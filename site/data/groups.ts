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
  members: Record<number, GroupRole>;
  created: string;
  lastActive: string;
  settings: Record<string, string>;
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
balcony-growers||public|topic|Balcony Growers|For gardens that end at a railing. We share pots, tricks and the view.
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
tool-library||public|topic|The Tool Library|Borrow it, sharpen it, bring it back.`;

export function seedGroups(): Group[] {
  const rows = groupList
    .trim()
    .split('\n')
    .map((line) => line.split('|') as [string, string, Group['status'], string, string, string]);
  return rows.map(([slug, parent, status, type, name, description], at) => {
    const creator = ((at * 9) % 60) + 2;
    const others = Array.from({ length: 9 + ((at * 11) % 26) }, (_, nth) => ((at * 5 + nth * 3) % 60) + 1);
    return {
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
  });
}

export const seedInvites = (): GroupInvite[] => [
  {
    id: 1,
    group: 11,
    member: 1,
    inviter: 25,
    message: 'We look at old apple trees on Sunday. Your pruning question would fit right in.',
    created: ago({ hours: 20 }),
  },
];

export const seedGroupRequests = (): GroupRequest[] => [{ id: 1, group: 5, member: 57, created: ago({ hours: 9 }) }];
