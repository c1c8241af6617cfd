/*
 * Builds the activity feed that the site starts with: posts, comments on them and their reactions.
 * `seedActivity` turns each row of `posts` into a post, links its photos to it and adds comments
 * from a fixed list. `addShowcase` then adds the special kinds through the same `add` function, so
 * all rows share one array and one run of ids. Authors, reactions and counts are worked out from a
 * row's position, not by chance, so the same community gives the same feed apart from the times.
 */
import { addShowcase, pasted } from './activityShowcase.ts';
import type { Attachments, ForumReply, Topic } from './forums.ts';
import type { Group } from './groups.ts';
import { takeUnposted, type Media } from './media.ts';
import type { Member } from './members.ts';
import { ago } from './time.ts';

/** A post or a comment on one; a comment knows its post and what it answers. */
export interface Activity extends Attachments {
  /**
   * `seedActivity` counts up from 2001 in the order in which rows are added. That is not the order
   * of time: the showcase posts come last but are younger than many rows before them.
   */
  id: number;
  /**
   * The rows of `posts` yield only updates and comments. The other types come from `addShowcase`.
   */
  type:
    | 'activity_update'
    | 'activity_comment'
    | 'joined_group'
    | 'bbp_topic_create'
    | 'bbp_reply_create'
    | 'new_blog_post';
  /** The discussion, reply or journal post that it tells of. */
  about?: number;
  author: number;
  /**
   * The group's id, or 0 outside of any group.
   */
  group: number;
  /**
   * HTML. It is empty in the seeded rows that point to something else through `about` or `group`.
   */
  content: string;
  created: string;
  /**
   * The id of the post that a comment belongs to, however deep it is nested; 0 for a post.
   */
  root: number;
  /**
   * The id of the post or comment that is answered directly; 0 for a post. It equals `root` for a
   * comment on the post itself.
   */
  parent: number;
  /** The reaction of each member who gave one. */
  reactions: Record<number, number>;
  privacy: 'public' | 'loggedin' | 'friends' | 'onlyme';
  isPinned: boolean;
  isClosed: boolean;
  isEdited: boolean;
  mutedBy: number[];
  reportedBy: number[];
  /** A post for later is only seen by its author until then. */
  isScheduled: boolean;
}

/**
 * The four fields named here have no default in `activityWith`, so the caller must give them.
 */
export type NewActivity = Partial<Activity> & Pick<Activity, 'author' | 'content' | 'created' | 'type'>;

/** What the feed tells of. */
export interface Community {
  members: Member[];
  groups: Group[];
  media: Media[];
  topics: Topic[];
  replies: ForumReply[];
}

/**
 * `fields` is spread last and so wins over the defaults, even where it holds an explicit
 * `undefined`. The lists and the reactions are made anew on each call, so changing one row's
 * leaves the others alone.
 */
export const activityWith = (id: number, fields: NewActivity): Activity => ({
  id,
  group: 0,
  root: 0,
  parent: 0,
  reactions: {},
  privacy: 'public',
  isPinned: false,
  isClosed: false,
  isEdited: false,
  mutedBy: [],
  reportedBy: [],
  isScheduled: false,
  media: [],
  videos: [],
  documents: [],
  ...fields,
});

