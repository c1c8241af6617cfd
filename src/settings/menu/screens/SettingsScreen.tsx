/*
 * Draws the settings menu, with places for custom components around the rows and the logout button
 * below them. Opening it requests the site's account tabs, and their arrival in the store changes
 * which entries useSettingsEntries marks as shown. Custom code filters the entries first, the
 * hidden ones are dropped next, and if the tabs have failed, the rows that wait for them give way
 * to a page for trying again.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { isPlatformDisabled } from '@/store/config';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { FailedPage } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { SettingsList } from '@/ui/settingsList';
import { ScrollingPage } from '../../components/SettingsPage';
import { useListLook } from '../../components/useListLook';
import { tabsActions } from '../../tabs';
import { useSettingsEntries, type SettingsEntry } from '../entries';
import { Logout } from '../Logout';

/** Asks which account settings the site offers. Returns what takes the place of their rows when that has failed. */
const useTabs = () => {
  const { requested } = useActions(tabsActions);
  const { data, loading, error } = useAppSelector((state) => state.accountSettings.tabs);
  const hasTabs = useAppSelector((state) => !isPlatformDisabled(state.settings.settings));
  const online = useOnline();
  useEffect(() => {
    // Runs when the screen opens and again whenever the connection returns, so tabs missed while
    // offline are fetched without a tap.
    if (hasTabs && online) requested();
  }, [hasTabs, online, requested]);

  // Tabs that are already there outweigh an error, so a failed refresh leaves the rows alone.
  // While offline nothing is replaced either. The spinner can therefore appear only when a new
  // attempt runs with the former error still set.
  if (data || !error || !hasTabs || !online) return undefined;
  return loading ? <SpinnerRow /> : <FailedPage onRetry={() => requested()} />;
};

/**
 * Looks back to the nearest entry with a group. For 'account', none, 'phone' it gives account,
 * account, phone, so a header comes only before the third.
 */
const groupAt = (entries: SettingsEntry[], at: number) => entries.slice(0, at + 1).findLast((one) => one.group)?.group;

export default function SettingsScreen(props: ScreenInputs) {
  const inputs = { ...useScreenProps(), ...props };
  const { t, global, colors } = inputs;
  const { listProps, itemProps } = useListLook();
  const { settingsScreenApi: api, appInitialisationApi } = getExternalCodeSetup();
  const { BeforeListComponent, AfterListComponent, SandBoxResetComponent, SandBoxReportComponent } = api;
  const { sandboxEnabled } = appInitialisationApi;
  // The filter gets the hidden entries too and runs before they are dropped, so it may change
  // shouldRender. An entry that it adds without isAwaited stays when the tabs fail.
  const filtered: SettingsEntry[] = api.settingsListFilter(useSettingsEntries(props.navigation), inputs);
  const shown = filtered.filter(({ shouldRender }) => shouldRender);
  const failure = useTabs();
  const entries = failure ? shown.filter(({ isAwaited }) => !isAwaited) : shown;
  // Reserves the height of the rows taken out, so those below hardly move: with 12 shown and 6 of
  // them awaited, it is 6 times the item size. Without a failure both lists are the same and this
  // is 0.
  const minHeight = (shown.length - entries.length) * listProps.defaultItemSize;

  return (
    <ScrollingPage {...props} title="settings:headerTitle">
      <HookComponent {...inputs} Custom={BeforeListComponent} />
      {failure && <View style={[styles.failure, { minHeight }]}>{failure}</View>}
      <SettingsList {...listProps}>
        {entries.flatMap((entry, at) => [
          at > 0 && groupAt(entries, at) !== groupAt(entries, at - 1) && <SettingsList.Header key={`group${at}`} />,
          <SettingsList.Item key={at} {...itemProps} {...entry} />,
        ])}
      </SettingsList>
      <HookComponent {...inputs} Custom={AfterListComponent} />
      {sandboxEnabled && (
        <HookComponent
          Custom={SandBoxResetComponent}
          {...{ t, global, listProps }}
          textColor={colors.textColor}
          iconColor={colors.textIconColor}
          arrowTint={itemProps.arrowTint}
        />
      )}
      <Logout />
      {sandboxEnabled && <HookComponent Custom={SandBoxReportComponent} t={t} global={global} />}
    </ScrollingPage>
  );
}

const styles = StyleSheet.create({ failure: { justifyContent: 'center', marginBottom: 20 } });
