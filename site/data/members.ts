import { ago } from './time.ts';

export interface Member {
  id: number;
  username: string;
  email: string;
  password: string;
  first: string;
  last: string;
  role: 'administrator' | 'editor' | 'subscriber';
  type: keyof typeof memberTypes;
  city: string;
  bio: string;
  joined: string;
  lastActive: string;
  following: number[];
  friends: number[];
  blocked: number[];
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

export const memberTypes = {
  gardener: { singular: 'Gardener', plural: 'Gardeners', background: '#e3f1dc', color: '#2f6b2a' },
  beekeeper: { singular: 'Beekeeper', plural: 'Beekeepers', background: '#fdeec2', color: '#7a5200' },
  cook: { singular: 'Kitchen gardener', plural: 'Kitchen gardeners', background: '#fde3da', color: '#9a3412' },
  mentor: { singular: 'Mentor', plural: 'Mentors', background: '#dce8fb', color: '#1d4f91' },
};

/** Name | member type | where they garden | what they say about themselves. */
const people = `
Mara Lindqvist|gardener|Malmö|Tomatoes on a north-facing balcony, out of pure stubbornness. Currently winning, 11 to 9.
Jonas Weber|mentor|Freiburg|Looks after this site and 140 m² of heavy clay. Ask me about either, the clay is better behaved.
Amina Haddad|cook|Tunis|I plant what my grandmother cooked: mulukhiyah, purslane, four kinds of mint.
Kenji Mori|gardener|Kyoto|苔と盆栽、そして屋上の小さな畑。週末はだいたい土の上にいます。
Rosa Oliveira|beekeeper|Porto|Two hives, one roof, very patient neighbours.
Samuel Okafor|mentor|Leeds|Taught biology for thirty years. Now the beans teach me.
Lena Brandt|gardener|Leipzig|Schrebergarten Nr. 43, zweite Reihe links. Kompost ist eine Lebenseinstellung.
Tomás Herrera|cook|Valencia|Peppers. Mostly peppers. Some of them are even edible.
Priya Nair|gardener|Kochi|Curry leaves, gourds and a very long monsoon.
Elif Yılmaz|gardener|Izmir|Fig trees, olives and a cat who believes the raised bed is hers.
Noah Peters|gardener|Ghent|First garden, first year, first hundred slugs.
Yuki Tanaka|cook|Sapporo|雪の下で甘くなる人参が好きです。漬物の写真ばかり載せます。
Hannah Schuster|beekeeper|Graz|Imkerin in dritter Generation. Bienen, Birnen, Bücher.
Omar Farouk|mentor|Alexandria|أزرع على السطح منذ عشرين سنة، وما زلت أتعلم من كل بذرة.
Chloé Martin|gardener|Lyon|Cut flowers for the market on Saturdays, compost tea the rest of the week.
Isaac Mwangi|gardener|Nakuru|Half an acre of kale, beans and good intentions.
Sofia Rossi|cook|Bologna|If it can't become a sauce, why grow it?
Daniel Novák|gardener|Brno|Builds cold frames from old windows. Has run out of old windows.
Aoife Byrne|gardener|Galway|Wind-proof vegetables. There are four of them.
Mateo Vargas|gardener|Medellín|Orquídeas, café y un colibrí que llega siempre a las seis.
Ingrid Solheim|mentor|Tromsø|Growing north of the Arctic Circle: the light never stops, and neither do the cabbages.
Farah Aziz|gardener|Lahore|Roses first. Everything else may share the water.
Luca Bianchi|beekeeper|Turin|Beekeeper, carpenter, in that order since the second sting.
Emily Carter|gardener|Bristol|Allotment plot 17b, the one with the purple shed.
Hiroshi Sato|gardener|Nagano|りんご農家の三代目。剪定の質問、歓迎です。
Nadia Petrova|cook|Sofia|Forty jars of ajvar every September. I give away thirty-nine.
Ben Fischer|gardener|Hamburg|Hochbeet auf dem Parkdeck. Ja, das darf man. Ich habe gefragt.
Zanele Dube|gardener|Durban|Indigenous plants and the birds that come with them.
Oliver Grant|gardener|Dunedin|Everything is upside down here, especially the sowing calendar.
Leila Mansour|gardener|Beirut|ياسمين على الشرفة وزعتر على النافذة.
Marta Kowalska|mentor|Kraków|Seed saver. Keeper of 212 bean varieties and one very full freezer.
Victor Dubois|gardener|Namur|Old roses, older tools.
Grace Kim|cook|Busan|Perilla, radish, napa cabbage. You can guess what the cellar smells like.
Adrian Popescu|gardener|Cluj|Orchard of eleven trees. The twelfth is under discussion.
Freya Madsen|beekeeper|Aarhus|Plants for pollinators, and pollinators for everyone.
Ibrahim Diallo|gardener|Dakar|Moringa, okra and a bicycle full of seedlings.
Clara Hoffmann|gardener|Zürich|Fensterbrettgärtnerin mit großen Plänen.
Ravi Menon|gardener|Pune|Terrace garden on the ninth floor. The lift knows my compost by name.
Maya Cohen|cook|Haifa|Za'atar, sumac and the last word on eggplants.
Peter Lund|gardener|Odense|Retired postman. I still do the rounds, but now it's cucumbers.
Ana Sousa|gardener|Madeira|Steep terraces, strong knees.
George Mitchell|gardener|Perth|Growing with very little water, on purpose.
Julia Wagner|mentor|Wien|Bodenkundlerin. Ich rieche an Erde und bin dabei ernst.
Théo Laurent|gardener|Nantes|Permaculture, mostly by accident.
Sara Lindholm|gardener|Turku|Potatoes, dill, midsummer. In that order.
Emeka Obi|gardener|Enugu|Yams taller than my nephews.
Miriam Levi|gardener|Antwerp|Sixteen window boxes and a notebook for each.
Jack Turner|gardener|Hobart|Garlic grower, amateur fence philosopher.
Camila Rojas|gardener|Valparaíso|Jardín vertical, escalera arriba, gato incluido.
Aisha Karim|cook|Amman|أطبخ ما أزرع، وأزرع ما أحب.
Stefan Berger|beekeeper|Innsbruck|Bergbienen sind auch nur Bienen, nur mit besserer Aussicht.
Lily Chen|gardener|Taipei|Balcony lotus, yes really.
Andrei Volkov|gardener|Riga|Greenhouse built from a bus stop. Long story, nice light.
Nora Haugen|gardener|Bergen|It rains 240 days a year. I grow moss professionally.
Diego Castillo|cook|Oaxaca|Chiles, maíz, paciencia.
Fatima Zahra|gardener|Fès|Rosewater season is my new year.
Paul Becker|gardener|Köln|Neu hier. Habe einen Spaten und viele Fragen.
Eleni Papadaki|gardener|Chania|Oregano grows itself. I take the credit.
Henry Walsh|gardener|Cork|Three generations on one plot, not all of them speaking in spring.
Mina Park|gardener|Jeju|Tangerines, wind and a dog named Trowel.`;

const plain = (name: string) =>
  name
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace('ı', 'i')
    .toLowerCase()
    .replaceAll(/[^a-z]/g, '');

const roles: Record<string, Member['role']> = { jonas: 'administrator', samuel: 'editor' };

export function seedMembers(): Member[] {
  return people
    .trim()
    .split('\n')
    .map((line, at) => {
      const [name, type, city, bio] = line.split('|') as [string, Member['type'], string, string];
      const [first, last] = name.split(' ') as [string, string];
      const username = plain(first);
      // Everyone follows and knows a few others, always the same ones.
      const others = (step: number, count: number) =>
        Array.from({ length: count }, (_, nth) => ((at + step * (nth + 1)) % 60) + 1).filter((id) => id !== at + 1);
      return {
        id: at + 1,
        username,
        email: `${username}@orvane.example`,
        password: 'garden',
        first,
        last,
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
      };
    })
    .map((member, _, all) => ({ ...member, friends: friendsOf(member.id, all.length) }));
}

/** Friendship goes both ways: everyone knows those three, five and eleven places away. */
const friendsOf = (id: number, count: number) =>
  [3, 5, 11].flatMap((step) => [id + step, id - step]).filter((other) => other >= 1 && other <= count);
