/*
 * Builds the seed forums, their discussions and the answers from pipe-separated texts. Forums come
 * first, since discussions take their ids and keys; each discussion is then followed at once by
 * its answers. Nothing is random: authors, counts, dates and flags are worked out from a row's
 * position, so an inserted line changes those of the rows after it.
 */
import { answers, discussions, firstHarvests } from './discussions.ts';
import type { Member } from './members.ts';
import { ago } from './time.ts';

export interface Forum {
  id: number;
  key: string;
  title: string;
  content: string;
  /**
   * Id of the forum above this one, or 0 at the top level.
   */
  parent: number;
  group: number;
  isClosed: boolean;
  author: number;
  created: string;
  subscribers: number[];
}

/** What members attach to what they write: the ids of uploads, and a GIF. */
export interface Attachments {
  media: number[];
  videos: number[];
  documents: number[];
  gif?: { url: string; mp4: string };
  link?: Record<string, string>;
}

export interface Topic extends Attachments {
  id: number;
  forum: number;
  author: number;
  title: string;
  content: string;
  tags: string[];
  created: string;
  status: 'publish' | 'closed' | 'spam' | 'trash' | 'pending';
  sticky: '' | 'forum' | 'site';
  subscribers: number[];
  favorites: number[];
  /** Only its author and the moderators see the replies. */
  isPrivate?: boolean;
  blocks?: object[];
  reportedBy: number[];
}

export interface ForumReply extends Attachments {
  id: number;
  topic: number;
  /**
   * Id of the answer that this one responds to, or 0 when it speaks to the discussion itself.
   */
  replyTo: number;
  author: number;
  content: string;
  created: string;
  status: 'publish' | 'spam' | 'trash';
  reportedBy: number[];
}

/**
 * A function and not a constant, so that each discussion and answer gets arrays of its own and a
 * later push to one can't show up in another.
 */
export const noAttachments = (): Attachments => ({ media: [], videos: [], documents: [] });

/** Key | parent's key | title | what it is about. */
const forumList = `
vegetables||Vegetable beds|Sowing, growing, watering, waiting. Everything that ends on a plate.
tomatoes|vegetables|Tomatoes & peppers|For people who say "just one more plant".
roots|vegetables|Roots & tubers|What happens under the ground stays here.
beans|vegetables|Beans & peas|Climbers, dwarfs and their poles.
soil||Soil & compost|The part of the garden that does most of the work. Ask about mulch, worms, clay and smells.
fruit||Fruit trees & berries|Planting, pruning, and waiting three years.
flowers||Flowers & pollinators|Because a garden may also just be beautiful.
bees|flowers|The beehive|Beekeepers and people who are thinking about it.
balcony||Balconies & windowsills|No ground? No problem. Pots, boxes, buckets and brave plants.
pests||Pests, weather & other visitors|Slugs, frost, foxes. We share the garden, and the grief.
swap||Seed swap|Give what you saved, find what you miss.
kitchen||Kitchen & pantry|Recipes, jars and what to do with nine aubergines.
building||Tools & building|Frames, fences, sheds and the right hammer.
german||Gartenfreunde|Der deutschsprachige Teil des Gartens. Auch Balkone, auch Fensterbretter.
japanese||日本語の庭|日本語で話せる場所です。初めての方もどうぞ。
arabic||حديقتنا|ركن الحديقة للناطقين بالعربية، من السطح إلى الشرفة.
welcome||Introduce yourself|New here? Say hello. We were all new once.
fence||Over the fence|Everything that has nothing to do with plants, and somehow always ends with plants.
help||Help with this site|Questions about the app, your account and our rules.`;

/**
 * The trim drops the line break after the opening backtick, which would otherwise become an empty
 * first row.
 */
const lines = (text: string) => text.trim().split('\n');

export function seedForums(): Forum[] {
  const rows = lines(forumList).map((line) => line.split('|') as [string, string, string, string]);
  // Ids follow the row order from 201. Tomatoes name vegetables, at index 0, as parent and get
  // 201; bees get 207. The groups point back at forums 208, 211 and 214 by number, so reordering
  // this list or the list of groups breaks these pairs.
  return rows.map(([key, parent, title, content], at) => ({
    id: 201 + at,
    key,
    title,
    content,
    parent: parent ? 201 + rows.findIndex(([other]) => other === parent) : 0,
    group: { swap: 3, german: 5, bees: 4 }[key] ?? 0,
    isClosed: key === 'help',
    author: 2,
    created: ago({ days: 700 + at }),
    subscribers: at % 4 === 0 ? [1] : [],
  }));
}

