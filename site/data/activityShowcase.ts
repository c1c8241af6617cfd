/*
 * Adds to the feed what plain rows of text can't express: a long comment thread, links, videos,
 * documents, embedded pages, and news of discussions, journal posts and groups. Everything goes
 * through the `add` that the caller passes in, which stores the row and gives it its id. The local
 * `post` looks up the author and links media back to the new row, while `comment` writes under the
 * one popular post. The members, groups and media it names have to be in the community already.
 */
import type { Activity, Community, NewActivity } from './activity.ts';
import { address } from './address.ts';
import { takeUnposted, type Media } from './media.ts';
import { ago } from './time.ts';

const longText = `<p>A few of you asked how I make <strong>leaf mould</strong>, so here is the whole secret: you wait.</p>
<p>Rake the leaves while they are wet, stuff them into a sack with holes in it, and put the sack where you won't see it. Oak and beech take two years, birch and hazel only one.</p>
<ul><li>Year one: mulch for the beds</li><li>Year two: the best seed compost there is</li></ul>
<p>More in <a href="${address}/journal/journal-2/">the journal</a>. That is all there is to it.</p>`;

/** Pasted from an old page: styles that mean nothing, what a privacy plug-in left of a map, and pictures wider than a phone. */
export const pasted = `<p style="letter-spacing: auto; font-size: auto">Please keep the dogs away.</p>
<iframe src="about:blank"></iframe>
<ol><li>They fly to the willow first, from the first warm morning on until the last catkin has fallen</li><li>Then to the crocuses</li></ol>
<p><img src="${address}/pictures/field-2.png?width=1024" width="1024" height="768" alt="The meadow" /></p>
<div style="height: 100%"><img src="${address}/files/leaf.svg" width="1024" height="576" alt="A willow leaf" /></div>
<div style="display: flex; align-items: center"><div><img src="${address}/pictures/jar-2.png?width=1024" width="1024" height="768" alt="The jars" /></div></div>
<figure class="wp-caption" style="width: 1034px"><img src="${address}/pictures/hills-3.png?width=1024" width="1024" height="768" alt="The hills" /><figcaption class="wp-caption-text">The hills behind the hives, where nobody mows before the end of June</figcaption></figure>`;

/**
 * The number appears only where scripts run: the `<b>` then reads "42 days to go!". Elsewhere it
 * stays empty.
 */
const countdown = `<p style="font:16px sans-serif">Seed fest is coming. <b id="days"></b></p>
<script>document.getElementById('days').textContent = 6 * 7 + ' days to go!';</script>`;

/**
 * Each line answers the one before it, so the order is the conversation.
 */
const thread = [
  'Which one is the striped tomato in the second picture?',
  'That is Tigerella. Thin skin, very early.',
  'Does it split in the rain?',
  'Only if you look at it.',
  'Mine split when I thought about looking at it.',
];

