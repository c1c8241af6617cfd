/** Which of the tabs that a site lists the app shows, and how it opens those that it has no screen for. */
import type { ProfileTab } from '@/api/records';
import { openScreen, type Target } from '@/navigation';
import type { GlyphName } from '@/ui/icons';

export interface TabIcon {
  fontIconName: GlyphName;
  weight: number;
  size?: number;
}

const icon = (fontIconName: GlyphName, size?: number): TabIcon => ({ fontIconName, weight: 400, size });

const supportedIcons = {
  documents: icon('folder-alt'),
  activities: icon('activity'),
  certificates: icon('certificate'),
  courses: icon('file-bookmark'),
  forums: icon('comments'),
  friends: icon('user-plus'),
  groups: icon('user-friends'),
  photos: icon('image'),
  videos: icon('video'),
  results: icon('file-list'),
  invites: icon('envelope-open', 24),
  xprofile: icon('user'),
  gamipress_points: icon('star'),
  badgeos_points: icon('star'),
  gamipress_ranks: icon('trophy'),
  badgeos_ranks: icon('trophy'),
  gamipress_achievements: icon('award', 24),
  badgeos_achievements: icon('award'),
  messages: icon('envelope'),
  notifications: icon('bell'),
  settings: icon('cog'),
};

export const SUPPORTED_PROFILE_TABS: readonly string[] = Object.keys(supportedIcons);

/** The app has places of its own for these. */
export const DEFAULT_IGNORED_PROFILE_TABS: readonly string[] = ['messages', 'notifications', 'settings'];

const icons = new Map(Object.entries({ ...supportedIcons, home: icon('home'), blog: icon('newspaper') }));

export const mapIcon = (tabId: string): TabIcon => icons.get(tabId) ?? icon('folder');

export const isValidCustomTab = ({ id, link }: ProfileTab): boolean => Boolean(id && link);

export type ShownTab<Tab = ProfileTab> = Tab & { isCustom: boolean };

/** The tabs that the app has a screen for, and those that it can open by their address. */
export const constructTabs = <Tab extends ProfileTab>(
  tabs: readonly Tab[] | null | undefined,
  supportedIds: readonly string[],
): ShownTab<Tab>[] =>
  (tabs ?? [])
    .filter(({ hide_in_app = false }) => hide_in_app === false)
    .map((tab) => ({ ...tab, isCustom: !supportedIds.includes(tab.id) }))
    .filter((tab) => !tab.isCustom || (isValidCustomTab(tab) && tab.user_has_access !== false));

/** The site spells this tab without the "u" that the app's own list has. */
export const isFavoriteEnabled = (tabs: readonly Pick<ProfileTab, 'id'>[] | null | undefined): boolean =>
  tabs?.some(({ id }) => id === 'favorites') ?? false;

type AttemptDeepLink = (noExternal: boolean) => (event: unknown, link: string) => unknown;

/** Opens the app's screen for the tab's address if there is one, else the site's page. */
export async function handleCustomTabNavigation(
  tab: ProfileTab,
  navigation: Target,
  attemptDeepLink: AttemptDeepLink,
  keyOf: (tab: ProfileTab) => string = ({ id }) => id,
) {
  const { link: url = '', title } = tab;
  const attempt = async () => attemptDeepLink(true)(undefined, url);
  if ((await attempt().catch(() => false)) !== false) return;
  openScreen(navigation, 'PageScreen', { url, title, hideOpenExternalButton: true }, keyOf(tab));
}