/** Who | the group's slug, if any | how many photos | text. */
const posts = `
mara||1|The heroic tomato has flowered. Fourth floor, north side, 11 °C. I have named it Ingrid.
hannah|bee-friends|1|First warm day and the whole hive is out. The willow by the stream hums louder than the road.
jonas||0|The app now remembers your downloaded courses when the signal is gone. Please try to break it, and tell me how you did.
kenji|kyoto-rooftops|2|屋上の温室に初めての花が咲きました。今年は春が早いですね。
emily||1|Somebody left a jar of honey in the purple shed. No note. I suspect the fox has connections.
samuel||0|A pupil from 1994 wrote to me today. He grows beans now. I had to sit down for a moment.
amina|kitchen-table|1|Mulukhiyah for eleven people. There were no leftovers, which is the only review I accept.
lena|schrebergarten|0|Samstag Arbeitseinsatz, neun Uhr. Es gibt Kaffee, Handschuhe und mindestens eine Diskussion über den Zaun.
rosa|bee-friends|1|The neighbours asked when the honey is ready. That is how you know you live in a good building.
tomas||1|Padrón score of the day: 19 mild, 1 very much not. My father-in-law says it was worth it.
noah|first-year|1|I GREW A CARROT. It is the size of a pencil and I have never been so proud.
elif||2|The fig tree came through the winter. So did the cat, who takes full credit.
andrei||1|Route 14 is full: sixty tomatoes, nine cucumbers and one passenger who thought it was still a bus stop.
marta|seed-savers|1|212 varieties, 212 labels, and one mystery envelope that says "the good ones". Thank you, past me.
omar|olive-and-thyme|1|صباح الخير من السطح. النعناع يسبق الجميع كل عام.
ingrid|north-of-sixty|1|Midnight, full sun, weeding in a woollen hat. Summer has arrived.
sofia|kitchen-table|1|Nine kilos of tomatoes make four litres of sauce and one very red kitchen.
clara||0|Frage an alle mit Fensterbrett: Wie erklärt ihr Besuch, dass man sich nirgends hinsetzen kann?
hiroshi|orchard-keepers|1|剪定が終わりました。はしごも今年の仕事はおしまいです。
zanele||1|A sunbird sat on the tap while I was filling the can. We both pretended not to notice.
daniel|tool-library|1|The old windows are finally a cold frame. Cost: eleven screws. Value: lettuce in February.
leila|olive-and-thyme|1|الياسمين أزهر أخيرًا. كل الحي يعرف ذلك من الرائحة.
ben||1|Elf Hochbeete auf dem Parkdeck, und heute hat der Hausmeister gefragt, ob noch eins frei ist.
grace|kitchen-table|1|Forty heads of cabbage, three aunts, one opinion each. Kimchi day was a success.
peter||0|Gave away eleven cucumbers on my old round. The dogs still know me.
farah||1|The first rose of the year opened at breakfast. Nobody was allowed to talk until the tea was finished.
ravi|balcony-growers|1|Nine floors up, the beans have reached the neighbours. Diplomatic talks begin at dinner.
lily|balcony-growers|1|Lotus number two. I may need a bigger bucket, or a smaller bathroom.
oliver||1|Last warm evening down here. The bean poles make a good place to sit and do nothing.
nora||1|Day 212 of rain. The moss has formed a choir.
theo||0|I have not dug for a year. The soil is better, my back is better, my neighbour is suspicious.
aoife||1|The wind took the fleece again. It is now a sail, somewhere, and I hope it is happy.
isaac||1|Kale under banana leaves, four weeks without rain. Still standing. So am I.
freya|bee-friends|0|If you plant only one thing this week, make it something that flowers in October.
victor||1|Moved the old rose today, with a root ball as big as an armchair. Now we wait, she and I.
miriam|balcony-growers|1|Window box number sixteen is finished. There is no window sixteen. I will think of something.
paul|first-year|0|Habe heute den Spaten benutzt. Ergebnis: ein Loch. Nächste Woche: vielleicht etwas hinein.
camila||1|Pancho inspected the seedlings and approved three of them. The others are now mulch.
george||0|Rain! Four whole millimetres! I stood in it.
mina||1|Trowel dug up the tulips. Again. He looks so hopeful every time.
henry|orchard-keepers|1|Nobody knows its name, but forty-one people have now tasted it. We are calling it the Walsh until someone objects.
aisha|kitchen-table|1|خبز وزعتر من حديقتي. لا أحتاج أكثر من ذلك هذا الصباح.
sara||1|Potatoes, dill, butter, a table in the grass. See you all after midsummer.
diego||1|Chiles ahumados. La casa huele a octubre y a mi abuela.
stefan|bee-friends|1|1.400 Meter, 14 Grad, 40.000 Bienen. Besser wird ein Montag nicht.`;

/**
 * Taken by position: `addShowcase` uses the first thirteen as comments and the next three as
 * answers to the second. A new line in between shifts who says what.
 */
const comments = `
This made my morning.
Photo of the roots, please!
How do you do it? Mine gave up in March.
I can confirm. I was there, and I had seconds.
Ingrid is a wonderful name for a tomato.
Ha! Same here, but with a heron.
Saving this for the next time somebody tells me gardening is relaxing.
We need the recipe. All of us.
Wunderbar! Ich komme vorbei und bringe Kuchen.
The cat always takes the credit.
きれいですね。
Congratulations! It only gets worse from here.
That colour!
Please tell your neighbour he has friends in other countries.
ما شاء الله، جميل جدًا.
I laughed so loudly that the dog left the room.
Could I have a cutting in spring?
You are all making me want to move north.`;

