import type { AccessRecord, AppSettings, DeepLinkRecord, RestrictMessage, RestrictionContent } from '@/api/records';
import { isMainNavigator } from '@/ui/tabBar';
import { firstOf } from '../links/record';

/** How the site calls the kinds of pages that it restricts. */
export const PAGES = {
  post: 'posts',
  page: 'pages',
  appPage: 'app_pages',
  course: 'learndash_courses',
} as const;

interface Rules {
  default_restrict_message?: RestrictionContent;
  [pageType: string]: { restrict_message?: RestrictMessage } | RestrictionContent | undefined;
}

const fullAccess: AccessRecord = Object.freeze({ can_access: true });

const findMessage = (own: RestrictMessage | undefined, rules: Rules, pageType: string): RestrictMessage => {
  const usual = { content: rules.default_restrict_message };
  if (own?.source !== 'default') return own ?? usual;
  const { restrict_message } = (rules[pageType] ?? {}) as { restrict_message?: RestrictMessage };
  return restrict_message?.source === 'custom' ? restrict_message : usual;
};

/** The access to a page, with the message that the site has for its kind. A site without rules restricts nothing. */
export const getAccess = (
  access: AccessRecord | null | undefined,
  { access_controls }: AppSettings,
  pageType: string,
): AccessRecord => {
  if (!access_controls) return fullAccess;
  const record = access ?? fullAccess;
  return { ...record, restrict_message: findMessage(record.restrict_message, access_controls as Rules, pageType) };
};

const findEmbeddedAccess = (link?: DeepLinkRecord): AccessRecord | undefined => {
  const item = firstOf(Object.values(link?._embedded ?? {})[0]);
  return item && (item.tq_access ?? fullAccess);
};

/** The access to what a link leads to. */
export const getTQAccessFromDeepLink = (link?: DeepLinkRecord): AccessRecord => findEmbeddedAccess(link) ?? fullAccess;

/** The access to an entry of the menu or of a list, or to what its link leads to. */
export const getTQAccess = (item: { deeplink_data?: DeepLinkRecord; tq_access?: AccessRecord }): AccessRecord =>
  findEmbeddedAccess(item.deeplink_data) ?? item.tq_access ?? fullAccess;

/** Whether the message about a restriction brings its own header, in place of the screen's. */
export const hasAccessHeader = (route: { params?: object }, access?: AccessRecord): boolean =>
  !isMainNavigator(route) && access?.can_access !== true && Boolean(access?.restrict_message?.content?.show_teaser);
