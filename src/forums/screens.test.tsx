/*
 * Tests the forums from two sides. The first group calls the functions that choose action buttons
 * with hand-made records and settings, without rendering. The second opens the app as a member
 * against a simulated site and checks what the screens show, including a request left unanswered
 * and a row drawn by custom code.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setUpOpening } from '@/app/testing/openApp';
import { setUpApp } from '@/app/testing';
import { go } from '@/app/testing/person';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService, type RouteName } from '@/navigation';
import type { Forum, ForumTopic } from '@/api/records';
import { forumActionButtons } from './forum/actionButtons';
import { topicActionButtons } from './topic/actionButtons';

/**
 * Strips only the forums prefix, which is why the report button still appears as
 * profile:filterReport in the expectations.
 */
const labels = (buttons: { label: string }[]) => buttons.map(({ label }) => label.replace('forums:', ''));

describe('what a member can do', () => {
  const on = { bbp_enable_forum_subscriptions: true, bbp_enable_favorites: true };
  // With this setting on, subscriptions depend on bbp_enable_subscriptions instead of
  // bbp_enable_forum_subscriptions.
  const legacy = { tq_enabled_legacy_email_preference: true };
  const subscribed = { action_states: { subscribed: true } };

  // byAdmin is no field of a forum: the test takes it out of the row and passes it on as the
  // user's is_admin. The row for an older site without subscriptions has the newer setting on as
  // well, to show that it is ignored there.
  test.each<[string, Partial<Forum> & { byAdmin?: boolean }, object, string[]]>([
    ['an open forum', {}, on, ['subscribe']],
    ['a forum that they follow', { ...subscribed, user_permission: { show_topics: true } }, on, ['unsubscribe']],
    ['a forum that they follow but may not read', subscribed, on, ['subscribe']],
    ['a closed forum', { is_closed: true }, on, []],
    ['a closed forum of their own site', { is_closed: true, byAdmin: true }, on, ['subscribe']],
    ['a site without subscriptions', {}, {}, []],
    ['an older site without subscriptions', {}, { ...on, ...legacy }, []],
    ['an older site with subscriptions', {}, { ...legacy, bbp_enable_subscriptions: true }, ['subscribe']],
  ])('on %s', (_where, { byAdmin, ...forum }, settings, expected) => {
    const userObject = { id: 1, is_admin: byAdmin };
    expect(labels(forumActionButtons({ forum: { id: 1, ...forum }, settings, userObject }))).toEqual(expected);
  });

  test('with a discussion that is open, and with one that is closed', () => {
    // Favorited in both cases, so the open topic offers unfavorite, and its absence from the
    // closed one is due to the closing alone.
    const topic = (open: boolean): ForumTopic => ({
      id: 1,
      can_report: true,
      action_states: { open, favorited: true },
    });
    const offered = (open: boolean) =>
      labels(topicActionButtons({ topic: topic(open), settings: on, onReport: () => {} }));
    expect(offered(true)).toEqual(['subscribe', 'unfavorite', 'profile:filterReport']);
    expect(offered(false)).toEqual(['profile:filterReport']);
  });
});

describe('in the app', () => {
  const app = setUpApp();
  // It may refer to openAsMember before that line because it runs only inside the tests, when both
  // constants are set.
  const open = async (name: RouteName, params?: object) => {
    await openAsMember();
    await go(name, params);
  };
  const openAsMember = setUpOpening(app);

  test('a tag gathers discussions from all forums under its name', async () => {
    await open('TopicsTagScreen', { tagsParam: 'greenhouse' });
    await screen.findByText('The bus stop is now a greenhouse');
    expect(screen.getAllByText('Greenhouse')).not.toHaveLength(0);
    // A discussion without the tag must be absent, or a list that ignored the tag would pass too.
    expect(screen.queryByText('Which wood lasts without paint?')).toBeNull();
  });

  test('a list whose request was never answered asks anew when it is opened again', async () => {
    // Held back before the screen opens, so that the list's first request gets no answer.
    const held = app.site.hold('GET tessarine/v1/topics', 1);
    await open('TopicsTagScreen', { tagsParam: 'greenhouse' });
    // Going back before the request has reached the site would test a list that never asked.
    await held.arrived;
    await act(async () => getNavigationService().getNavigator()?.goBack());
    // The first screen must be gone before the second visit; otherwise its title could still be on
    // display and the reopening would prove nothing.
    await waitFor(() => expect(screen.queryAllByText('Greenhouse')).toHaveLength(0));
    await act(async () => getNavigationService().navigate('TopicsTagScreen', { tagsParam: 'greenhouse' }));
    // The list appears only if the second visit sends its own request and is not put off by the
    // loading state that the first one left behind.
    expect(await screen.findByText('The bus stop is now a greenhouse')).toBeTruthy();
  });

  test('a forum that is private says so', async () => {
    // The title comes from the record in the params, so it can be shown although the forum itself
    // cannot.
    await open('ForumsSingleScreen', { forum: { id: 999, title: { rendered: 'The cellar' } } });
    await screen.findByText('Private forum');
    expect(screen.getAllByText('The cellar')).not.toHaveLength(0);
  });

  test("rows may be a customer's own", async () => {
    // The custom row receives the view model and the buttons already chosen for this member, so
    // the expected text covers both.
    getExternalCodeSetup().forumsHooksApi.setForumItemComponent(({ forum, actionButtons }) => (
      <Text>{[forum.title, forum.topicCount, ...labels(actionButtons)].join(' | ')}</Text>
    ));
    await open('HomeForumsScreen');
    expect(await screen.findByText('Soil & compost | 8 Discussions | unsubscribe')).toBeTruthy();
  });
});
