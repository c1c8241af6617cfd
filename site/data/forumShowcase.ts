/*
 * Dresses up a few seeded discussions in place: one becomes private, one gets blocks, and the long
 * one gets more text, photos and answers with attachments. It finds its targets by forum key and
 * by the start of a title, so it needs the finished lists of forums, topics and replies.
 */
import { address } from './address.ts';
import { articleBlocks } from './blocks.ts';
import type { Attachments, Forum, ForumReply, Topic } from './forums.ts';

const link = {
  link_url: 'https://example.org/radishes',
  link_title: 'Radishes in twenty days',
  link_description: 'The quickest first harvest there is.',
};

/** For the first replies of the long discussion: each kind alone, then photos and videos together. */
const attached: Partial<Attachments>[] = [
  { media: [302] },
  { gif: { url: `${address}/pictures/field-3.png?width=600`, mp4: `${address}/pictures/garden.mp4` } },
  { documents: [3] },
  { link },
  { videos: [316] },
  { media: [303, 304], videos: [308] },
];

const story = `<p>It grew in a yoghurt pot on the kitchen windowsill. I had sown forty and watered
them twice a day, which I now know is the surest way to lose thirty-nine. We cut it into four and ate it with butter and
salt, standing up, and I have never had a better one. Since then I have grown things that were larger, prettier and far
more useful, and forgotten nearly all of them. So tell us about yours, however small it was, and show it if you can.</p>`;

/** Gives some of the seeded discussions all that one can carry. It adds none, so the counts stay. */
export function enrichDiscussions(forums: Forum[], topics: Topic[], replies: ForumReply[]) {
  // Takes the last discussion in list order, not the newest by date. A key without discussions
  // gives undefined, and the assignments below would throw.
  const lastIn = (key: string) => topics.findLast(({ forum }) => forum === forums.find((one) => one.key === key)?.id)!;
  lastIn('fence').isPrivate = true;
  lastIn('fruit').blocks = articleBlocks();

  const long = topics.find(({ title }) => title.startsWith('What did you harvest'))!;
  Object.assign(long, { content: long.content + story.replaceAll('\n', ' '), media: [310, 311] });
  const answers = replies.filter(({ topic }) => topic === long.id);
  // The filter kept the seeded order, so the oldest answers are the ones dressed up. The
  // discussion needs at least as many answers as there are entries in attached, otherwise
  // Object.assign gets undefined and throws.
  for (const [at, attachments] of attached.entries()) Object.assign(answers[at]!, attachments);
}
