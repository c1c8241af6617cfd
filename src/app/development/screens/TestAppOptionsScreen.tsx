/*
 * Shows test builds two links to other developer screens and, as the footer of that list, cards
 * with values from the store. The first card holds the device token; after it comes one card for
 * each entry of the logging slice, titled with the entry's name. Both are read through selectors,
 * so a value logged while the screen is open appears on it at once. Nothing here writes to the
 * store.
 */
import { StyleSheet, Text, View } from 'react-native';
import { navigateCommand, settingsHeader, useScreenProps, useWithoutTabBar, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { SettingsList } from '@/ui/settingsList';

/**
 * A number counts as a yes-or-no flag: 1 gives "Allowed", 0 "Not allowed". A text such as
 * "granted" passes unchanged.
 */
const shown = (value: string | number) => {
  if (typeof value !== 'number') return value;
  return value === 1 ? 'Allowed' : 'Not allowed';
};

/**
 * React Native draws nothing for a null text, so a missing device token leaves its title standing
 * alone.
 */
const Card = ({ title, text }: { title: string; text: string | null }) => {
  const { colors, global } = useScreenProps(['colors', 'global']);
  return (
    <View style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}>
      <Text style={global.settingsItemTitle}>{title}</Text>
      <Text selectable style={global.textMeta}>
        {text}
      </Text>
    </View>
  );
};

/** What developers look up in a test build, and the ways to its other tools. */
const TestAppOptionsScreen = ({ navigation }: ScreenInputs) => {
  const { t, colors, global } = useScreenProps(['t', 'colors', 'global']);
  useWithoutTabBar(navigation);
  const deviceToken = useAppSelector((state) => state.firebase.deviceToken);
  const logging = useAppSelector((state) => state.logging);
  const links = [
    { title: t('developer:connected_sites'), name: 'DevelopmentSiteScreen' },
    { title: t('settings:development_session'), name: 'DevelopmentSessionScreen' },
  ] as const;
  const cards = (
    <>
      <Card title={t('settings:deviceTokenTitle')} text={deviceToken} />
      {Object.entries(logging).map(([name, value]) => (
        <Card key={name} title={name} text={shown(value)} />
      ))}
    </>
  );
  return (
    <View style={global.settingsPage}>
      <SettingsList
        borderColor={colors.borderColor}
        backgroundColor={colors.bodyFrontBg}
        listStyle={global.tabLinksContainer}
        contentContainerStyle={styles.list}
        scrollViewProps={{ contentContainerStyle: styles.page }}
        ListFooterComponent={cards}
      >
        <SettingsList.Header headerStyle={global.settingsSeparator} />
        {links.map(({ title, name }) => (
          <SettingsList.Item
            key={name}
            title={title}
            titleStyle={[global.settingsItemTitle, { color: colors.textColor }]}
            onPress={() => navigation.dispatch(navigateCommand({ name }))}
          />
        ))}
      </SettingsList>
    </View>
  );
};

/**
 * The header options hang on the component itself, so one default export carries both.
 */
export default Object.assign(TestAppOptionsScreen, { options: settingsHeader('settings:test_app_options') });

/**
 * Declared below the components that use it, which works because they read it when they render,
 * after the whole module has run.
 */
const styles = StyleSheet.create({
  page: { paddingBottom: 40 },
  list: { marginHorizontal: 20 },
  card: { marginTop: 20, marginHorizontal: 20, padding: 17, borderRadius: 12, gap: 8 },
});
