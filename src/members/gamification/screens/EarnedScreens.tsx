/** A site runs one of two plug-ins for these; their screens differ only in the tab that they load. */
import type { AchievementRecord, PointsRecord, RankRecord } from '@/api/records';
import { useTranslation } from '@/i18n';
import { ProfileTabList } from '../../tabs/components/ProfileTabList';
import { useProfileTab, type ProfileTabInputs } from '../../tabs/useProfileTab';
import { AchievementRow, PointsRow, RankRow } from '../components/rows';

type Props = ProfileTabInputs & { tabId: string };

/**
 * Passes `index` on, unlike the other two lists, since the row itself makes the extra space above
 * the first achievement.
 */
const EnhancedAchievements = (props: Props) => {
  const { t } = useTranslation();
  return (
    <ProfileTabList<AchievementRecord>
      {...useProfileTab(props, 'profile:filterAchievements')}
      tabId={props.tabId}
      renderItem={({ item, index }) => <AchievementRow item={item} index={index} />}
      emptyText={{ title: t('achievement:noAchievements'), icon: { fontIconName: 'award-slash', weight: 200 } }}
    />
  );
};

/**
 * The space above the first row comes from the container here, as `PointsRow` doesn't know its
 * index.
 */
const Points = (props: Props) => (
  <ProfileTabList<PointsRecord>
    {...useProfileTab(props, 'profile:filterPoints')}
    tabId={props.tabId}
    renderItem={({ item }) => <PointsRow item={item} />}
    contentContainerStyle={{ paddingTop: 20 }}
  />
);

const Ranks = (props: Props) => (
  <ProfileTabList<RankRecord>
    {...useProfileTab(props, 'profile:filterRanks')}
    tabId={props.tabId}
    renderItem={({ item }) => <RankRow item={item} />}
  />
);

/**
 * Binds a screen to one tab. It is called once per export, at module level: a call during
 * rendering would make a new component type each time, and React would remount the list. `tabId`
 * follows the spread, so props can't replace it.
 */
const ofTab = (Screen: typeof Points, tabId: string) => (props: ProfileTabInputs) => (
  <Screen {...props} tabId={tabId} />
);

/**
 * These ids choose what is loaded and must equal the ids under which the profile's tabs are
 * requested and stored.
 */
export const GamipressAchievements = ofTab(EnhancedAchievements, 'gamipress_achievements');
export const BadgeosAchievements = ofTab(EnhancedAchievements, 'badgeos_achievements');
export const GamipressPoints = ofTab(Points, 'gamipress_points');
export const BadgeosPoints = ofTab(Points, 'badgeos_points');
export const GamipressRanks = ofTab(Ranks, 'gamipress_ranks');
export const BadgeosRanks = ofTab(Ranks, 'badgeos_ranks');
