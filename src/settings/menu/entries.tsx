/*
 * Builds the rows of the settings menu, in a fixed order and with a flag for whether each is to be
 * shown. What the site's account tabs decide goes through tabRow, what features and other settings
 * decide goes through row, and the app lock brings its own entries. The conditions come from the
 * store, so the list is made anew at each render, and a tap navigates, opens a link or starts an
 * action. Hidden rows stay in the result, which lets custom code see and change them before the
 * screen drops them.
 */
import { buildStoreUrl } from '@/api';
import {
  changeLocalAuthAutoLockDuration,
  toggleLocalAuth,
  toggleLocalAuthAutoLock,
} from '@/auth/appLock/localAuthentication';
import { getLocalAuthAutoLockOptions, getLocalAuthEnableText } from '@/auth/appLock/texts';
import { getExternalCodeSetup } from '@/hooks';
import type { TextKey } from '@/i18n';
import { openLinkUrl, openScreen, openShareAppLink, type Navigation, type PlainRouteName } from '@/navigation';
import { getChannels } from '@/notifications/preferences/selectors';
import { os } from '@/platform/os';
import {
  Features,
  getAppSharing,
  isBugReportingEnabled,
  isFeatureEnabled,
  isFeedbackEnabled,
  isLinkHandlingSettingEnabled,
  isPlatformDisabled,
  isTestApp,
} from '@/store/config';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { GlyphName } from '@/ui/icons';
import type { ItemProps } from '@/ui/settingsList';
import { useLook } from '@/ui/theme/look';
import { useDeleteAccount } from '../account/useDeleteAccount';
import { useListLook } from '../components/useListLook';
import { AccountSettingsTabs } from '../tabs';

/** A row of the settings, as custom code may filter it. */
export interface SettingsEntry extends ItemProps {
  /**
   * False hides the entry without taking it out of the list, so a filter can still turn it on.
   */
  shouldRender: boolean;
  /** Neighbours of one group stand together. An entry without one joins the group before it. */
  group?: string;
  /** The site has yet to say whether it offers this. */
  isAwaited?: boolean;
}

/**
 * This is a hook, so each call must run at every render, in the same order.
 */
const useFeature = (name: string) => useAppSelector((state) => isFeatureEnabled(state)(name));

/**
 * Copies each entry and overwrites a group it may already have, so the lock's entries, which come
 * without one, end up in 'phone'.
 */
const inGroup = (group: string, entries: SettingsEntry[]) => entries.map((entry) => ({ ...entry, group }));

/**
 * Kept outside the hook so that useActions gets the same object at each render.
 */
const lockActions = { toggleLocalAuth, toggleLocalAuthAutoLock, changeLocalAuthAutoLockDuration };

/**
 * The rows depend on one another: the lock's switch needs an enrolled phone, the auto-lock switch
 * needs the lock to be on, and the durations need both switches on. Titles and switch positions
 * come from the stored state, so a switch moves for good only once its action has changed the
 * store.
 */
const useLockEntries = (): SettingsEntry[] => {
  const { t, colors } = useLook();
  const { iconOf } = useListLook();
  const actions = useActions(lockActions);
  const lock = useAppSelector((state) => state.localAuthentication);
  // Only the first supported kind counts. It picks the words of the title, and without it the
  // lock's row is hidden even if the phone says that something is enrolled.
  const kind = lock.supportedHardwareType?.[0];
  const asSwitch = { hasSwitch: true, hasNavArrow: false };
  return [
    {
      ...asSwitch,
      icon: iconOf('lock-alt'),
      title: getLocalAuthEnableText(kind, os, t),
      switchState: lock.isEnabled,
      // The action is called without arguments, so the value that the switch reports isn't passed
      // on; the same holds for the auto-lock switch.
      switchOnValueChange: () => actions.toggleLocalAuth(),
      shouldRender: lock.isEnrolled && kind !== undefined,
    },
    {
      ...asSwitch,
      icon: iconOf('stopwatch'),
      title: t('settings:autoLock'),
      switchState: lock.autoLock,
      switchOnValueChange: () => actions.toggleLocalAuthAutoLock(),
      shouldRender: lock.isEnabled,
    },
    ...getLocalAuthAutoLockOptions(t).map(({ text, duration }) => ({
      title: text,
      icon: iconOf('check', duration === lock.autoLockDuration ? colors.highlightColor : 'transparent'),
      isChosen: duration === lock.autoLockDuration,
      hasNavArrow: false,
      // The chosen duration is found by strict equality with the stored one. The others keep a
      // transparent check mark, so that all the titles stay aligned.
      onPress: () => actions.changeLocalAuthAutoLockDuration(duration),
      shouldRender: lock.isEnabled && lock.autoLock,
    })),
  ];
};

