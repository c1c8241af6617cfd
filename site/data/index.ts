import { address } from './address.ts';
import { seedForums, seedTopics } from './forums.ts';
import { seedAlbums, seedMedia, type Upload } from './media.ts';
import { seedMembers, type Member } from './members.ts';
import { seedMenu, type Menu } from './menu.ts';
import { seedPages } from './pages.ts';
import { seedSettings, type Settings } from './settings.ts';
import { seedSignupFields } from './signup.ts';
import { ago } from './time.ts';

export { address, type Member, type Menu, type Settings };

/** A site of a network. */
interface SubSite {
  blog_id: number;
  blogname: string;
  siteurl: string;
  app_splash: string;
  app_home_screen_logo: string;
}

function community() {
  const members = seedMembers();
  const forums = seedForums();
  return {
    members,
    forums,
    ...seedTopics(forums, members),
    albums: seedAlbums(),
    media: seedMedia(),
    uploads: [] as Upload[],
    settings: seedSettings() as Settings,
    menu: seedMenu() as Menu,
    pages: seedPages(),
    signupFields: seedSignupFields(),
    /** The sites that members of a network may enter; a single site has none. */
    network: [] as SubSite[],
  };
}

export type Db = ReturnType<typeof community>;

/** The same people on a site where nobody has written anything yet. */
const empty = (): Db => ({ ...community(), forums: [], topics: [], replies: [], albums: [], media: [] });

/** Far more forums than anybody would scroll through. */
function large(): Db {
  const db = community();
  const pattern = db.forums[0]!;
  db.forums = Array.from({ length: 5000 }, (_, at) => ({
    ...pattern,
    id: 10_001 + at,
    key: `plot-${at + 1}`,
    title: `Allotment ${at + 1}`,
    content: `Everything that grows, and everything that doesn't, on plot ${at + 1}.`,
    created: ago({ hours: at }),
  }));
  return db;
}

const on = { is_enabled_ios: true, is_enabled_android: true };

function multisite(): Db {
  const db = community();
  db.settings.features.multisite_network = on;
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
  Object.assign(db.settings, { language: 'ar', rtl_enabled: true });
  return db;
}

/** Nobody gets in without an account. */
function closed(): Db {
  const db = community();
  db.settings.features.private_app = on;
  return db;
}

export const seeds = { community, empty, large, multisite, rtl: rightToLeft, private: closed };
export type Seed = keyof typeof seeds;

/** Accounts to log in with. */
export const logins = {
  member: { username: 'mara', password: 'garden' },
  administrator: { username: 'jonas', password: 'garden' },
};
