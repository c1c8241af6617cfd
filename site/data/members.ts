/*
 * Turns a compact table of people into full member records and derives from each line's position
 * whatever the table does not say. seedMembers reads the lines in order, gives each person an id,
 * a username and figures computed from the position, and adds friendships in a second pass, once
 * the total is known. withBlockedMembers takes such a finished list, changes its first member and
 * appends two made by stranger. Ids count from 1 in table order, and messages, notices and profile
 * answers refer to members by id or by username. Moving a line therefore changes who says, asks or
 * answers what elsewhere.
 */
import { ago } from './time.ts';

export interface Member {
  /**
   * The place in the people table plus one: Mara is 1, Jonas 2, Rosa 5, Mina 60.
   */
  id: number;
  username: string;
  email: string;
  password: string;
  first: string;
  last: string;
  /** The face that is drawn for them; without one it is a plain figure. */
  look: string;
  role: 'administrator' | 'editor' | 'subscriber';
  /**
   * Names a key of memberTypes, so a new type has to be added there before a member can have it.
   */
  type: keyof typeof memberTypes;
  city: string;
  bio: string;
  joined: string;
  lastActive: string;
  /**
   * One-way, unlike friends: these ids need not list this member in return.
   */
  following: number[];
  friends: number[];
  blocked: number[];
  /** When each block was made, by the blocked member's id. */
  blockedOn?: Record<number, string>;
  /** Hidden from everybody by the site's moderators. */
  isSuspended?: boolean;
  points: number;
  /** The code that the site sent by e-mail, until the account is active. */
  activationCode?: string;
  /** The key in the e-mailed link that lets a new password be set. */
  resetKey?: string;
  /** The providers that the member can log in with. */
  socialLogins?: string[];
  /** Pictures the member uploaded in place of the drawn ones; null when they were removed. */
  avatar?: string | null;
  cover?: string | null;
}

/**
 * The keys are what the third column of the people table holds. That column is only cast to this
 * type when it is read, so the compiler does not notice a misspelt key there.
 */
export const memberTypes = {
  gardener: { singular: 'Gardener', plural: 'Gardeners', background: '#e3f1dc', color: '#2f6b2a' },
  beekeeper: { singular: 'Beekeeper', plural: 'Beekeepers', background: '#fdeec2', color: '#7a5200' },
  cook: { singular: 'Kitchen gardener', plural: 'Kitchen gardeners', background: '#fde3da', color: '#9a3412' },
  mentor: { singular: 'Mentor', plural: 'Mentors', background: '#dce8fb', color: '#1d4f91' },
};

