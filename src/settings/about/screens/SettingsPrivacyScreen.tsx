/*
 * Shows the site's privacy policy from the settings in the store, or an empty view if there is
 * none. The screen requests nothing itself, so it changes when the store does.
 */
import { View } from 'react-native';
import { LegalPageView } from '@/auth/login/LegalPageView';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { EmptyListView } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import { SettingsPage } from '../../components/SettingsPage';

export default function SettingsPrivacyScreen(props: ScreenInputs) {
  const { t, colors } = useLook();
  const online = useOnline();
  // Only a missing page leads to the empty view. A page without content is still handed to
  // LegalPageView, together with its link.
  const page = useAppSelector(({ settings }) => settings.privacyPolicy);
  const siteUrl = useAppSelector(({ config }) => config.server_url);
  return (
    <SettingsPage {...props} title="common:privacyPolicy">
      {page ? (
        <View style={{ flex: 1, backgroundColor: colors.bodyFrontBg }}>
          <LegalPageView content={page.content?.rendered} uri={page.link} baseUrl={siteUrl} />
        </View>
      ) : (
        <EmptyListView
          online={online}
          emptyText={{ title: t('settings:noPrivacyPolicy'), icon: { fontIconName: 'file', weight: 400 } }}
        />
      )}
    </SettingsPage>
  );
}