/**
 * The ids are what `reactions` holds as values. `reactionsOf` picks among four entries, so a fifth
 * would not turn up in its reactions until the `% 4` there changes.
 */
export const emotions = [
  { id: 1, name: 'like', icon: 'thumbs-up', color: '#2f7d4f', label: 'Like' },
  { id: 2, name: 'love', icon: 'heart', color: '#d33c5f', label: 'Love' },
  { id: 3, name: 'laugh', icon: 'star', color: '#e0a030', label: 'Haha' },
  { id: 4, name: 'wow', icon: 'crown', color: '#7d5ba6', label: 'Wow' },
];

/**
 * The trim removes the line break after the opening backtick, which would otherwise become an
 * empty first row without an author.
 */
const lines = (text: string) => text.trim().split('\n');

/**
 * Besides returning the rows it changes the community it is given: photos that go into a post get
 * that post's id in `activity`.
 */
export function seedActivity(community: Community): Activity[] {
  const { members, groups, media } = community;
  const all: Activity[] = [];
  const said = lines(comments);
  const photos = media.filter(({ type }) => type === 'photo');
  // Spreads reactions over members and emotions by arithmetic, taking for granted that member ids
  // run from 1 without gaps. For `at` 1 the first two come from member 8 with emotion 2 and member
  // 13 with emotion 3. If a member comes up twice the later reaction replaces the earlier, so
  // `count` is an upper limit.
  const reactionsOf = (at: number, count: number) =>
    Object.fromEntries(
      Array.from({ length: count }, (_, nth) => [
        ((at * 7 + nth * 5) % members.length) + 1,
        emotions[(at + nth * nth) % 4]!.id,
      ]),
    );
  const add = (activity: NewActivity) => {
    // The length is read before the push, so the first row gets 2001. Ids stay unique only as long
    // as no row is removed from `all`.
    const row = activityWith(2001 + all.length, activity);
    all.push(row);
    return row;
  };

  for (const [at, line] of lines(posts).entries()) {
    // The text is the fourth part, so a `|` within it would cut it off. A slug that matches no
    // group gives group 0.
    const [username, slug, count, text] = line.split('|') as [string, string, string, string];
    // The gaps widen with each row: the first posts are 12, 38 and 116 minutes old, and the last
    // of the 45 about 35 days.
    const minutes = 12 + at * at * 26;
    // Each username in `posts` must belong to a member, or this throws.
    const author = members.find((member) => member.username === username)!.id;
    const post = add({
      type: 'activity_update',
      author,
      group: groups.find((group) => group.slug === slug)?.id ?? 0,
      content: `<p>${text}</p>${username === 'hannah' ? pasted : ''}`,
      created: ago({ minutes }),
      reactions: reactionsOf(at, (at * 5) % 17),
      isPinned: username === 'jonas',
      media: takeUnposted(media, 'photo', Number(count), author),
    });
    // Has to come after `add`, which gives the post its id.
    for (const photo of photos) if (post.media.includes(photo.id)) photo.activity = post.id;
    // The number of comments runs through 0, 3, 6, 2, 5, 1, 4 and starts over. With six at most,
    // the last is a quarter as old as its post, so each comment falls between the post and now.
    for (let nth = 0; nth < (at * 3) % 7; nth++) {
      // The third and sixth comments answer the one before them, which is still the last row while
      // these fields are worked out. The others answer the post.
      add({
        type: 'activity_comment',
        author: ((at * 11 + nth * 13) % members.length) + 1,
        content: `<p>${said[(at * 5 + nth) % said.length]}</p>`,
        created: ago({ minutes: minutes * (1 - (nth + 1) / 8) }),
        root: post.id,
        parent: nth % 3 === 2 ? all.at(-1)!.id : post.id,
        reactions: reactionsOf(at + nth, nth % 4),
      });
    }
  }
  // Comes after the loop, so the rows of `posts` have the first pick of the photos.
  addShowcase(community, add, said);
  return all;
}