/** Name | face, as drawFace reads it | member type | where they garden | what they say about themselves. */
const people = `
Mara Lindqvist|1 blond bob|gardener|Malmö|Tomatoes on a north-facing balcony, out of pure stubbornness. Currently winning, 11 to 9.
Jonas Weber|2 brown short beard glasses|mentor|Freiburg|Looks after this site and 140 m² of heavy clay. Ask me about either, the clay is better behaved.
Amina Haddad|4 black scarf|cook|Tunis|I plant what my grandmother cooked: mulukhiyah, purslane, four kinds of mint.
Kenji Mori|3 black short|gardener|Kyoto|苔と盆栽、そして屋上の小さな畑。週末はだいたい土の上にいます。
Rosa Oliveira|3 brown ponytail|beekeeper|Porto|Two hives, one roof, very patient neighbours.
Samuel Okafor|6 grey short beard glasses|mentor|Leeds|Taught biology for thirty years. Now the beans teach me.
Lena Brandt|1 chestnut bun|gardener|Leipzig|Schrebergarten Nr. 43, zweite Reihe links. Kompost ist eine Lebenseinstellung.
Tomás Herrera|3 black curly beard|cook|Valencia|Peppers. Mostly peppers. Some of them are even edible.
Priya Nair|5 black long|gardener|Kochi|Curry leaves, gourds and a very long monsoon.
Elif Yılmaz|3 brown long|gardener|Izmir|Fig trees, olives and a cat who believes the raised bed is hers.
Noah Peters|1 brown spiky|gardener|Ghent|First garden, first year, first hundred slugs.
Yuki Tanaka|2 black bob|cook|Sapporo|雪の下で甘くなる人参が好きです。漬物の写真ばかり載せます。
Hannah Schuster|1 blond ponytail hat|beekeeper|Graz|Imkerin in dritter Generation. Bienen, Birnen, Bücher.
Omar Farouk|4 grey balding beard|mentor|Alexandria|أزرع على السطح منذ عشرين سنة، وما زلت أتعلم من كل بذرة.
Chloé Martin|2 chestnut bob glasses|gardener|Lyon|Cut flowers for the market on Saturdays, compost tea the rest of the week.
Isaac Mwangi|6 black short cap|gardener|Nakuru|Half an acre of kale, beans and good intentions.
Sofia Rossi|2 black bun|cook|Bologna|If it can't become a sauce, why grow it?
Daniel Novák|1 blond short beard|gardener|Brno|Builds cold frames from old windows. Has run out of old windows.
Aoife Byrne|1 red curly|gardener|Galway|Wind-proof vegetables. There are four of them.
Mateo Vargas|4 black short|gardener|Medellín|Orquídeas, café y un colibrí que llega siempre a las seis.
Ingrid Solheim|1 white bob glasses|mentor|Tromsø|Growing north of the Arctic Circle: the light never stops, and neither do the cabbages.
Farah Aziz|4 black scarf|gardener|Lahore|Roses first. Everything else may share the water.
Luca Bianchi|2 black short beard hat|beekeeper|Turin|Beekeeper, carpenter, in that order since the second sting.
Emily Carter|1 red ponytail|gardener|Bristol|Allotment plot 17b, the one with the purple shed.
Hiroshi Sato|3 grey short hat|gardener|Nagano|りんご農家の三代目。剪定の質問、歓迎です。
Nadia Petrova|2 chestnut long|cook|Sofia|Forty jars of ajvar every September. I give away thirty-nine.
Ben Fischer|1 brown balding beard glasses|gardener|Hamburg|Hochbeet auf dem Parkdeck. Ja, das darf man. Ich habe gefragt.
Zanele Dube|6 black afro|gardener|Durban|Indigenous plants and the birds that come with them.
Oliver Grant|2 blond short hat|gardener|Dunedin|Everything is upside down here, especially the sowing calendar.
Leila Mansour|3 black long|gardener|Beirut|ياسمين على الشرفة وزعتر على النافذة.
Marta Kowalska|1 grey bun glasses|mentor|Kraków|Seed saver. Keeper of 212 bean varieties and one very full freezer.
Victor Dubois|1 white short|gardener|Namur|Old roses, older tools.
Grace Kim|2 black long glasses|cook|Busan|Perilla, radish, napa cabbage. You can guess what the cellar smells like.
Adrian Popescu|2 brown short|gardener|Cluj|Orchard of eleven trees. The twelfth is under discussion.
Freya Madsen|1 blond long|beekeeper|Aarhus|Plants for pollinators, and pollinators for everyone.
Ibrahim Diallo|6 black short|gardener|Dakar|Moringa, okra and a bicycle full of seedlings.
Clara Hoffmann|1 brown bun glasses|gardener|Zürich|Fensterbrettgärtnerin mit großen Plänen.
Ravi Menon|5 black short glasses|gardener|Pune|Terrace garden on the ninth floor. The lift knows my compost by name.
Maya Cohen|3 chestnut curly|cook|Haifa|Za'atar, sumac and the last word on eggplants.
Peter Lund|1 grey balding cap|gardener|Odense|Retired postman. I still do the rounds, but now it's cucumbers.
Ana Sousa|3 black ponytail|gardener|Madeira|Steep terraces, strong knees.
George Mitchell|2 grey short hat beard|gardener|Perth|Growing with very little water, on purpose.
Julia Wagner|1 chestnut long glasses|mentor|Wien|Bodenkundlerin. Ich rieche an Erde und bin dabei ernst.
Théo Laurent|2 brown curly|gardener|Nantes|Permaculture, mostly by accident.
Sara Lindholm|1 blond bun|gardener|Turku|Potatoes, dill, midsummer. In that order.
Emeka Obi|6 black balding beard|gardener|Enugu|Yams taller than my nephews.
Miriam Levi|2 black curly glasses|gardener|Antwerp|Sixteen window boxes and a notebook for each.
Jack Turner|1 red short beard cap|gardener|Hobart|Garlic grower, amateur fence philosopher.
Camila Rojas|4 black bob|gardener|Valparaíso|Jardín vertical, escalera arriba, gato incluido.
Aisha Karim|3 black scarf|cook|Amman|أطبخ ما أزرع، وأزرع ما أحب.
Stefan Berger|2 grey short beard|beekeeper|Innsbruck|Bergbienen sind auch nur Bienen, nur mit besserer Aussicht.
Lily Chen|2 black ponytail|gardener|Taipei|Balcony lotus, yes really.
Andrei Volkov|1 brown short cap|gardener|Riga|Greenhouse built from a bus stop. Long story, nice light.
Nora Haugen|1 blond bob glasses|gardener|Bergen|It rains 240 days a year. I grow moss professionally.
Diego Castillo|4 black spiky|cook|Oaxaca|Chiles, maíz, paciencia.
Fatima Zahra|3 black scarf|gardener|Fès|Rosewater season is my new year.
Paul Becker|1 brown short|gardener|Köln|Neu hier. Habe einen Spaten und viele Fragen.
Eleni Papadaki|3 grey bob|gardener|Chania|Oregano grows itself. I take the credit.
Henry Walsh|1 white balding beard cap|gardener|Cork|Three generations on one plot, not all of them speaking in spring.
Mina Park|2 black bun|gardener|Jeju|Tangerines, wind and a dog named Trowel.`;

