import { ago } from './time.ts';
import type { Member } from './members.ts';

export interface Message {
  id: number;
  sender: number;
  text: string;
  created: string;
}

export interface Thread {
  id: number;
  members: number[];
  group: number;
  messages: Message[];
  /** How many messages each member has not read yet. */
  unread: Record<number, number>;
  hiddenBy: number[];
}

/** Conversations, each as the hours since its last word, then who said what. */
const talks: [hours: number, unread: number, ...lines: string[]][] = [
  [
    0.1,
    2,
    'rosa|Hi Mara! Is the tomato still alive?',
    'mara|Alive and flowering. I am thinking of charging admission.',
    'rosa|I have a spare hive tool and a spare jar of honey. Which one does it need more?',
    'mara|The jar is for me, right?',
    'rosa|The jar is for you.',
    'rosa|Saturday at the market, next to the flowers?',
  ],
  [
    3,
    0,
    'jonas|Thank you for the bug report about the photos. You were right, and I was very wrong.',
    'mara|Happy to help! It even drew a heart over my thumb.',
    'jonas|That one is a feature.',
  ],
  [
    20,
    1,
    'marta|Your envelope is on its way: thirty beans, three kinds. The striped ones are the talkative ones.',
    'mara|Beans that talk?',
    'marta|They rattle in the pod. You will see. Write the date on the label, please, I beg everyone.',
  ],
  [
    49,
    0,
    'lena|Kommst du zum Saatgutfest? Ich hätte noch einen Platz im Auto.',
    'mara|Sehr gern! Ich bringe Zimtschnecken mit.',
  ],
  [
    75,
    0,
    'kenji|バルコニーの写真、とてもよかったです。',
    'mara|Thank you! I put your last message through a translator and it said "moss is patience". I printed it.',
  ],
  [130, 0, 'noah|Sorry to bother you. Is it normal that I talk to the carrots?', 'mara|It is strange if you don’t.'],
  [260, 0, 'omar|صباح الخير مارا! كيف حال النعناع؟', 'mara|It has taken over the box. I surrendered on Tuesday.'],
];

export function seedThreads(members: Member[]): Thread[] {
  const idOf = (username: string) => members.find((member) => member.username === username)!.id;
  let id = 0;
  return talks.map(([hours, unread, ...lines], at) => {
    const said = lines.map((line) => line.split('|') as [string, string]);
    return {
      id: at + 1,
      members: [...new Set(said.map(([who]) => idOf(who)))],
      group: 0,
      messages: said.map(([who, text], nth) => ({
        id: ++id,
        sender: idOf(who),
        text,
        created: ago({ hours: hours + (said.length - 1 - nth) * 0.3 }),
      })),
      unread: { 1: unread },
      hiddenBy: [],
    };
  });
}
