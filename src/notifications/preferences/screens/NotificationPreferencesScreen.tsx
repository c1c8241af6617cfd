import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { isColorDark } from '@/lib/colors';
import type { ScreenInputs } from '@/navigation';
import { Pager, type PagerRef } from '@/platform/pager';
import { tabsActions } from '@/settings/tabs';
import { useAppSelector } from '@/store/react/useAppSelector';
import { SegmentedFilter } from '@/ui/filters';
import { BackHeader } from '@/ui/header/BackHeader';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { PushSettingsScreen } from '../../pushSettings/PushSettingsScreen';
import { NotificationSubscriptionsTab } from '../../subscriptions/components/NotificationSubscriptionsTab';
import { NotificationPreferencesForm } from '../components/NotificationPreferencesForm';
import { getChannels, getPreferenceTabs } from '../selectors';
import { usePreferencesForm, type PreferencesForm } from '../usePreferencesForm';

const SaveButton = ({ isSaving, submit }: PreferencesForm) => {
  const { global, colors, t } = useLook({});
  if (isSaving) return <ActivityIndicator color={colors.headerIconColor} />;
  return (
    <TouchableOpacity accessibilityRole="button" hitSlop={12} onPress={submit}>
      <Text style={global.headerText}>{t('profile:save')}</Text>
    </TouchableOpacity>
  );
};

/** The form, and beside it the subscriptions where the site lists both. */
const Preferences = ({ navigation, title }: Pick<ScreenInputs, 'navigation'> & { title: string }) => {
  const { global, colors } = useLook({});
  const dispatch = useDispatch();
  const channels = useAppSelector(getChannels);
  const tabs = useAppSelector(getPreferenceTabs) ?? [];
  const form = usePreferencesForm(channels.isLegacy);
  useEffect(() => void dispatch(tabsActions.requested()), [dispatch]);

  const pager = useRef<PagerRef>(null);
  const [page, setPage] = useState(0);
  const [showsSubscriptions, setShowsSubscriptions] = useState(false);
  if (!showsSubscriptions && tabs[page]?.slug === 'subscriptions') setShowsSubscriptions(true);
  const turnTo = (next: number) => {
    setPage(next);
    pager.current?.setPage(next, false);
  };

  const hasTabs = tabs.length > 0;
  const formPage = <NotificationPreferencesForm form={form} channels={channels} />;
  return (
    <>
      <BackHeader
        {...{ navigation, title }}
        hasBorder={!hasTabs}
        headerRight={channels.isLegacy && page === 0 && <SaveButton {...form} />}
      />
      {hasTabs ? (
        <>
          <View style={[styles.tabs, global.bottomBorder, { backgroundColor: colors.headerBg }]}>
            <View style={styles.segments}>
              <SegmentedFilter
                filters={tabs.map(({ name }, value) => ({ value, label: name }))}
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
              {showsSubscriptions && <NotificationSubscriptionsTab navigation={navigation} />}
            </View>
          </Pager>
        </>
      ) : (
        formPage
      )}
    </>
  );
};

export default function NotificationPreferencesScreen(props: ScreenInputs) {
  const { navigation, route } = props;
  const { global, t } = useLook({});
  const { hasSeparatePushSettings } = useAppSelector(getChannels);
  const title = route.params?.item?.label || t('settings:notificationPreferences');
  return (
    <View style={global.settingsPage}>
      {hasSeparatePushSettings && route.name.startsWith('SettingsPushScreen') ? (
        <>
          <BackHeader navigation={navigation} title={title} />
          <PushSettingsScreen {...props} />
        </>
      ) : (
        <Preferences navigation={navigation} title={title} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { alignItems: 'center', paddingHorizontal: GUTTER, paddingTop: 4, paddingBottom: 12 },
  segments: { width: '100%', maxWidth: 500 },
  page: { flex: 1 },
});
