import type { ReactNode } from 'react';
import type { Id } from '@/lib/id';
import type { DeepLinkRecord } from './links';

export interface MenuIcon {
  type?: string;
  /** The glyph's name in the icon font. */
  id?: string;
  uri?: string;
  uri_active?: string;
  color?: string;
  fg_color?: string;
  fill_color?: string | boolean;
  box_style?: string;
  style?: string;
}

/** One entry of the site's menu: a tab, a row of the More menu or a section of it. */
export interface MenuItem {
  id?: string | number;
  /** What it opens: "app_page", "more", "custom", "page" or a menu-object key of the route table. */
  object?: string;
  type?: string;
  label?: string;
  icon?: MenuIcon;
  section?: MenuItem[];
  data?: { id?: string | number; link?: string; open_external?: boolean; iap_products?: Id[]; [field: string]: any };
  /** Of a page that a link has led to, which has no `data`. */
  link?: string;
  deeplink_data?: DeepLinkRecord;
  tq_access?: { can_access?: boolean; [field: string]: any };

  // Only on entries that custom code adds to the More menu.
  component?: () => ReactNode;
  onPress?: () => void;
  hasNavArrow?: boolean;
}

export interface Menu {
  tabbar: MenuItem[];
  more: MenuItem[];
}