/**
 * Makes a username of a first name: Chloé becomes chloe. NFD splits an accented letter into its
 * base letter and a mark, and the marks are then removed. The dotless ı has no such decomposition,
 * so it is replaced by hand, and this must happen before the last step, which drops whatever is
 * not a to z. Digits and spaces go too.
 */
const plain = (name: string) =>
  name
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace('ı', 'i')
    .toLowerCase()
    .replaceAll(/[^a-z]/g, '');

/**
 * Keyed by the result of plain, not by the name as written in the table. Whoever is not listed
 * becomes a subscriber.
 */
const roles: Record<string, Member['role']> = { jonas: 'administrator', samuel: 'editor' };

/**
 * Usernames whose avatar and cover are set to null, which means removed. For the others both
 * fields are absent, which leaves the drawn picture in use.
 */
const withoutPictures = ['paul', 'miriam'];

/**
 * Works in two passes because friendsOf needs the number of members to drop ids beyond either end
 * of the list. Mara, with id 1, gets 4, 6 and 12, while the places below 1 fall away. Call it only
 * after the module has loaded, since friendsOf is a constant declared further down.
 */
export function seedMembers(): Member[] {
  // The text starts with a line break, so without trim the first line would be empty and every id
  // would shift by one.
  return people
    .trim()
    .split('\n')
    .map((line, at) => {
      // Exactly five columns are read: a further bar inside a bio would cut off the rest of it.
      const [name, look, type, city, bio] = line.split('|') as [string, string, Member['type'], string, string];
      // Only the first two words are kept, so a name in the table needs exactly one space.
      const [first, last] = name.split(' ') as [string, string];
      // Usernames come from the first name alone, so two people in the table must not share one;
      // lookups by username stop at the first match.
      const username = plain(first);
      // Everyone follows and knows a few others, always the same ones.
      const others = (step: number, count: number) =>
        Array.from({ length: count }, (_, nth) => ((at + step * (nth + 1)) % 60) + 1).filter((id) => id !== at + 1);
      // The figures follow the position. Mara (at 0) follows 8, 15, 22 and 29; the 60 in others is
      // the length of the table and must change with it. Mina (at 59) joined 900 - 826 = 74 days
      // ago and has 1240 - 1121 = 119 points. Activity jumps from 8 minutes at position 8 to 729
      // at position 9, and reaches 31329, nearly 22 days, at the end, still later than her
      // joining. A table of more than 65 lines would make both days and points negative.
      return {
        id: at + 1,
        username,
        email: `${username}@orvane.example`,
        password: 'garden',
        first,
        last,
        look,
        role: roles[username] ?? 'subscriber',
        type,
        city,
        bio,
        joined: ago({ days: 900 - at * 14 }),
        lastActive: ago({ minutes: at < 9 ? at : at * at * 9 }),
        following: others(7, 4 + (at % 5)),
        friends: [],
        blocked: [],
        points: 1240 - at * 19,
        ...(withoutPictures.includes(username) && { avatar: null, cover: null }),
      };
    })
    .map((member, _, all) => ({ ...member, friends: friendsOf(member.id, all.length) }));
}

/** Friendship goes both ways: everyone knows those three, five and eleven places away. */
const friendsOf = (id: number, count: number) =>
  [3, 5, 11].flatMap((step) => [id + step, id - step]).filter((other) => other >= 1 && other <= count);

/** Somebody who has written nothing and knows nobody. */
export const stranger = (pattern: Member, id: number, first: string, last: string): Member => {
  // The id is appended after plain, which would strip digits: Rex with id 61 becomes rex61. It
  // also keeps the name apart from a seeded member's.
  const username = `${plain(first)}${id}`;
  const ties = { following: [], friends: [], blocked: [] };
  // The id in the minutes keeps two strangers from having the same last activity.
  const since = { joined: ago({ days: 1000 }), lastActive: ago({ days: 30, minutes: id }) };
  // The pattern comes first so that the later fields replace its own. What is not named here, such
  // as city, look, type, role and points, stays as the pattern has it.
  return { ...pattern, ...ties, ...since, id, first, last, username, email: `${username}@orvane.example`, bio: '' };
};

/** Adds two members whom the first one has blocked; the site has suspended one of them. */
export function withBlockedMembers(members: Member[]): Member[] {
  // The cast only satisfies the compiler. An empty list would fail below, where blocked is
  // assigned, and the two patterns are taken from the last two members.
  const [first] = members as [Member];
  const blocked = [
    stranger(members.at(-1)!, members.length + 1, 'Rex', 'Bindweed'),
    { ...stranger(members.at(-2)!, members.length + 2, 'Cheap', 'Seeds'), isSuspended: true, avatar: null },
  ];
  // Changes the member object that was passed in, so the caller's own list shows the blocks as
  // well. Any earlier list of blocked ids is replaced.
  first.blocked = blocked.map(({ id }) => id);
  // A new array, with the newcomers at the end so that ids still match places: after sixty members
  // they are 61 and 62. Friendships were computed before, so nobody counts them as friends.
  return [...members, ...blocked];
}
