/*
 * Shows the full grid of achievements on a screen of its own, from the mapData that the card block
 * hands over. It gives gridItems no limit, so per_page doesn't shorten the list here.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { AchievementGrid, gridItems } from './AchievementGrid';
import { AchievementsHeader } from './AchievementsHeader';
import type { Achievements } from './records';

export function AllAchievements({ route }: { route: { params?: { mapData?: Partial<Achievements> } } }) {
  const { blockData = [], appStyles = {}, blockSettings = {} } = route.params?.mapData ?? {};
  // A type of "badge" gives the title "badges", which the header capitalises; without a type it
  // reads "Achievements".
  return (
    <View style={styles.screen}>
      <AchievementsHeader title={`${blockSettings.achievement_type || 'achievement'}s`} appStyles={appStyles} />
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <AchievementGrid achievements={gridItems(blockData)} {...{ blockData, appStyles, blockSettings }} />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: '#fff' }, content: { paddingBottom: 30 } });
