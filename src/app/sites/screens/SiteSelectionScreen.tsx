/*
 * Lists the network's sub-sites for a member who is already in the app and moves to the chosen one
 * on confirmation. useSiteChoice supplies the list, the choice and the move, while SiteRow draws
 * each site. Touching a row only marks it; the footer button makes the move and is disabled while
 * the choice equals the selected site.
 */
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { GUTTER } from '@/ui/theme';
import { BackHeader } from '@/ui/header/BackHeader';
import { ScreenButtonFooter } from '@/ui/buttons/ScreenButtonFooter';
import { SiteRow } from './SiteRow';
import { useSiteChoice } from './useSiteChoice';

/** Moves a member from one sub-site of the network to another. */
const SiteSelectionScreen = ({ navigation }: ScreenInputs) => {
  const { t, colors, global } = useScreenProps(['t', 'colors', 'global']);
  const { sites, isLoading, chosen, choose, isUnchanged, move } = useSiteChoice();
  // The spinner stands above the rows on each load, also when a list is already there. The screen
  // doesn't ask for the list itself.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyBg }]}>
      <BackHeader navigation={navigation} title={t('sites:title')} />
      <ScrollView contentContainerStyle={styles.content}>
        {isLoading && <ActivityIndicator color={colors.descLightTextColor} style={styles.loading} />}
        {sites?.map((site) => (
          <SiteRow
            key={site.blog_id}
            site={site}
            isChosen={site.blog_id === chosen?.blog_id}
            onPress={() => choose(site)}
            global={global}
            textColor={colors.textColor}
            chosenTint={colors.linkColor}
            otherTint={colors.borderColorAlt}
            backgroundColor={colors.bodyFrontBg}
          />
        ))}
      </ScrollView>
      <ScreenButtonFooter
        label={t('sites:switch')}
        disabled={isUnchanged}
        onPress={move}
        colors={colors}
        global={global}
      />
    </View>
  );
};
export default SiteSelectionScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { padding: GUTTER },
  loading: { marginBottom: GUTTER },
});
