import type { Id } from '@/lib/id';
import type { AccessRecord } from '../access/access';

/** An object that the site sends along with a link to it: a post, a course, a member … */
export interface Embedded {
  id?: Id;
  tq_access?: AccessRecord;
  [field: string]: any;
}

/** What the site says that one of its addresses leads to. */
export interface DeepLinkRecord {
  url?: string;
  /** What to open, as in "open_topic". */
  action?: string;
  /** "core" for the app's own screens, "external_url" for what opens outside the app. */
  namespace?: string;
  item_id?: Id;
  /** What the address shows, by kind. */
  _embedded?: Record<string, Embedded[]>;
  tq_access?: AccessRecord;

  id?: Id;
  user_id?: Id;
  reply_id?: Id;
  /** Of a member's or a group's page. */
  tab?: string;
  sub_tab?: string;
  /** Of an archive. */
  post_type?: string;
  taxonomy?: string;
  term_id?: Id;
  name?: string;
  year?: Id;
  category?: string;
  iap_products?: object[];
  /** For a new password. */
  key?: string;
  login?: string;
  [field: string]: unknown;
}

/** The site may leave the list out, or send an empty one. */
export const firstOf = <Item>(items: readonly Item[] | null | undefined): Item | undefined =>
  Array.isArray(items) ? items[0] : undefined;
