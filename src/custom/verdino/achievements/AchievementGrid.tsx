/*
 * Lays achievements out in rows of three touchable cells. gridItems first flattens the users'
 * entries into one list, and AchievementGrid then cuts that list into rows and opens the pressed
 * item. The list comes in beside the block's data, which lets the caller decide on a limit: the
 * card block passes one, the full screen doesn't.
 */
import { StyleSheet, View } from 'react-native';
import { DEVICE_WIDTH } from '@/kit';
import { nonZeroOr } from '../kit/shadow';
import { Touchable } from '../kit/Touchable';
import { chunk, numberOr } from '../kit/utils';
import { VerdinoText } from '../kit/VerdinoText';
import type { Numeric } from '../types';
import { Badge } from './pictures';
import {
  achievementsOf,
  isEarned,
  shadowOf,
  useOpenAchievement,
  type Achievements,
  type UserAchievements,
} from './records';

/**
 * The blank cells below are written for three columns, so they must change along with this number.
 */
const COLUMNS = 3;

/** The limit holds for each entry by itself. */
export const gridItems = (blockData: UserAchievements[], per_page?: Numeric) =>
  blockData
    .flatMap((entry) => achievementsOf(entry, per_page))
    .map((one) => ({ ...one, title: one.achievement_title, imageUrl: one.achievement_thumbnail }));

export function AchievementGrid({
  achievements,
  ...block
}: Achievements & { achievements: ReturnType<typeof gridItems> }) {
  const { blockSettings: settings, appStyles } = block;
  const open = useOpenAchievement(block);
  const accent = settings.accent_color || appStyles.accent_color || '#000';
  const frame = { borderRadius: nonZeroOr(settings.border_radius, 24), ...shadowOf(settings, '#000', 2, 4, 0.1, 3) };
  // A last row with one item gets blanks for columns 1 and 2, a row with two gets one for column
  // 2; otherwise space-between would push a second item to the far edge. The badge turns grey only
  // at a known count of 0: a missing count becomes NaN, which equals nothing, and leaves the
  // colour.
  return (
    <View style={styles.grid}>
      {chunk(achievements, COLUMNS).map((row, at) => (
        <View key={at} style={styles.row}>
          {row.map((item, column) => (
            <Touchable
              key={`${item.id}-${column}`}
              onPress={() => open(item)}
              style={[styles.size, styles.cell, frame, { borderColor: isEarned(item) ? accent : '#E9EBEC' }]}
            >
              <Badge uri={item.imageUrl} size={80} isGrey={numberOr(item.times_earned, NaN) === 0} />
              <VerdinoText
                text={item.title}
                numberOfLines={3}
                color={isEarned(item) ? '#4f3422' : '#7C878D'}
                style={styles.title}
              />
            </Touchable>
          ))}
          {[1, 2]
            .filter((column) => column >= row.length)
            .map((column) => (
              <View key={`blank-${column}`} style={styles.size} />
            ))}
        </View>
      ))}
    </View>
  );
}

/**
 * The 64 covers the side padding of 32 and two gaps of 16. On a width of 400 a cell is 112 wide.
 */
const styles = StyleSheet.create({
  grid: { gap: 20, paddingHorizontal: 16, paddingTop: 20, paddingBottom: 10 },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  size: { width: (DEVICE_WIDTH - 64) / COLUMNS, height: 160 },
  cell: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingHorizontal: 4,
    borderWidth: 2,
    backgroundColor: '#fff',
  },
  title: { fontSize: 14, fontWeight: 'bold', textAlign: 'center' },
});
