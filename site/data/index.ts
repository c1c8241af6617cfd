/*
 * Assembles the complete data of a site, and several variants of it for special situations. The
 * basic site is built first; nearly every variant calls the same builder and then changes its own
 * result, so what is added there reaches the variants too. Callers choose a variant by name from a
 * table of functions, and nothing is built until one of them is called. The order inside the
 * builder matters, because later seeds read what earlier ones made.
 */
import { seedActivity } from './activity.ts';
import { address } from './address.ts';
import { seedAppPages, seedForms } from './appPages.ts';
import { arabicTexts, inArabic } from './arabic.ts';
import { seedAssignments, seedCourseComments } from './assignments.ts';
import { authorsPage } from './authoredBlocks.ts';
import { withBibleTabs } from './bibleTabs.ts';
import { seedComments, seedPosts } from './blog.ts';
import { completionPage } from './courseOptions.ts';
import { darkColors } from './darkColors.ts';
import { seedCourses, seedProgress } from './courses.ts';
import { seedDocuments } from './documents.ts';
import { enrichDiscussions } from './forumShowcase.ts';
import { seedForums, seedTopics } from './forums.ts';
import { manyGroups, seedGroupRequests, seedGroups, seedInvites } from './groups.ts';
import { seedAlbums, seedMedia, type Upload } from './media.ts';
import { seedMembers, stranger, withBlockedMembers, type Member } from './members.ts';
import { seedMenu, type Menu } from './menu.ts';
import { seedThreads } from './messages.ts';
import { seedNotices, type PushSection, type Subscription } from './notifications.ts';
import { seedPages } from './pages.ts';
import { seedFieldSets, seedFriendRequests, seedGardenAnswers, seedProfileGroups } from './profiles.ts';
import { seedProducts } from './products.ts';
import { seedQuizzes, type SavedQuiz } from './quizzes.ts';
import { seedLeaderboards, type QuizAttempt } from './quizResults.ts';
import { seedSettings, type Settings } from './settings.ts';
import { seedSignupFields } from './signup.ts';
import { seedStreamer } from './streamer.ts';
import { seedStreamerPages } from './streamerPages.ts';
import { ago } from './time.ts';
import { seedVerdinoPages } from './verdinoPages.ts';

export { address, type Member };

/** A site of a network. */
interface SubSite {
  blog_id: number;
  blogname: string;
  siteurl: string;
  app_splash: string;
  app_home_screen_logo: string;
}

/**
 * Members and forums have to exist before the discussions, which look up both. Groups, media and
 * discussions are kept in variables because the activity, the threads and the notices are derived
 * from the very lists that end up in the result.
 */
function community() {
  const members = seedMembers();
  const forums = seedForums();
  const { topics, replies } = seedTopics(forums, members);
  const groups = seedGroups();
  const media = seedMedia();
  // Changes the discussions and answers in place, and so has to run before the activity and the
  // notices are made from them.
  enrichDiscussions(forums, topics, replies);
  // The lists that start out empty carry a cast because Db is inferred from this object; a bare []
  // would tell the type nothing about the entries to come.
  return {
    // Written out, so that nothing in it is shared with another site or between two of its switches.
    settings: JSON.parse(JSON.stringify(seedSettings())) as Settings,
    menu: seedMenu() as Menu,
    pages: [...seedPages(), completionPage()],
    appPages: [...seedAppPages(), authorsPage(), ...seedVerdinoPages(), ...seedStreamerPages()],
    streamer: seedStreamer(),
    forms: seedForms(),
    formEntries: [] as { id: number; form_id: number; [field: string]: unknown }[],
    signupFields: seedSignupFields(),
    /** The sites that members of a network may enter; a single site has none. */
    network: [] as SubSite[],

    members: withBlockedMembers(members),
    friendRequests: seedFriendRequests(),
    profileGroups: seedProfileGroups(),
    profileAnswers: seedGardenAnswers(members),
    fieldSets: seedFieldSets(),
    accountChoices: {} as Record<number, Record<string, any>>,
    /** The members who have asked for a copy of their data. */
    exportRequests: [] as number[],
    feedback: [] as { from: number; type: string; message: string; email: string; attachment?: string }[],
    emailInvites: [] as { id: number; inviter: number; name: string; email: string; date: string; status: string }[],

    groups,
    groupInvites: seedInvites(),
    groupRequests: seedGroupRequests(),
    forums,
    topics,
    replies,
    activity: seedActivity({ members, groups, media, topics, replies }),
    reports: [] as { member: number; type: string; item: number; category: string; note: string }[],
    threads: seedThreads(members, groups),

    media,
    albums: seedAlbums(),
    documents: seedDocuments(),
    uploads: [] as Upload[],

    courses: seedCourses(),
    quizzes: seedQuizzes(),
    progress: seedProgress(),
    savedQuizzes: {} as Record<string, SavedQuiz>,
    /** The order in which shuffled questions were last dealt to somebody. */
    quizOrders: {} as Record<string, number[]>,
    results: [] as QuizAttempt[],
    leaderboards: seedLeaderboards(),
    /** When each running attempt began, in milliseconds. */
    quizStarts: {} as Record<string, number>,
    assignments: seedAssignments(),

    posts: seedPosts(),
    comments: [...seedComments(), ...seedCourseComments()],
    bookmarks: [] as { id: number; member: number; item: number }[],

    notices: seedNotices(members, topics, replies),
    /** By member, from their first request on. */
    pushSettings: {} as Record<number, PushSection[]>,
    /** To groups. Forums and discussions keep their subscribers themselves. */
    subscriptions: [] as Subscription[],
    devices: [] as { uuid: string; secret_key: string; device_token: string; user_id: number }[],
    products: seedProducts(),
    orders: [] as { id: number; order_id: number; member: number; [field: string]: unknown }[],
  };
}

