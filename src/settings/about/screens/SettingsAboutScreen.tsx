/*
 * Shows the app's versions and, below them, a row for each legal page that the site has a link
 * for. The rows come from the store's config and settings, while the core version and an optional
 * extra component come from the external code setup. Pressing a legal row puts its name into the
 * sheet state, which opens the page in a web view over the screen. Closing only turns the sheet
 * invisible and keeps the name, so title and address stay in place during the animation.
 */
import { useState } from 'react';
import { legalPages, type LegalPageName } from '@/auth/login/UserAgreementText';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { ScreenInputs } from '@/navigation';
import { isTestApp } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { isUserAdmin } from '@/store/records/isUserAdmin';
import { WebViewBottomSheet } from '@/ui/modals/WebViewBottomSheet';
import { SettingsList } from '@/ui/settingsList';
import { NAV_HEIGHT } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { ScrollingPage } from '../../components/SettingsPage';
import { useListLook } from '../../components/useListLook';

export default function SettingsAboutScreen(props: ScreenInputs) {
  const { t, global, colors } = useLook();
  const { listProps, itemProps } = useListLook();
  const config = useAppSelector((state) => state.config);
  // The link of a page decides whether it has a row, and is also the address that the sheet opens.
  const pages = useAppSelector((state) => state.settings);
  const isAdmin = useAppSelector((state) => isUserAdmin(state.user.userObject));
  const { appVersion, appInitialisationApi, settingsScreenApi } = getExternalCodeSetup();
  const { sandboxEnabled } = appInitialisationApi;
  // Rendered only while sandboxEnabled is set, and given the same list props as the rows above it.
  const { AfterAboutTabListComponent } = settingsScreenApi;
  // The page stays while its sheet slides away.
  const [sheet, setSheet] = useState<{ name: LegalPageName; visible: boolean }>();

  // The titles serve as keys, so they have to differ. The server's address is for admins only, and
  // with the sandbox enabled only in a test app: an admin with the sandbox on in any other app
  // sees three rows, not four.
  const facts = [
    { title: t('settings:version'), titleInfo: config.app_version },
    { title: t('settings:buildVersion'), titleInfo: String(config.app_version_number ?? '') },
    { title: t('settings:coreVersion'), titleInfo: appVersion },
    ...(isAdmin && (!sandboxEnabled || isTestApp()) ? [{ title: config.server_url }] : []),
  ];
  return (
    <ScrollingPage {...props} title="settings:about">
      <SettingsList {...listProps}>
        {facts.map((fact) => (
          <SettingsList.Item key={fact.title} {...itemProps} {...fact} hasNavArrow={false} />
        ))}
        <SettingsList.Header />
        {legalPages
          .filter((name) => pages[name]?.link)
          .map((name) => (
            <SettingsList.Item
              key={name}
              {...itemProps}
              title={t(`common:${name}`)}
              onPress={() => setSheet({ name, visible: true })}
            />
          ))}
      </SettingsList>
      {sandboxEnabled && (
        <HookComponent Custom={AfterAboutTabListComponent} {...{ t, itemProps, listProps, global, colors }} />
      )}
      {sheet && (
        <WebViewBottomSheet
          visible={sheet.visible}
          page={{ title: t(`common:${sheet.name}`), url: pages[sheet.name]?.link }}
          topOffset={NAV_HEIGHT}
          closeCallback={() => setSheet((last) => last && { ...last, visible: false })}
        />
      )}
    </ScrollingPage>
  );
}
