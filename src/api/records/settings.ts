import type { ReactionEmotion } from './activity';

/** How the build and the site switch something on for each phone. */
export interface PlatformSwitch {
  is_enabled_ios?: boolean;
  is_enabled_android?: boolean;
}

/** An image of the configuration: one of the app's own, one at an address, or its data. */
export type ConfigImage =
  | number
  | string
  | { url?: string; data?: string; format?: string; staticName?: string }
  | null
  | undefined;

/** The platform's options by the keys of `Settings`. */
export type PlatformOptions = Record<string, any> & { tq_reaction_emotions?: ReactionEmotion[] };

/** The platform's own settings, or the error with which a switched-off platform answers. */
export interface PlatformRecord {
  platform?: PlatformOptions;
  code?: string;
  [option: string]: unknown;
}

export interface Branding {
  styles?: {
    colors?: Record<string, string>;
    typography?: Record<string, { family: string; scale?: number }>;
    authStyle?: string;
    /** The block editor's colours and gradients by name. */
    gutenberg_classes?: Record<string, string>;
    [part: string]: unknown;
  };
  fonts?: unknown;
  login_logo?: ConfigImage;
  login_background_img?: ConfigImage;
  register_background_img?: ConfigImage;
  home_screen_logo?: ConfigImage;
  drawer_background_img?: ConfigImage;
  splash_screen_img?: ConfigImage;
  splash_show_spinner?: boolean;
  splash_spinner_color?: string;
  /** Lets lists shine through the header on iOS. */
  enableHeaderBlur?: boolean;
  app_icon_ios?: ConfigImage;
  app_icon_android?: ConfigImage;
}

/** Where a member's points, ranks and achievements show. */
export type BadgePlace = 'activity' | 'listing' | 'top';

type Phone = 'ios' | 'android';

/** What the site tells the app at start-up about itself; a site that is new or old may lack any of it. */
export interface AppSettings {
  branding?: Branding;
  /** As in "en_US". */
  language?: string;
  languages?: Record<string, Record<string, string>>;
  rtl_enabled?: boolean;
  vimeo?: Record<string, unknown>;
  features?: Record<string, PlatformSwitch | undefined>;
  iap?: {
    lock_app?: boolean;
    has_access?: boolean;
    purchase_before_register?: boolean;
    registration_products_available?: boolean;
    register_show_products?: 'on_registration' | 'before_registration' | 'after_registration';
    terms_page_id?: number | string;
    /** The app's version that the store is reviewing. */
    review_version?: Partial<Record<Phone, string>>;
  };
  app_auth?: { enable_signup?: boolean; signup_form?: string; enable_inapp_account_verification?: boolean };
  app_menu?: Partial<Record<Phone, { show_tabbar_on_all_screens?: boolean; show_labels?: boolean }>>;
  demo_credentials?: { is?: boolean; username?: string; password?: string };
  theme_options?: { body_background?: string; learndash_course_participants?: number | string };
  access_controls?: {
    app?: { can_access?: boolean; restrict_action?: string; restrict_page_id?: number | string };
    [pages: string]: unknown;
  };
  compatibility?: { open_link_in?: string };
  bugs_email?: { enabled?: boolean };
  support_email?: { enabled?: boolean };
  bookmark?: { posts?: boolean };
  app_rating?: { ios?: { store_app_locale?: string; store_app_id?: string } };
  app_sharing?: Record<string, unknown>;
  connected_sites?: { url: string; type?: string; label?: string }[];
  min_supported_version?: Partial<Record<Phone, number | string>>;
  badges?: {
    points_placement?: BadgePlace[];
    ranks_placement?: BadgePlace[];
    achievements_placement?: BadgePlace[];
  };
  gamipress?: { permalinks?: Record<string, string> };
  learndash?: {
    labels?: Record<string, string>;
    permalinks?: Record<string, string>;
    is_course_mark_incomplete_enabled?: boolean;
  };
  courses?: ListOrder;
  course_categories?: ListOrder;
  _embedded?: { tq_settings?: PlatformRecord[] };
}

/** How the site wants a list ordered, and which ids it keeps out of it. */
export interface ListOrder {
  order?: string;
  orderby?: string;
  exclude?: string | (number | string)[];
}
