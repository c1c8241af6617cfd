/*
 * Checks the rules that settle whether something is open and which message it carries, with plain
 * records and no rendering. The settings hold three cases on purpose: posts with a message of
 * their own, pages that point to the usual one, and courses that aren't mentioned.
 */
import type { AccessRecord, AppSettings, DeepLinkRecord } from '@/api/records';
import { getAccess, getTQAccess, getTQAccessFromDeepLink, hasAccessHeader, PAGES } from './access';

const usual = { title: 'Members only' };
/**
 * The source "custom" counts: a message set for a kind is used only with it, otherwise the usual
 * one is.
 */
const forPosts = { source: 'custom', content: { title: 'For readers' } };
const own = { source: 'custom', content: { title: 'For you' } };
const settings: AppSettings = {
  access_controls: {
    default_restrict_message: usual,
    posts: { restrict_message: forPosts },
    pages: { restrict_message: { source: 'default' } },
  },
};
const closed = (message?: AccessRecord['restrict_message']): AccessRecord => ({
  can_access: false,
  restrict_message: message,
});

// The order of choice is the record's own message, then the one for its kind, then the usual one.
// The kind is looked up only when the record says "default"; a record with no message goes
// straight to the usual one, even for posts.
test.each([
  ['its own', closed(own), PAGES.post, own],
  ['the site’s for its kind', closed({ source: 'default' }), PAGES.post, forPosts],
  ['the site’s usual one', closed({ source: 'default' }), PAGES.page, { content: usual }],
  [
    'the usual one also where nothing is said of its kind',
    closed({ source: 'default' }),
    PAGES.course,
    { content: usual },
  ],
  ['the usual one where it names none', closed(), PAGES.post, { content: usual }],
])('something restricted has a message: %s', (_which, access, pageType, restrict_message) => {
  expect(getAccess(access, settings, pageType)).toEqual({ can_access: false, restrict_message });
});

test('nothing is restricted on a site without rules, nor what the site says nothing of', () => {
  // Without `access_controls` even a closed record is opened, and its message is dropped.
  expect(getAccess(closed(own), {}, PAGES.post)).toEqual({ can_access: true });
  expect(getAccess(undefined, settings, PAGES.post).can_access).toBe(true);
});

test('an entry of the menu is as open as what its link leads to', () => {
  const course = { id: 1, tq_access: closed(own) };
  const open = { can_access: true };
  // The entry itself is open but its link leads to a closed course, and the course wins. Only the
  // first kind embedded is looked at, so the empty post after it changes nothing.
  const item = { tq_access: open, deeplink_data: { _embedded: { course: [course], posts: [{}] } } };
  // An empty list, nothing embedded and no link data at all: none of them names a target, so each
  // counts as open.
  const links: DeepLinkRecord[] = [{ _embedded: { course: [] } }, { _embedded: {} }, {}];
  expect([item, { tq_access: closed() }, {}].map(getTQAccess)).toEqual([closed(own), closed(), open]);
  expect(links.map(getTQAccessFromDeepLink)).toEqual([open, open, open]);
});

test('a message that leaves a teaser brings its own header, except on a tab’s first screen', () => {
  const teaser = closed({ content: { show_teaser: true } });
  expect(hasAccessHeader({ params: {} }, teaser)).toBe(true);
  expect(hasAccessHeader({ params: { isMainNavigator: true } }, teaser)).toBe(false);
  // Full access outweighs the teaser, even while the message is still in the record.
  expect(hasAccessHeader({}, { ...teaser, can_access: true })).toBe(false);
  expect(hasAccessHeader({}, closed(own))).toBe(false);
});
