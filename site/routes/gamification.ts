/*
 * Derives a member's achievements, ranks and point balances from a single number, their points, by
 * comparing it with fixed tables of thresholds. Nothing earned is stored, so a change in points
 * shows at once. The routes and earnedBy share reached and pointsOf and therefore agree.
 */
import { address, type Member } from '../data/index.ts';
import { find, paged, signedIn, type Call, type Routes } from '../server/route.ts';
import { rendered } from '../server/text.ts';

const picture = (name: string) => `${address}/pictures/${name}.png?width=200`;

/** Each is earned with so many points. */
const achievements = [
  { title: 'First harvest', about: 'You showed us something you <strong>grew</strong>.', from: 200 },
  { title: 'Good neighbour', about: 'Ten answers that helped somebody.', from: 600 },
  { title: 'Seed keeper', about: 'You gave seeds away in the swap.', from: 1000 },
  { title: 'Frost &amp; thaw', about: 'A whole winter of notes from the garden.', from: 1150 },
  { title: 'Early bird', about: 'The first tomato of the year was yours.', from: 1200 },
].map((one, at) => ({ ...one, id: at + 1, image: picture(`flower-${at + 1}`) }));

/**
 * Must stay sorted by threshold, because earnedBy takes the last rank reached as the current one.
 * The first starts at 0, so a member without points has a rank too. Ids run from 11 to keep clear
 * of the achievements.
 */
const ranks = [
  { title: 'Seedling', from: 0 },
  { title: 'Sapling', from: 500 },
  { title: 'Old oak', from: 900 },
].map((one, at) => ({ ...one, id: at + 11, image: picture(`pots-${at + 1}`) }));

/**
 * The threshold itself counts as reached, and the table's order is kept. With 600 points a member
 * has the first two achievements.
 */
const reached = <Step extends { from: number }>(steps: Step[], { points }: Member) =>
  steps.filter(({ from }) => points >= from);

/**
 * Tomatoes are not saved up separately but follow from the points, one for each full 400: 1150
 * points give 2.
 */
const pointsOf = ({ points }: Member) => [
  { id: 21, image: picture('leaf-3'), points, singular_name: 'Leaf', plural_name: 'Leaves' },
  {
    id: 22,
    image: picture('tomato-2'),
    points: Math.floor(points / 400),
    singular_name: 'Tomato',
    plural_name: 'Tomatoes',
  },
];

const asBadge = ({ title, image }: { title: string; image: string }) => ({ title, thumbnail_url: image });

/** What a member's own record says of points, rank and achievements. */
export const earnedBy = (member: Member) => ({
  user_points: pointsOf(member).map(({ points, ...kind }) => ({ ...kind, point: points })),
  user_ranks: reached(ranks, member)
    .slice(-1)
    .map((rank) => ({ image: rank.image, rank: asBadge(rank) })),
  user_achievements: [{ image: picture('flower-1'), achievement: reached(achievements, member).map(asBadge) }],
});

/**
 * Without a user_id the question is about the caller, who then has to be signed in.
 */
const askedFor = (call: Call) =>
  call.query.user_id ? find(call.db.members, call.query.user_id, 'member') : signedIn(call);

/**
 * The ranks route lists every rank reached, while earnedBy gives just the highest. An
 * achievement's points are its id times 25, so 75 for the third, and not the threshold that earns
 * it.
 */
export const gamification: Routes = {
  'GET tessarine-app/:plugin/v1/achievements': (call) =>
    paged(call, reached(achievements, askedFor(call))).map(({ id, title, about, image }) => ({
      id,
      title: rendered(title),
      content: rendered(`<p>${about}</p>`),
      image,
      points: id * 25,
      points_type: id % 2 ? '' : 'Leaves',
    })),
  'GET tessarine-app/:plugin/v1/points': (call) => pointsOf(askedFor(call)),
  'GET tessarine-app/:plugin/v1/ranks': (call) =>
    paged(call, reached(ranks, askedFor(call))).map(({ id, title, image, from }) => ({
      id,
      title: rendered(title),
      image,
      points: from,
      settings: { allow_with_points: from > 0 },
    })),
};
