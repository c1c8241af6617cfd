/*
 * Opens links to pages, posts, archives, terms, settings and a few screens of the app itself. Web
 * pages and posts are pushed, so one can lie over another of its kind, while the other screens go
 * through `go`. An answer of false hands the link back to the caller, whereas undefined, which
 * `ofCore` gives for links from elsewhere, lets custom code try first.
 */
import type { DeepLinkRecord } from '@/api/records';
import { isSameId } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import type { PlainRouteName } from '../../routeParams';
import { openAppPageById } from './coreScreens';
import { openLinkUrl, shouldOpenInExternalBrowser } from '../outside';
import {
  accessParams,
  forMembers,
  go,
  leadsToComments,
  ofCore,
  push,
  toScreen,
  withRestricted,
  type Link,
  type Open,
} from './link';

/**
 * Answers true whatever becomes of the address, so the link counts as dealt with once it is handed
 * on.
 */
const openOutside: Open = ({ record }) => {
  openLinkUrl(record.url ?? '');
  return true;
};

const openInside: Open = (link) => {
  const { url = '' } = link.record;
  return shouldOpenInExternalBrowser(url) ? openOutside(link) : push(link, 'PageScreen', { url });
};

/** A web page opens its links to other pages by itself. */
const isInWebPage = ({ navigation }: Link) => !navigation.itsService && navigation.state?.name === 'PageScreen';

/**
 * On a web page the answer is false, and the page follows the link itself. A restricted page is
 * pushed even there; by then `withRestricted` has sent guests to the login, so this concerns
 * members.
 */
const openPage = withRestricted('pages', (page, link) => {
  if (isInWebPage(link) && page.tq_access?.can_access !== false) return false;
  return push(link, 'PageScreen', { item: page, url: link.record.url });
});

const openPost = withRestricted('posts', (post, link) =>
  push(link, 'BlogSingleDeeplink', { blog: post, openComments: leadsToComments(link) }),
);

/**
 * The page came with the link, so `dontFetchPage` spares the screen from loading it again.
 */
const showAppPage = withRestricted('app_page', (page, link) => {
  const { id, title } = page;
  return go(
    link,
    'BlockScreen',
    { id, dontFetchPage: true, item: { data: page, label: titleTrim(title?.rendered) } },
    String(id),
  );
});

/**
 * An empty list counts as no page: the link then opens by its id, if it is one of the app's own.
 */
const openAppPage: Open = (link) => {
  if (link.record._embedded?.app_page?.length) return showAppPage(link);
  return ofCore(() => openAppPageById(link, link.record.item_id))(link);
};

/**
 * Without a year this gives a falsy value, which adds nothing when spread into a filter.
 */
const yearOf = ({ year }: DeepLinkRecord) => year && { year: { label: year, value: year } };
const categoryOf = ({ name, term_id }: DeepLinkRecord) => ({ categories: { label: titleTrim(name), value: term_id } });

const archives = new Map<string, 'ForumsScreen' | 'BlogScreen'>([
  ['forum', 'ForumsScreen'],
  ['post', 'BlogScreen'],
]);

/**
 * A filtered list takes the link's address as its key, so it stays apart from the same list under
 * another filter. For year 2025 without a category, the filter is `{ year: { label: 2025, value:
 * 2025 } }`; with neither, both the filter and the key are left out.
 */
const openArchive: Open = (link) => {
  const { record } = link;
  const screen = archives.get(record.post_type ?? '');
  if (!screen) return false;
  const filter = { ...yearOf(record), ...(record.category && categoryOf(record)) };
  const isFiltered = Object.keys(filter).length > 0;
  return go(
    link,
    screen,
    { ...accessParams(link), ...(isFiltered && { filter }) },
    isFiltered ? record.url : undefined,
  );
};

/**
 * Course categories have a screen of their own, while post categories are shown as a filtered
 * blog, again keyed by address.
 */
const openTerm: Open = (link) => {
  const { taxonomy, name, term_id } = link.record;
  if (taxonomy === 'ld_course_category') {
    return go(link, 'CoursesCategorySingleScreen', { title: name, categoryId: term_id });
  }
  if (taxonomy !== 'category') return false;
  const filter = { ...yearOf(link.record), ...categoryOf(link.record) };
  return go(link, 'BlogScreen', { filter }, link.record.url);
};

const openTaxonomy: Open = (link) =>
  link.record.taxonomy === 'ld_course_category' && go(link, 'CourseCategoriesScreen');

const settingsPages = new Map<string, PlainRouteName>([
  ['site-switch', 'SiteSelectionScreen'],
  ['login-information', 'LoginInfoScreen'],
  ['push-notifications', 'SettingsPushScreen'],
  ['email-preferences', 'EmailPreferencesScreen'],
  ['notification-preferences', 'NotificationPreferencesScreen'],
  ['privacy-settings', 'PrivacySettingsScreen'],
  ['blocked-users', 'BlockedUsers'],
  ['group-invites', 'GroupInviteSettingsScreen'],
  ['export-data', 'ExportDataScreen'],
  ['about', 'SettingsAboutScreen'],
  ['feedback', 'SendFeedbackScreen'],
  ['report-bug', 'ReportBugScreen'],
]);

/**
 * An id that isn't in the map, or none at all, leads to the main settings screen.
 */
const openSettings: Open = (link) => go(link, settingsPages.get(String(link.record.item_id)) ?? 'SettingsScreen');

export const pageActions: Record<string, Open> = {
  outapp: openOutside,
  inapp: openInside,
  open_page: openPage,
  open_post: openPost,
  open_app_page: openAppPage,
  open_archive: openArchive,
  open_term: openTerm,
  open_taxonomy: openTaxonomy,
  open_404: ofCore((link) =>
    isSameId(link.record.item_id, 404) ? toScreen('ContentUnavailableScreen')(link) : undefined,
  ),
  open_iap_product: ofCore((link) => go(link, 'ProductSingleScreen', { productId: link.record.item_id })),
  open_settings: ofCore(forMembers(openSettings)),
  open_reset_password: ofCore((link) => {
    const { key, login } = link.record;
    return go(link, 'ResetPasswordScreen', { key, login });
  }),
};