/** Every row that the settings can have, in their order. */
export const useSettingsEntries = (navigation: Navigation): SettingsEntry[] => {
  const { t, global, colors } = useLook();
  const { iconOf } = useListLook();
  const tabs = useAppSelector((state) => state.accountSettings.tabs.data);
  const settings = useAppSelector((state) => state.settings.settings);
  const user = useAppSelector((state) => state.user.userObject);
  const isViewingAs = useAppSelector((state) => Boolean(state.user.isViewingAsUserId));
  const { hasPush, hasSeparatePushSettings } = useAppSelector(getChannels);
  const sharing = useAppSelector(getAppSharing);
  // The address doubles as the condition of the rating row: without one there is nothing to open,
  // and the row is hidden.
  const storeUrl = buildStoreUrl(settings);
  const { sandboxEnabled } = getExternalCodeSetup().appInitialisationApi;
  const deletion = useDeleteAccount();

  // A site without the community platform lists no tabs. Until others have, each row is there: a late one would push
  // the next away from under the finger.
  const hasTabs = !isPlatformDisabled(settings);
  // An empty list of tabs counts as an answer, since only a missing one is awaited. From then on,
  // each row goes by its slug.
  const isAwaited = hasTabs && !tabs;
  // The fallback after ?? applies only while there are no tabs, as a false from some() is kept.
  // With tabs missing on a site that has the platform, every slug gives true; with tabs of [] each
  // gives false; without the platform and without tabs, each gives false too.
  const lists = (slug: string) => tabs?.some((tab) => tab.slug === slug) ?? hasTabs;
  // Callers may pass a link or undefined as the condition, and Boolean makes a flag of it: a store
  // address gives true, undefined gives false.
  const row = (title: TextKey, icon: GlyphName, onPress: () => unknown, isShown: unknown): SettingsEntry => ({
    title: t(title),
    icon: iconOf(icon),
    onPress,
    shouldRender: Boolean(isShown),
  });
  // The awaited flag goes on each of these rows, whatever its slug, so that the screen can take
  // them all out together when the tabs fail to load.
  const tabRow = (title: TextKey, icon: GlyphName, onPress: () => unknown, slug: string): SettingsEntry => ({
    ...row(title, icon, onPress, lists(slug)),
    isAwaited,
  });
  // Accepts only routes that need no parameters. The blocked users' screen wants the user, so it
  // has a function of its own.
  const to = (route: PlainRouteName) => () => openScreen(navigation, route);
  const toBlockedUsers = () => openScreen(navigation, 'BlockedUsers', { user });
  const { loginInfo, notificationPreferences, privacy, blockedMembers, groupInvite, exportData, deleteAccount } =
    AccountSettingsTabs;

  // Some rows call hooks right inside this list, so none may be put behind a condition; use
  // shouldRender instead. For the same reason useFeature stands before sharing?.link in the
  // sharing row: the other way round, the hook would be skipped whenever there is no link.
  // Deleting the account is also offered where the site has no platform, as no tab could announce
  // it there.
  return [
    ...inGroup('account', [
      tabRow('settings:loginInfo', 'user-card', to('LoginInfoScreen'), loginInfo),
      tabRow('settings:notificationPreferences', 'bell', to('NotificationPreferencesScreen'), notificationPreferences),
      row('settings:pushNotifications', 'mobile', to('SettingsPushScreen'), hasPush && hasSeparatePushSettings),
      tabRow('settings:privacySettings', 'lock', to('PrivacySettingsScreen'), privacy),
      tabRow('settings:blockedUsers', 'user-slash', toBlockedUsers, blockedMembers),
      tabRow('settings:groupInviteSettings', 'users', to('GroupInviteSettingsScreen'), groupInvite),
      tabRow('settings:exportData', 'cloud-download', to('ExportDataScreen'), exportData),
    ]),
    ...inGroup('phone', [
      row('settings:sites', 'exchange', to('SiteSelectionScreen'), useFeature(Features.MULTISITE)),
      row(
        'settings:link_handling',
        'globe',
        to('SettingsLinkHandlingScreen'),
        useAppSelector(isLinkHandlingSettingEnabled),
      ),
      ...useLockEntries(),
    ]),
    ...inGroup('app', [
      row('settings:sendFeedback', 'comment-square-dots', to('SendFeedbackScreen'), useAppSelector(isFeedbackEnabled)),
      row('settings:report', 'bug', to('ReportBugScreen'), useAppSelector(isBugReportingEnabled)),
      row('settings:rate', 'star', () => openLinkUrl(storeUrl), storeUrl),
      row(
        'settings:share',
        'share',
        () => sharing && openShareAppLink(sharing),
        useFeature(Features.SHAREAPPLINK) && sharing?.link,
      ),
      row('settings:about', 'info', to('SettingsAboutScreen'), true),
      row('settings:test_app_options', 'code', to('TestAppOptionsScreen'), isTestApp() && !sandboxEnabled),
    ]),
    {
      group: 'deletion',
      title: t('settings:deleteAccount'),
      titleStyle: [global.settingsItemTitle, { color: colors.warningColor }],
      icon: iconOf('trash', colors.warningColor),
      hasNavArrow: false,
      onPress: deletion.ask,
      loading: deletion.isDeleting,
      // While viewing as somebody else, it is unclear who'd go.
      shouldRender: (lists(deleteAccount) || !hasTabs) && !isViewingAs,
    },
  ];
};
