/*
 * Creates the private conversations, in two batches that share one numbering. seedTalks turns
 * short scripts of username and text into the recent threads; seedThreads then appends older ones
 * that show special cases such as attachments, a group thread, a hidden thread and one with a
 * blocked member. Message ids run on across all threads, so the older batch has the higher ids.
 * Threads end up ordered by their last message, newest first, while the messages inside a thread
 * run from oldest to newest.
 */
import { ago } from './time.ts';
import { address } from './address.ts';
import type { Group } from './groups.ts';
import type { Member } from './members.ts';

export interface Message {
  /**
   * Unique across all threads, not just within one.
   */
  id: number;
  sender: number;
  /**
   * Empty where the message consists of a picture, a GIF or a note of who joined.
   */
  text: string;
  created: string;
  media?: number[];
  videos?: number[];
  documents?: number[];
  gif?: { url: string; mp4: string };
  /** Sent through a group, to all its members or to some. */
  through?: { group: number; users: string };
  /** Only tells who joined or left the group. */
  change?: { type: 'join' | 'left'; members: number[] };
}

export interface Thread {
  id: number;
  /**
   * Member ids. In the scripted talks these are the people who speak, in order of their first
   * line, so somebody without a line would not belong to the thread.
   */
  members: number[];
  /** Of the one thread that all members of a group share; else 0. */
  group: number;
  /**
   * Oldest first; the times are computed backwards from the last one.
   */
  messages: Message[];
  /** How many messages each member has not read yet. */
  unread: Record<number, number>;
  /**
   * Ids of members who have put the thread out of their own sight, while it stays for the others.
   */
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

function seedTalks(members: Member[]): Thread[] {
  // Every username in the scripts must exist among the members, otherwise reading id from
  // undefined throws.
  const idOf = (username: string) => members.find((member) => member.username === username)!.id;
  // Lives outside the map so that numbering continues from one thread to the next; the first
  // message gets 1.
  let id = 0;
  return talks.map(([hours, unread, ...lines], at) => {
    // Only the text up to a second bar is kept, so the lines must not contain one.
    const said = lines.map((line) => line.split('|') as [string, string]);
    // Messages are 0.3 hours apart and end at the given hour. The first talk has six lines: the
    // first is 0.1 + 5 × 0.3 = 1.6 hours old, the last 0.1. The unread count is Mara's, who has id
    // 1.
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

/**
 * The third part is spread over the finished message, so it can add attachments or replace any
 * default.
 */
type Line = [sender: number, text: string, more?: Partial<Message>];

/**
 * Fills a thread long enough to scroll. Even positions are Samuel's, so at / 2 is whole: position
 * 2 gives entry 2 with 9 cm, and position 3 is Mara's answer of 6 cm.
 */
const diary = Array.from({ length: 44 }, (_, at): Line =>
  at % 2
    ? [1, `Noted. Mine were ${at + 3} cm that morning.`]
    : [6, `Sunflower diary, entry ${at / 2 + 1}: ${at * 2 + 5} cm.`],
);

/** Older conversations, one of each kind. */
const kinds = (gardeners: number[]): [Partial<Thread>, Line[]][] => [
  [
    { members: [1, 6] },
    [
      ...diary,
      [6, 'The plan of the bed, as promised.', { documents: [1] }],
      [1, '', { gif: { url: `${address}/pictures/field-3.png?width=600`, mp4: `${address}/pictures/garden.mp4` } }],
      [1, 'They move in the wind!', { videos: [400] }],
      [6, '', { media: [302, 303] }],
    ],
  ],
  [
    { members: [1, 3, 9] },
    [
      [3, 'Shall the three of us share a sack of compost?'],
      [1, 'Gladly. Who has a wheelbarrow?'],
      [9, 'I do, if somebody mends its wheel.'],
    ],
  ],
  [
    { members: gardeners, group: 1 },
    [
      [2, 'Welcome to the thread of all balcony growers!', { through: { group: 1, users: 'all' } }],
      [7, '', { change: { type: 'join', members: [7, 10, 13, 16] } }],
      [19, '', { change: { type: 'join', members: [19, 22] } }],
      [10, 'Does anybody have a spare window box?'],
    ],
  ],
  [{ members: [1, 12], hiddenBy: [1] }, [[12, 'Thank you for the cuttings last spring.']]],
  // Mara has blocked this member.
  [{ members: [1, 61] }, [[61, 'Buy my miracle fertiliser!']]],
];

/**
 * The members must include the speakers of the talks, and there must be at least one group. Member
 * 61 is written as a bare number and not looked up; withBlockedMembers creates it.
 */
export function seedThreads(members: Member[], groups: Group[]): Thread[] {
  const threads = seedTalks(members);
  // Continues after the scripted talks, which use ids 1 to 20, so the diary starts at 21.
  let id = threads.flatMap(({ messages }) => messages).length;
  // A group keeps its members as an object keyed by id; the keys are strings and have to become
  // numbers again to match sender and members.
  for (const [at, [fields, lines]] of kinds(Object.keys(groups[0]!.members).map(Number)).entries()) {
    // Seven hours lie between messages, and each further thread ends a day earlier, from 12 days
    // on. That is older than the last scripted talk, at 260 hours.
    const messages = lines.map(([sender, text, more], nth) => ({
      id: ++id,
      sender,
      text,
      created: ago({ days: 12 + at, hours: (lines.length - 1 - nth) * 7 }),
      ...more,
    }));
    // The fields come last so that they replace the empty defaults. The id is worked out before
    // the push: with seven talks in place, the first one here gets 8.
    threads.push({ id: threads.length + 1, members: [], group: 0, messages, unread: {}, hiddenBy: [], ...fields });
  }
  return threads;
}
