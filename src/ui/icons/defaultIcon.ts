import { configureIconsMap, getExternalCodeSetup } from '@/hooks';
import { glyph } from './glyph';
import type { IconRecord } from './Icon';
import courseCategories from './images/course-categories.png';
import groups from './images/ios-groups.png';

const defaultIcons: Record<string, IconRecord> = {
  home: glyph('home'),
  forums: glyph('comment-square-dots'),
  documents: glyph('folder'),
  profile: glyph('user'),
  topics: glyph('list', 500),
  groups,
  settings: glyph('cog'),
  courses_all: glyph('book'),
  courses: courseCategories,
  more: glyph('ellipsis-h', 300),
  notifications: glyph('bell'),
  page: glyph('file'),
  app_page: glyph('file'),
  iap_products: glyph('gen'),
  members: glyph('user-avatar'),
  activity: glyph('activities'),
  my_library: glyph('books'),
};

/** The icon of a kind of menu entry for which the site sends none. Custom code may bring others at any time. */
export const defaultIcon = (kind: string): IconRecord | undefined =>
  configureIconsMap(defaultIcons, getExternalCodeSetup())[kind];
