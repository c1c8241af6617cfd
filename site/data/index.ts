import { address } from './address.ts';
import { seedMembers, type Member } from './members.ts';
import { seedMenu, type Menu } from './menu.ts';
import { seedPages } from './pages.ts';
import { seedSettings, type Settings } from './settings.ts';
import { seedSignupFields } from './signup.ts';

export { address, type Member, type Menu, type Settings };

const community = () => ({
  members: seedMembers(),
  settings: seedSettings() as Settings,
  menu: seedMenu() as Menu,
  pages: seedPages(),
  signupFields: seedSignupFields(),
  /** The sites of a network that members may enter; a single site has none. */
  network: [] as {
    blog_id: number;
    blogname: string;
    siteurl: string;
    app_splash: string;
    app_home_screen_logo: string;
  }[],
});

export type Db = ReturnType<typeof community>;

const on = { is_enabled_ios: true, is_enabled_android: true };

const multisite = () => {
  const db = community();
  db.settings.features.multisite_network = on;
  db.network = ['Orvane', 'Orvane Nord', 'Orvane Mediterraneo'].map((blogname, at) => ({
    blog_id: at + 1,
    blogname,
    siteurl: at ? `${address}/site-${at + 1}` : address,
    app_splash: `${address}/pictures/splash-${at + 1}.png`,
    app_home_screen_logo: `${address}/pictures/wordmark.png`,
  }));
  return db;
};

const rightToLeft = () => {
  const db = community();
  Object.assign(db.settings, { language: 'ar', rtl_enabled: true });
  return db;
};

/** Nobody gets in without an account. */
const closed = () => {
  const db = community();
  db.settings.features.private_app = on;
  return db;
};

export const seeds = { community, multisite, rtl: rightToLeft, private: closed };
export type Seed = keyof typeof seeds;

/** Accounts to log in with. */
export const logins = {
  member: { username: 'mara', password: 'garden' },
  administrator: { username: 'jonas', password: 'garden' },
};