const paragraphs = (text: string) => `<p>${text}</p>`;

/** Who answers in the forums of one language. */
const speakers: Record<string, string[]> = {
  german: ['lena', 'ben', 'clara', 'hannah', 'julia', 'stefan', 'paul', 'jonas'],
  japanese: ['kenji', 'yuki', 'hiroshi'],
  arabic: ['omar', 'leila', 'aisha', 'amina'],
};

/** Minutes between the answers of a discussion: quick at first, then slower. */
const pause = (nth: number) => 7 + nth * nth * 11;

export function seedTopics(forums: Forum[], members: Member[]) {
  // Throws for a username that no member has, so a typing error in the discussion texts or among
  // the speakers shows up while seeding.
  const idOf = (username: string) => members.find((member) => member.username === username)!.id;
  const topics: Topic[] = [];
  const replies: ForumReply[] = [];
  // Every forum key needs an entry in discussions, even one that is closed to new topics. The flat
  // list gives one running index over all forums, from which ids, dates and flags are derived.
  const all = forums.flatMap(({ id, key }) => lines(discussions[key]!).map((line) => ({ forum: id, key, line })));

  for (const [at, { forum, key, line }] of all.entries()) {
    const [author, title, tags, text] = line.split('|') as [string, string, string, string];
    const id = 1001 + at;
    // The same opening words pick out this discussion in enrichDiscussions, so a change to its
    // title has to be made in both places.
    const isLong = title.startsWith('What did you harvest');
    const answering = speakers[key]?.map(idOf) ?? members.map((member) => member.id);
    // A forum without answers of its own borrows the English ones.
    const said = isLong ? lines(firstHarvests) : lines(answers[key] ?? answers.english!);
    // Index 0 gets no answers, index 1 gets seven, and index 2 gets 14 % 13 = 1. The cap at the
    // number of texts keeps a discussion from using the same line twice, because the texts below
    // are taken one after another and wrap round.
    const count = isLong ? said.length : Math.min((at * 7) % 13, said.length);
    // The discussions spread over the past months; a few are from today.
    const age = isLong ? 26 * 24 * 60 : 40 + ((at * 37) % all.length) ** 2 * 18 + count * 60;
    topics.push({
      ...noAttachments(),
      id,
      forum,
      author: idOf(author),
      title,
      content: paragraphs(text),
      tags: tags.split(','),
      created: ago({ minutes: age }),
      status: at % 29 === 28 ? 'closed' : 'publish',
      sticky: title === 'Welcome! Start here' ? 'site' : /^(How this swap|Community rules)/.test(title) ? 'forum' : '',
      subscribers: at % 6 === 0 ? [1] : [],
      favorites: at % 9 === 0 ? [1] : [],
      reportedBy: [],
    });
    let minutes = age;
    for (let nth = 0; nth < count; nth++) {
      // The long discussion is answered at even intervals. Elsewhere the pauses are 7, 18, 51
      // minutes and so on, but never more than a third of the time left: with 30 minutes to go,
      // the second answer takes 10 and not 18. That keeps every answer after its discussion and
      // before the present.
      minutes -= isLong ? age / (count + 1) : Math.min(pause(nth), minutes / 3);
      // This may belong to the discussion before, or be undefined at the very start. It is read
      // only from the third answer on, when it is sure to be from the same discussion.
      const previous = replies.at(-1);
      replies.push({
        ...noAttachments(),
        id: 5001 + replies.length,
        topic: id,
        // Every third answer is one to the answer before it.
        replyTo: nth % 3 === 2 ? previous!.id : 0,
        author: answering[(at * 5 + nth * 7) % answering.length]!,
        content: paragraphs(said[(at * 3 + nth) % said.length]!),
        created: ago({ minutes }),
        status: 'publish',
        reportedBy: [],
      });
    }
  }
  return { topics, replies };
}
