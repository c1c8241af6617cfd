import * as activity from '@/activity';
import * as auth from '@/auth';
import * as blocks from '@/blocks';
import * as blog from '@/blog';
import * as content from '@/content';
import * as forums from '@/forums';
import * as groups from '@/groups';
import * as learn from '@/learn';
import * as media from '@/media';
import * as members from '@/members';
import * as messages from '@/messages';
import type { Features } from '@/navigation';
import * as notifications from '@/notifications';
import * as purchases from '@/purchases';
import * as quiz from '@/quiz';
import * as settings from '@/settings';

/**
 * A feature's `index.ts` exports what it has of: `reducers`, `transforms` (how its slices are stored), `toasts`
 * (what their outcomes say), `effects`, `routes`, `loginRoutes` and `providers` (components around all screens, the
 * outermost first).
 */
const features = [
  auth,
  content,
  members,
  activity,
  notifications,
  groups,
  media,
  forums,
  blocks,
  learn,
  messages,
  quiz,
  blog,
  settings,
  purchases,
] as const;

type Feature = (typeof features)[number];
type Intersection<Union> = (Union extends unknown ? (member: Union) => void : never) extends (all: infer All) => void
  ? All
  : never;
type Gathered<Name extends string> = Intersection<Extract<Feature, Record<Name, unknown>>[Name]>;

const exportsNamed = (name: string) => features.map((feature) => (feature as Record<string, unknown>)[name]);

/** One table out of the tables that the features export under this name. */
export const fromFeatures = <Name extends 'reducers' | 'transforms' | 'toasts' | 'effects' | 'routes' | 'loginRoutes'>(
  name: Name,
) => Object.assign({}, ...exportsNamed(name)) as Gathered<Name>;

export const featureProviders = exportsNamed('providers').flatMap(
  (providers) => (providers ?? []) as Features['providers'],
);