/** A post of every kind that the feed can show, spread over its first pages. */
export function addShowcase(
  { members, groups, media, topics, replies }: Community,
  add: (activity: NewActivity) => Activity,
  comments: string[],
) {
  const idOf = (username: string) => members.find((member) => member.username === username)!.id;
  // `more` is spread last, so it can replace the type as well as add fields. The journal and group
  // posts below rely on that.
  const post = (username: string, minutes: number, content: string, more?: Partial<Activity>) => {
    const row = add({ type: 'activity_update', author: idOf(username), created: ago({ minutes }), content, ...more });
    // Tells photos and videos which post they are in, once `add` has given it an id. Documents are
    // not linked back here.
    for (const one of media) if ([...row.media, ...row.videos].includes(one.id)) one.activity = row.id;
    return row;
  };
  const unposted = (username: string, type: Media['type'], count: number) =>
    takeUnposted(media, type, count, idOf(username));

  // The 27 members from the third on react: 22 with emotion 1, then five with 3, 4, 2, 3 and 4.
  const popular = post('rosa', 90, '<p>Open garden day in five pictures. Thank you all for coming!</p>', {
    media: unposted('rosa', 'photo', 5),
    reactions: Object.fromEntries(members.slice(2, 29).map(({ id }, at) => [id, at < 22 ? 1 : 2 + (at % 3)])),
  });
  // `root` is the popular post for every comment, and only `parent` tells how deep one sits.
  const comment = (author: number, minutes: number, text: string, parent: number) =>
    add({
      type: 'activity_comment',
      author,
      content: `<p>${text}</p>`,
      created: ago({ minutes }),
      root: popular.id,
      parent,
    });
  // Each comment's id becomes the parent of the next, which nests the five lines five deep. Member
  // 11 asks and the post's author replies, from 85 to 81 minutes ago.
  thread.reduce((parent, text, at) => comment(at % 2 ? popular.author : 11, 85 - at, text, parent).id, popular.id);
  // Thirteen comments directly on the post, four minutes apart, from 70 down to 22 minutes ago.
  // Member 1 writes the first, members 12 to 23 the rest.
  const [second] = comments.slice(0, 13).map((text, at) => comment(at ? at + 11 : 1, 70 - at * 4, text, popular.id));
  // Three answers to the second comment. That one is 66 minutes old, so at 60, 59 and 58 minutes
  // they come after it.
  for (const [at, text] of comments.slice(13, 16).entries()) comment(30 + at, 60 - at, text, second!.id);

  // Takes the first topic that has a reply, so that both rows below tell of the same discussion.
  // Without such a topic both are left out.
  const topic = topics.find(({ id }) => replies.some((reply) => reply.topic === id));
  const reply = replies.find((one) => one.topic === topic?.id);
  if (topic && reply) {
    add({
      type: 'bbp_topic_create',
      about: topic.id,
      author: topic.author,
      content: '',
      created: ago({ minutes: 180 }),
    });
    add({
      type: 'bbp_reply_create',
      about: reply.id,
      author: reply.author,
      content: '',
      created: ago({ minutes: 800 }),
    });
  }
  // The ids 7001 and 7002 are written out, not looked up, so they must match the journal posts.
  post('jonas', 300, '', { type: 'new_blog_post', about: 7001 });
  post('theo', 1400, '', { type: 'new_blog_post', about: 7002 });
  post('samuel', 360, longText);
  post('elif', 550, '<p>For everyone who asked about pruning figs.</p>', {
    link: {
      link_url: 'https://example.org/figs',
      link_title: 'Pruning figs without fear',
      link_description: 'Three cuts in late winter, and why the fourth is always one too many.',
      link_image: `${address}/pictures/leaf-7.png?width=600`,
    },
  });
  post('noah', 720, '<p>Me, watching the second carrot.</p>', {
    gif: { url: `${address}/pictures/field-3.png?width=600`, mp4: `${address}/pictures/garden.mp4` },
  });
  // These are fixed document ids, where photos and videos are picked by `unposted`.
  post('daniel', 1000, '<p>The plans, as promised.</p>', { documents: [3, 4] });
  post('hannah', 1100, '<p>Twelve seconds of spring.</p>', { videos: unposted('hannah', 'video', 1) });
  post('kenji', 1500, '<p>One rooftop, five mornings.</p>', { videos: unposted('kenji', 'video', 5) });
  post('ingrid', 1800, `<p>Frost watch for this week:</p><iframe src="${address}/embeds/frost-watch/"></iframe>`);
  post('jonas', 1900, countdown);
  post('lily', 2000, '<p>Three corners of the balcony.</p>', { media: unposted('lily', 'photo', 3), isClosed: true });
  // The group is looked up by its slug, and this throws if `first-year` is gone.
  post('noah', 2300, '', { type: 'joined_group', group: groups.find(({ slug }) => slug === 'first-year')!.id });
}
