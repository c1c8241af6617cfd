/*
 * Chooses between the push switches and the preferences form, and runs the form's screen with its
 * header, tabs and pager. The form's state lives in `Preferences`, above the pages, and the save
 * button follows from it. That button takes a detour: an effect puts its render function into the
 * route's parameters, and the header draws what it finds there. Tabs come from the store after a
 * request at mount, and until then the form stands alone.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { isColorDark } from '@/lib/colors';
import { titleTrim } from '@/lib/text';
import { useDeeplinkClickHandler, type ScreenInputs } from '@/navigation';
import { Pager, type PagerRef } from '@/platform/pager';
import { tabsActions } from '@/settings/tabs';
import { useAppSelector } from '@/store/react/useAppSelector';
import { SegmentedFilter } from '@/ui/filters';
import { BackHeader } from '@/ui/header/BackHeader';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { PushSettingsScreen } from '../../pushSettings/PushSettingsScreen';
import { NotificationSubscriptionsTab } from '../../subscriptions/components/NotificationSubscriptionsTab';
import { NotificationPreferencesForm } from '../components/NotificationPreferencesForm';
import { getChannels, getPreferenceTabs } from '../selectors';
import { usePreferencesForm } from '../usePreferencesForm';

type Props = ScreenInputs<'NotificationPreferencesScreen'>;

const HeaderRight = ({ isBusy, onSave }: { isBusy: boolean; onSave?: () => void }) => {
  const { global, t } = useLook();
  // A running save or link keeps the button visible even where there is nothing to save by hand.
  if (!isBusy && !onSave) return null;
  return (
    <HeaderTextButton
      label={t('profile:save')}
      isBusy={isBusy}
      activeOpacity={0.2}
      hitSlop={12}
      onPress={onSave}
      textStyle={global.headerText}
    />
  );
};

/** The form, and beside it the subscriptions where the site lists both. */
const Preferences = ({ navigation, route, title }: Props & { title: string }) => {
  const { global, colors } = useLook({});
  const dispatch = useDispatch();
  const channels = useAppSelector(getChannels);
  const tabs = useAppSelector(getPreferenceTabs) ?? [];
  // Held here and not in the form component, because that is mounted anew when the tabs arrive and
  // the form moves into the pager. Pending changes survive the move.
  const form = usePreferencesForm(channels.isLegacy);
  useEffect(() => void dispatch(tabsActions.requested()), [dispatch]);

  const pager = useRef<PagerRef>(null);
  const [page, setPage] = useState(0);
  const [showsSubscriptions, setShowsSubscriptions] = useState(false);
  // Set during render, and guarded so that it happens once. The subscriptions are first mounted
  // when their page is opened, and stay mounted after that when somebody turns back.
  if (!showsSubscriptions && tabs[page]?.slug === 'subscriptions') setShowsSubscriptions(true);
  // A tap on a segment has to move the pager too, while a swipe reports its page through
  // `onPageSelected`.
  const turnTo = (next: number) => {
    setPage(next);
    pager.current?.setPage(next, false);
  };

  const { attemptDeepLink, loadingDeepLink } = useDeeplinkClickHandler(navigation);
  // On a site with channel choosers, saving happens without the button, so it doesn't show as busy
  // there.
  const isBusy = Boolean(loadingDeepLink) || (channels.isLegacy && form.isSaving);
  // The button belongs to the legacy form on the first page. `form.submit` keeps its identity
  // between renders, which the callback below relies on.
  const onSave = channels.isLegacy && page === 0 ? form.submit : undefined;
  // Must stay the same function while nothing changes. A new one at each render would set the
  // parameters, which renders again, without end.
  const renderHeaderRight = useCallback(() => <HeaderRight {...{ isBusy, onSave }} />, [isBusy, onSave]);
  const inRoute = route.params?.renderHeaderRight;
  // Also when a link opens the screen again, which replaces its parameters.
  useEffect(() => {
    // After this the route holds the current function, the comparison finds both equal, and the
    // effect rests until the button changes.
    if (inRoute !== renderHeaderRight) navigation.setParams({ renderHeaderRight });
  }, [navigation, inRoute, renderHeaderRight]);

  // Even a single tab brings the pager, but swiping needs more than one.
  const hasTabs = tabs.length > 0;
  const formPage = <NotificationPreferencesForm form={form} channels={channels} />;
  return (
    <>
      <BackHeader {...{ navigation, title }} hasBorder={!hasTabs} headerRight={inRoute?.()} />
      {hasTabs ? (
        <>
          <View style={[styles.tabs, global.bottomBorder, { backgroundColor: colors.headerBg }]}>
            <View style={styles.segments}>
              <SegmentedFilter
                filters={tabs.map(({ name }, value) => ({ value, label: titleTrim(name) }))}
                selectedFilter={page}
                filterClickCallBack={turnTo}
                headerIsDark={isColorDark(colors.headerBg)}
              />
            </View>
          </View>
          <Pager ref={pager} onPageSelected={setPage} scrollEnabled={tabs.length > 1}>
            <View key="form" style={styles.page}>
              {formPage}
            </View>
            <View key="subscriptions" style={styles.page}>
              {showsSubscriptions && (
                <NotificationSubscriptionsTab navigation={navigation} openLink={attemptDeepLink(false)} />
              )}
            </View>
          </Pager>
        </>
      ) : (
        formPage
      )}
    </>
  );
};

export default function NotificationPreferencesScreen(props: Props) {
  const { navigation, route } = props;
  const { global, t } = useLook({});
  // On a legacy site with the platform, `SettingsPushScreen` leads to the push switches and
  // `EmailPreferencesScreen` to the form.
  const { hasPlatform, hasSeparatePushSettings } = useAppSelector(getChannels);
  // Without the community platform the site has no other preferences.
  const showsPushSwitches = !hasPlatform || (hasSeparatePushSettings && route.name.startsWith('SettingsPushScreen'));
  // An empty label also falls back to the translated title.
  const title = route.params?.item?.label || t('settings:notificationPreferences');
  return (
    <View style={global.settingsPage}>
      {showsPushSwitches ? (
        <>
          <BackHeader navigation={navigation} title={title} />
          <PushSettingsScreen {...props} />
        </>
      ) : (
        <Preferences {...props} title={title} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { alignItems: 'center', paddingHorizontal: GUTTER, paddingTop: 4, paddingBottom: 12 },
  segments: { width: '100%', maxWidth: 500 },
  page: { flex: 1 },
});
