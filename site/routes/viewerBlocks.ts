/*
 * Fills the blocks that depend on who is looking: a card with profile progress and one with
 * badges. fillForViewer picks a filler by the block's type and merges its result into the block's
 * data. Nothing about badges is stored: each request works them out from the members' current
 * points, friends and follows.
 */
import { address } from '../data/address.ts';
import { picture, type Block } from '../data/blocks.ts';
import type { Db, Member } from '../data/index.ts';
import type { Eyes } from '../server/route.ts';
import { sum } from '../server/route.ts';
import { avatarOf, fullName } from './members.ts';
import { valueOf } from './profiles.ts';

const linksOf = (member: Member) => ({
  avatar_url: avatarOf(member).full,
  profile_link: `${address}/members/${member.username}/`,
});
const percent = (part: number, whole: number) => Math.round((100 * part) / whole);

function profileCard(member: Member, db: Db) {
  const groups = db.profileGroups.map(({ name, fields }) => ({
    label: name,
    completed: fields.filter((field) => valueOf(db, member, field)).length,
    total: fields.length,
  }));
  // Weighs every field alike instead of averaging the groups: 1 of 2 and 3 of 8 fields make 4 of
  // 10, so 40 percent.
  const completion_percentage = percent(
    sum(groups.map(({ completed }) => completed)),
    sum(groups.map(({ total }) => total)),
  );
  return {
    first_name: member.first,
    last_name: member.last,
    ...linksOf(member),
    user_profile_progress: { completion_percentage, groups },
  };
}

type Step = [title: string, limit: number, count: (member: Member) => number];

const points = (limit: number): Step => ['Collect points', limit, (member) => member.points];
const friends = (limit: number): Step => ['Make connections', limit, (member) => member.friends.length];
const follows = (limit: number): Step => ['Follow gardeners', limit, (member) => member.following.length];

/**
 * The position in this list, counted from 1, becomes the badge's id and part of its picture's
 * name, so reordering changes both. An empty scene means no picture.
 */
const badges: [title: string, scene: string, steps: Step[]][] = [
  ['Green fingers', 'leaf', [friends(20), follows(12), points(5000)]],
  ['Good neighbour', 'flower', [friends(1), follows(1)]],
  ['Old hand', '', [points(100_000)]],
  ['Town crier', 'sunset', [follows(40), friends(2)]],
  ['First sprout', 'pots', [points(1)]],
];

const hasEarned = (member: Member, steps: Step[]) => steps.every(([, limit, count]) => count(member) >= limit);

function showBadge([title, scene, steps]: (typeof badges)[number], id: number, member: Member, db: Db) {
  const posts = steps.map(([step_title, limit, countOf]) => {
    // Capped at the limit, so that 30 friends where 20 are needed count as 20 and can't make up
    // for another step. With 10 of 20 friends, 12 of 12 follows and 1000 of 5000 points, the steps
    // stand at 50, 100 and 20 percent, and the badge at 56, rounded down.
    const count = Math.min(limit, countOf(member));
    return { step_title, count, limit, status: percent(count, limit), step_url: `${address}/members/` };
  });
  return {
    id,
    achievement_title: title,
    achievement_thumbnail: scene && picture(`${scene}-${id}-square`, 300),
    achievement_type: 'badge',
    description: 'Take the steps below, in any order.',
    congratulations_text: 'Well done! The badge is yours.',
    times_earned: Number(hasEarned(member, steps)),
    earned_by: db.members
      .filter((one) => hasEarned(one, steps))
      .slice(0, 9)
      .map(linksOf),
    steps: {
      steps_completion_status: Math.floor(sum(posts.map(({ status }) => status)) / posts.length),
      total_steps_earned: posts.filter(({ count, limit }) => count === limit).length,
      total_steps: posts.length,
      posts,
    },
  };
}

/**
 * A list with a single entry, for the viewer, that holds all badges whether earned or not.
 */
const achievements = (member: Member, db: Db) => [
  {
    user_name: member.username,
    user_display_name: fullName(member),
    user_avatar_url: linksOf(member).avatar_url,
    user_profile_link: linksOf(member).profile_link,
    achievements: badges.map((badge, at) => showBadge(badge, at + 1, member, db)),
  },
];

const fillers: Record<string, (member: Member, db: Db) => object> = {
  'verdino/profile-card': profileCard,
  'verdino/achievements-card': achievements,
};

/** Some blocks are about whoever asks for the page. For a guest they stay empty. */
export function fillForViewer(block: Block, { db, viewer }: Eyes): Block {
  const block_data = viewer && fillers[block.type]?.(viewer, db);
  // Returns a copy and leaves the given block unchanged. The block's own data is spread last, so
  // it wins over a filled-in field of the same name.
  return block_data ? { ...block, data: { block_data, ...block.data } } : block;
}