/**
 * Derived from the builder, so a new field needs no second declaration. If it holds something that
 * members write, it also has to be emptied in the variant below, which otherwise takes it over
 * filled.
 */
export type Db = ReturnType<typeof community>;

/** The same people on a site where nobody has written anything yet. */
const empty = (): Db => ({
  ...community(),
  groups: [],
  groupInvites: [],
  groupRequests: [],
  friendRequests: [],
  forums: [],
  topics: [],
  replies: [],
  activity: [],
  threads: [],
  media: [],
  albums: [],
  documents: [],
  courses: [],
  posts: [],
  comments: [],
  notices: [],
});

/** Far more forums and members than anybody would scroll through. */
function large(): Db {
  const db = community();
  // The first forum is at the top level and belongs to no group, and all the copies inherit that.
  const pattern = db.forums[0]!;
  // Replaces the seeded forums instead of adding to them. The new ids run from 10001 to 15000, and
  // each forum is an hour older than the one before.
  db.forums = Array.from({ length: 5000 }, (_, at) => ({
    ...pattern,
    id: 10_001 + at,
    key: `plot-${at + 1}`,
    title: `Allotment ${at + 1}`,
    content: `Everything that grows, and everything that doesn't, on plot ${at + 1}.`,
    created: ago({ hours: at }),
  }));
  // A separate array, so the members pushed below don't become sources for names themselves. It
  // leaves out the first two members.
  const known = db.members.slice(2, 60);
  for (let at = 0; at < 5000; at++) {
    // Pairs the first of one member with the last of another. With 58 known members, 0 to 57 all
    // get the last of known[0], and 58 starts again with known[0] and the last of known[1]. After
    // 58 * 58 = 3364 the pairs repeat, but the ids go on from 1001 to 6000.
    const member = known[at % known.length]!;
    db.members.push(
      stranger(member, 1001 + at, member.first, known[Math.floor(at / known.length) % known.length]!.last),
    );
  }
  // Has to follow the loop, so that the group of everybody includes the new members. The pattern
  // is the second group, which has no parent, forum or particulars; the first would pass its rules
  // and courses on to all 300.
  db.groups.push(
    ...manyGroups(
      db.groups[1]!,
      db.members.map(({ id }) => id),
    ),
  );
  return db;
}

const on = { is_enabled_ios: true, is_enabled_android: true };

function multisite(): Db {
  const db = community();
  db.settings.features.multisite_network = on;
  // The main site keeps the plain address, and the others get a path below it: site-2 and site-3.
  // The number in the path is the same as the blog_id.
  db.network = ['Orvane', 'Orvane Nord', 'Orvane Mediterraneo'].map((blogname, at) => ({
    blog_id: at + 1,
    blogname,
    siteurl: at ? `${address}/site-${at + 1}` : address,
    app_splash: `${address}/pictures/hills-${at + 1}.png?width=600`,
    app_home_screen_logo: `${address}/pictures/wordmark.png`,
  }));
  return db;
}

function rightToLeft(): Db {
  const db = community();
  // Object.assign replaces whole values at the top level, so Arabic is the only entry left in
  // languages, while settings not named here stay as they were.
  Object.assign(db.settings, { language: 'ar', rtl_enabled: true, languages: { ar: arabicTexts } });
  db.menu = inArabic(db.menu);
  // The newest forum stands first in the app.
  for (const forum of db.forums) if (forum.key === 'arabic') forum.created = ago({});
  return db;
}

/** Nobody gets in without an account. */
function closed(): Db {
  const db = community();
  db.settings.features.private_app = on;
  return db;
}

/** The app opens only to those who have bought a membership. */
function locked(): Db {
  const db = community();
  // Merged into the existing iap settings, so that everything else in them is kept. Both values
  // are set: the lock, and that this member has no access yet.
  Object.assign(db.settings.iap, { lock_app: true, has_access: false });
  return db;
}

function dark(): Db {
  const db = community();
  const { styles } = db.settings.branding;
  // The dark colours are laid over the full set, so a colour that darkColors doesn't name keeps
  // its usual value. Assigning darkColors alone would drop those.
  Object.assign(styles, { colors: { ...styles.colors, ...darkColors }, authStyle: 'light' });
  // The tab bar has the primary colour, which is a light one here.
  for (const { icon } of db.menu.tabbar) icon.color = '#2c6644';
  return db;
}

/**
 * Functions and not finished data: each call builds a new site, so changes made to one while it is
 * in use don't carry over to the next. The keys are the public names, and two of them, rtl and
 * private, differ from the functions behind them.
 */
export const seeds = {
  community,
  dark,
  bible: () => withBibleTabs(community()),
  locked,
  empty,
  large,
  multisite,
  rtl: rightToLeft,
  private: closed,
};
/**
 * Follows the keys above, so a variant added there is a valid name at once.
 */
export type Seed = keyof typeof seeds;

/** Accounts to log in with. */
export const logins = {
  member: { username: 'mara', password: 'garden' },
  administrator: { username: 'jonas', password: 'garden' },
};
