import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { AppSettings } from '@/api/records';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { changeAppSite } from '@/store/slices/sites';
import { GUTTER } from '@/ui/theme';
import { BackHeader } from '@/ui/header/BackHeader';
import { ScreenButtonFooter } from '@/ui/buttons/ScreenButtonFooter';
import { CheckBoxListItem } from './CheckBoxListItem';

const isPrimary = ({ type }: { type?: string }) => type === 'primary';

const sectionsOf = ({ connected_sites: sites }: AppSettings) => {
  const primary = Array.isArray(sites) ? sites.find(isPrimary) : undefined;
  if (!sites || !primary) return [];
  return [
    { title: 'developer:primary_site' as const, sites: [primary] },
    { title: 'developer:secondary_site' as const, sites: sites.filter((site) => site !== primary) },
  ];
};

/** Moves a test app between the sites that its owner has connected. */
const DevelopmentSiteScreen = ({ navigation }: ScreenInputs) => {
  const { t, colors, global } = useScreenProps(['t', 'colors', 'global']);
  const dispatch = useDispatch();
  const currentUrl = useAppSelector((state) => state.config.server_url);
  const settings = useAppSelector((state) => state.settings.settings);
  const isSwitching = useAppSelector((state) => state.sites.newSiteConfig?.loading === true);
  const [url, setUrl] = useState(currentUrl);

  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <BackHeader navigation={navigation} title={t('developer:connected_sites')} />
      <ScrollView contentContainerStyle={styles.content}>
        {sectionsOf(settings).map(({ title, sites }) => (
          <View key={title} style={styles.section}>
            <Text role="heading" style={[global.sectionHeader, styles.title]}>
              {t(title)}
            </Text>
            {sites.map((site) => (
              <CheckBoxListItem
                key={site.url}
                title={site.label ?? site.url}
                isSelected={site.url === url}
                onPress={() => setUrl(site.url)}
                colors={colors}
                global={global}
              />
            ))}
            {sites.length === 0 && (
              <View style={[styles.none, { backgroundColor: colors.bodyBg }]}>
                <Text style={global.textMeta}>You have not connected any secondary sites</Text>
              </View>
            )}
          </View>
        ))}
      </ScrollView>
      <ScreenButtonFooter
        label={t('developer:switch_connection')}
        disabled={url === currentUrl || isSwitching}
        loading={isSwitching}
        onPress={() => dispatch(changeAppSite({ serverUrl: url }))}
        colors={colors}
        global={global}
      />
    </View>
  );
};
export default DevelopmentSiteScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { padding: GUTTER },
  section: { marginBottom: GUTTER },
  title: { marginBottom: GUTTER / 2 },
  none: { padding: GUTTER, borderRadius: 12 },
});
