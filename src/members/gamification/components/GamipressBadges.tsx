/*
 * Shows points, ranks and achievements as rows of small chips, and makes the ranks and
 * achievements lead to their profile tabs. Points, Ranks and Achievements turn site records into
 * titles and images and leave the drawing to Chips. GamipressBadges puts them together: it first
 * works out which badges there really are, then wraps those of each linked kind in a single
 * BadgesLink, so that a press on any chip of that kind opens the same tab.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import type { EarnedAchievements, EarnedPoints, EarnedRank } from '@/api/records';
import type { Id } from '@/lib/id';
import { openScreen, type Target } from '@/navigation';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { AppImage } from '@/ui/images';
import { useActionOfCard } from '@/ui/react/cardActions';
import { useLook, type Look } from '@/ui/theme/look';
import { badgesOfAchievements, badgesOfRank, nameOfAmount, type GamipressBadgeData, type ShownBadge } from '../badges';

interface ChipLook extends Look {
  containerStyle?: StyleProp<ViewStyle>;
  itemStyle?: StyleProp<ViewStyle>;
}

/** A row of chips; without any it isn't there. */
const Chips = ({
  badges,
  isLink,
  containerStyle,
  itemStyle,
  ...look
}: ChipLook & { badges: ShownBadge[]; isLink?: boolean }) => {
  // Comes before the check for an empty list, because hooks have to run in the same order on every
  // render.
  const { global, colors } = useLook(look);
  if (!badges.length) return null;
  const ground = { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor };
  return (
    <View style={[styles.row, containerStyle]}>
      {badges.map(({ title, image }, at) => (
        <View key={at} style={[styles.chip, ground, !image && styles.plain, itemStyle]}>
          {image ? <AppImage source={{ uri: image }} resizeMode="cover" style={styles.image} /> : null}
          <Text numberOfLines={1} style={[global.textMeta, styles.title, isLink && { color: colors.highlightColor }]}>
            {title}
          </Text>
        </View>
      ))}
    </View>
  );
};

/**
 * With point 5 and the plural name "Points" the title is "5 Points"; the blank comes from
 * nameOfAmount. A missing amount is shown as 0. isLink isn't set, so the title keeps its ordinary
 * colour.
 */
export const Points = ({ data, ...look }: ChipLook & { data: EarnedPoints[] }) => (
  <Chips {...look} badges={data.map((one) => ({ image: one.image, title: `${one.point ?? 0}${nameOfAmount(one)}` }))} />
);

/**
 * Each record gets its own row. One without a rank gives an empty list, for which Chips draws
 * nothing.
 */
export const Ranks = ({ data, ...look }: ChipLook & { data: EarnedRank[] }) =>
  data.map((record, at) => <Chips key={at} {...look} isLink badges={badgesOfRank(record)} />);

/**
 * One record can hold several badges, and these share a row.
 */
export const Achievements = ({ data, ...look }: ChipLook & { data: EarnedAchievements[] }) =>
  data.map((record, at) => <Chips key={at} {...look} isLink badges={badgesOfAchievements(record)} />);

interface LinkProps {
  badges: ShownBadge[];
  onPress: () => void;
  children: ReactNode;
}

const BadgesLink = ({ badges, onPress, children }: LinkProps) => {
  // The titles are joined into one label, such as "Early bird, Good neighbour", and registered
  // with the same handler as the link. A list row that is a button can hide the links inside it
  // from a screen reader, which leaves the card's own actions as the way to them.
  useActionOfCard(badges.map(({ title }) => title).join(', '), onPress);
  return (
    // A link, since it stands inside rows that are buttons.
    <DebouncedTouchable accessibilityRole="link" onPress={onPress} style={styles.link}>
      {children}
    </DebouncedTouchable>
  );
};

/**
 * itemStyle is left out, and containerStyle goes to the outer column alone. It is taken out of
 * `look` below, since the chip rows would otherwise apply it a second time.
 */
interface Props extends Omit<ChipLook, 'itemStyle'> {
  user: { id?: Id };
  navigation: Target;
  badges?: Partial<GamipressBadgeData>;
}

/** What a member has earned, in small: beside their posts and in lists of members. */
export const GamipressBadges = ({ user, navigation, badges = {}, containerStyle, ...look }: Props) => {
  const { points = [], ranks = [], achievements = [] } = badges;
  // These flat lists decide what is shown and named, while the components below get the records
  // and flatten them again. A record without a badge therefore leaves no empty link behind.
  const earnedRanks = ranks.flatMap(badgesOfRank);
  const earnedAchievements = achievements.flatMap(badgesOfAchievements);
  if (!points.length && !earnedRanks.length && !earnedAchievements.length) return null;

  // Returns the press handler for a tab, so calling it during render doesn't navigate.
  const open = (tab: 'ProfileGamipress_achievements' | 'ProfileGamipress_ranks') => () =>
    openScreen(navigation, tab, { user });
  return (
    <View style={[styles.column, containerStyle]}>
      <Points {...look} data={points} />
      {earnedAchievements.length + earnedRanks.length > 0 && (
        <View style={styles.row}>
          {earnedAchievements.length > 0 && (
            <BadgesLink badges={earnedAchievements} onPress={open('ProfileGamipress_achievements')}>
              <Achievements {...look} data={achievements} />
            </BadgesLink>
          )}
          {earnedRanks.length > 0 && (
            <BadgesLink badges={earnedRanks} onPress={open('ProfileGamipress_ranks')}>
              <Ranks {...look} data={ranks} />
            </BadgesLink>
          )}
        </View>
      )}
    </View>
  );
};

/**
 * The numbers of a chip belong together: an image of 22 in a minimum height of 26 leaves 2 above
 * and below, the same as paddingStart. `plain` widens that to 9, equal to paddingEnd, and has to
 * come after `chip` in the style list to take effect.
 */
const styles = StyleSheet.create({
  column: { gap: 6 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  link: { flexShrink: 1, gap: 6 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    gap: 5,
    minHeight: 26,
    paddingStart: 2,
    paddingEnd: 9,
    borderRadius: 15,
    borderWidth: StyleSheet.hairlineWidth,
  },
  plain: { paddingStart: 9 },
  image: { width: 22, height: 22, borderRadius: 11 },
  title: { flexShrink: 1 },
});
