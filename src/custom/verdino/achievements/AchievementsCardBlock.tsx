/*
 * Shows a user's achievements as rows, progress cards or a grid, and leads on to the full list.
 * The block's data is split once into settings, app styles and records. That same bundle feeds the
 * chosen view and travels to the all_achievements screen, so a change to its shape affects both.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { CardsBlock } from '../kit/CardsBlock';
import { listOf } from '../kit/utils';
import type { BlockProps, VerdinoBlockData } from '../types';
import { AchievementGrid, gridItems } from './AchievementGrid';
import { AchievementProgressCard, AchievementRow, type CardProps } from './cards';
import {
  achievementsOf,
  useOpenAchievement,
  type Achievements,
  type BlockSettings,
  type UserAchievements,
} from './records';

const areaOf = ({ blockSettings }: Achievements) => ({ backgroundColor: blockSettings.block_bg_color || '#fff' });

/**
 * Call this at module level, as below: within a render it would create a new component type each
 * time and remount the cards. A column shows the first entry's achievements, whereas the grid
 * takes those of all entries.
 */
const columnOf = (Card: ComponentType<CardProps>) =>
  function AchievementColumn(block: Achievements) {
    const open = useOpenAchievement(block);
    return (
      <View style={[styles.column, areaOf(block)]}>
        {achievementsOf(block.blockData[0], block.blockSettings.per_page).map((achievement, at) => (
          <Card
            key={achievement.id ?? `at-${at}`}
            {...block}
            achievement={achievement}
            onPress={() => open(achievement)}
          />
        ))}
      </View>
    );
  };

const AchievementListView = columnOf(AchievementRow);
const AchievementCardsView = columnOf(AchievementProgressCard);
const AchievementGridView = (block: Achievements) => (
  <View style={areaOf(block)}>
    <AchievementGrid {...block} achievements={gridItems(block.blockData, block.blockSettings.per_page)} />
  </View>
);

const views = { style1: AchievementListView, style2: AchievementCardsView, style3: AchievementGridView };

export function AchievementsCardBlock({
  block: { data },
  navigation,
}: BlockProps<VerdinoBlockData<UserAchievements[]> & BlockSettings>) {
  // Whatever isn't records or styles counts as a setting, so a new setting reaches the views
  // without a change here.
  const { block_data, styles: appStyles, ...blockSettings } = data;
  // The views read fields of appStyles directly, so it must be an object even if the site sends
  // none.
  const mapData = { blockSettings, appStyles: appStyles ?? {}, blockData: listOf(block_data) };
  return (
    <CardsBlock
      // This block has no switch for "See all": giving it a label shows it.
      data={{ ...data, show_see_all: Boolean(data.see_all_translation_text) }}
      views={views}
      inputs={mapData}
      onSeeAll={() => navigation.navigate('all_achievements', { pageType: 'general', mapData })}
    />
  );
}

const styles = StyleSheet.create({ column: { gap: 14, paddingHorizontal: 16, paddingVertical: 14 } });
