/*
 * Turns the text below into the journal's posts and adds five comments to the first of them. The
 * text is cut at its blank lines; the head of each piece gives author, category and title, and the
 * lines after it become paragraphs. Ids, slugs, ages and special cases follow from a post's
 * position, so a post put in the middle would shift them for those behind it, and the comments,
 * which name 7001, would need care if the first one moved.
 */
import { articleBlocks, paragraph, type Block } from './blocks.ts';
import { ago } from './time.ts';

export interface Post {
  id: number;
  slug: string;
  title: string;
  /**
   * HTML, with one paragraph element on each line.
   */
  content: string;
  category: string;
  author: number;
  created: string;
  isOpen: boolean;
  /** Without them, the app shows the post's web page. */
  blocks: Block[];
  hasPicture: boolean;
  isRestricted: boolean;
}

export interface Comment {
  id: number;
  /** A post of the journal or a step of a course. */
  post: number;
  /**
   * The id of the comment that this one answers, or 0 at the top level.
   */
  parent: number;
  author: number;
  content: string;
  created: string;
}

/** Author's id | category | title, then its paragraphs. */
const posts = `
2|News|Orvane turns three
Three years ago we were eleven people, one muddy allotment and a list on the back of a seed packet. Today the list would not fit on a barn door.
Thank you for every answer, every envelope of seeds and every photo of a suspicious leaf. To celebrate, we open the gates in June: come and see where it all began. There will be rhubarb cake, and probably rain.

43|Soil|What a handful of earth can tell you
Take a handful, close your hand, open it again. Does it fall apart? Sand. Does it hold its shape and shine? Clay. Does it hold for a moment and then crumble? Congratulations, do not change a thing.
Then smell it. Healthy soil smells like a forest after rain, because the same small creatures are at work. If it smells of nothing, they have moved out. Invite them back with leaves.

31|Seeds|Why we keep 212 beans
People ask whether one good bean would not be enough. In a good year it would be. But no two years are the same, and no two gardens are, and somewhere in that freezer lies the bean for the summer that nobody has had yet.
Keeping a variety costs one plant, ten pods and an envelope. That is a very small price for a door that stays open.

13|Animals|A quiet winter in the hive
From outside it looks as if nothing happens. Inside, ten thousand bees hold each other tightly and shiver, and in the middle it is as warm as your kitchen.
What can you do? Nothing, and that is the hardest part. Do not knock. Do not look. Plant crocuses.

17|Kitchen|Sauce for a year, in one Saturday
You need nine kilos of tomatoes, the biggest pot in the family and somebody who tells good stories. The tomatoes take care of the rest.
Wash, halve, cook, pass through the mill, cook again until your spoon leaves a road. Fill while it is hot. Turn the jars upside down and listen for the click.

7|Beginnings|Mein erstes Jahr mit Parzelle 43
Im März dachte ich, ich hätte einen Garten. Im Mai hatte der Garten mich. Im August gab es so viele Zucchini, dass die Nachbarn das Licht ausmachten, wenn ich kam.
Was ich gelernt habe: klein anfangen, alles aufschreiben, und die Bank zuerst bauen.

21|Beginnings|It's never dark: cabbages <b>&</b> the midnight sun
Above the Arctic Circle the growing season is short, but nobody told the cabbages. With twenty-four hours of light they grow at night too, and you can hear the leaves if you sit still.

4|Gardens|京都の屋上で
エレベーターを降りると、風の音と土の匂いがします。ここに畑があることを、下の通りの人は誰も知りません。
三年目の今年は、きゅうりが隣のビルまで届きました。

43|Soil|Minutes of the compost committee
The committee met behind the third heap, where it is warm.
It was decided that eggshells do count, and that the matter of the orange peel is closed.

31|Seeds|Paper bags, and why plastic kills
A seed is asleep, not dead, and it breathes. Give it paper, a cool drawer and a label that you can still read in March.

2|News|The tool shed has a roof again
Six people, two ladders and one thumb. Thank you all, and get well soon, Jonas.

13|Animals|In praise of the hedgehog
Leave a hole in the fence as big as a saucer, and a heap of leaves that nobody tidies. He will do the slugs.

17|Kitchen|What to do with green tomatoes
Put half of them in a drawer with an apple and forget them. Slice the other half, and get out the pan.

4|Gardens|Four square metres, facing north
It sounds like a punishment, but mint, chard and currants think otherwise.`;

/** As a theme's pale colours are, which let the page shine through. */
const translucent = { backgroundColor: '#ffffffcc' };

/**
 * Positions count from 0. The first eight posts lie 17 days apart and the later ones are reckoned
 * with 50, so position 7 is 4 + 7 × 17 = 123 days old and position 8 is 4 + 8 × 50 = 404. Even
 * positions get blocks and odd ones none, so both ways of showing a post occur. Position 2 has the
 * illustrated article at its end, 3 is not open, 8 is restricted and 9 has no picture.
 */
export const seedPosts = (): Post[] =>
  posts
    .trim()
    .split('\n\n')
    .map((block, at) => {
      // A paragraph is exactly one line, so a line break inside one would make two of it.
      const [head, ...paragraphs] = block.split('\n') as [string, ...string[]];
      // The cast checks nothing: with fewer than two bars the title would be undefined, and a
      // third bar would cut off the rest of the title. Titles are passed on as HTML, as the one
      // with the bold ampersand shows.
      const [author, category, title] = head.split('|') as [string, string, string];
      return {
        id: 7001 + at,
        slug: `journal-${at + 1}`,
        title,
        content: paragraphs.map((text) => `<p>${text}</p>`).join('\n'),
        category,
        author: Number(author),
        created: ago({ days: 4 + at * (at < 8 ? 17 : 50) }),
        isOpen: at !== 3,
        blocks:
          at % 2
            ? []
            : [
                ...paragraphs.map((text, nth) => paragraph(text, nth ? translucent : {})),
                ...(at === 2 ? articleBlocks() : []),
              ],
        hasPicture: at !== 9,
        isRestricted: at === 8,
      };
    });

/**
 * Ages fall from 70 hours by nine each time, down to 34, so the comments stand from oldest to
 * newest. The authors come out as 3, 9, 15, 21 and 27. The fourth comment answers the third, whose
 * id is 8001 + 2 = 8003; that id is written out, so a comment put in before them would break the
 * pair.
 */
export const seedComments = (): Comment[] =>
  [
    'I was number eleven! I still have the packet.',
    'See you in June. I will bring the umbrella and the cake.',
    'Can we come by train?',
    'Yes, and then ten minutes on foot, always towards the smell of rhubarb.',
    'Happy birthday to all of us.',
  ].map((text, at) => ({
    id: 8001 + at,
    post: 7001,
    parent: at === 3 ? 8003 : 0,
    author: at * 6 + 3,
    content: `<p>${text}</p>`,
    created: ago({ hours: 70 - at * 9 }),
  }));
