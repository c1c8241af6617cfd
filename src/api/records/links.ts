import type { Id } from '@/lib/id';
import type { Activity } from './activity';
import type { AppPage } from './blocks';
import type { BlogPost, Page } from './blog';
import type { Forum, ForumTopic } from './forums';
import type { Group } from './groups';
import type { Course, LearnTopic, Lesson, QuizRecord } from './learning';
import type { MemberRecord } from './members';
import type { MessageThread } from './messages';

/** What the site tells somebody whom it keeps out. Title and text may hold HTML entities. */
export interface RestrictionContent {
  title?: string;
  content?: string;
  /** Leaves the beginning of the page in view. */
  show_teaser?: boolean;
  /** "app_page", "iap_products", "iap_product" or "no_button". */
  button_action?: string;
  button_text?: string;
  app_page_id?: Id;
  iap_product_id?: Id;
}

export type RestrictMessage = {
  source?: string;
  content?: RestrictionContent;
};

/** Whether the present member may see something of the site, and what to say if not. */
export type AccessRecord = {
  can_access?: boolean;
  restrict_message?: RestrictMessage;
};

/** An object that the site sends along with a link to it: a post, a course, a member … */
export interface Embedded {
  id?: Id;
  tq_access?: AccessRecord;
  [field: string]: any;
}

/** By kind. The site sends an empty record for one that was deleted. */
interface LinkedRecords {
  activity?: Partial<Activity>[];
  app_page?: Partial<AppPage>[];
  course?: Partial<Course>[];
  forum?: Partial<Forum>[];
  group?: Partial<Group>[];
  lesson?: Partial<Lesson>[];
  member?: Partial<MemberRecord>[];
  messages?: Partial<MessageThread>[];
  pages?: Partial<Page>[];
  posts?: Partial<BlogPost>[];
  quiz?: Partial<QuizRecord>[];
  /** Of a forum or of a lesson. */
  topic?: Partial<ForumTopic | LearnTopic>[];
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
  _embedded?: Record<string, Embedded[]> & LinkedRecords;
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
  title?: string;
  year?: Id;
  category?: string;
  iap_products?: Id[];
  /** For a new password. */
  key?: string;
  login?: string;
}
