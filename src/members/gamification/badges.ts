import type { Badge, EarnedAchievements, EarnedPoints, EarnedRank, MemberRecord } from '@/api/records';
import { titleTrim } from '@/lib/text';
import type { ShownBadges } from '@/store/config';

export interface GamipressBadgeData {
  points: EarnedPoints[];
  ranks: EarnedRank[];
  achievements: EarnedAchievements[];
}

/** The site sends false or an empty record in the place of an empty list. */
const listed = <Item>(isShown: boolean | undefined, items: Item[] | undefined) =>
  isShown && Array.isArray(items) ? items : [];

/** What a member has earned, as far as the site shows it in one place. */
export const getGamipressBadgeData = (
  shown: ShownBadges = {},
  member: Partial<MemberRecord> = {},
): GamipressBadgeData => ({
  points: listed(shown.showPoints, member.user_points),
  ranks: listed(shown.showRanks, member.user_ranks),
  achievements: listed(shown.showAchievements, member.user_achievements),
});

/** What follows an amount, with the blank before it. */
export const nameOfAmount = ({ point, singular_name, plural_name }: EarnedPoints): string =>
  singular_name || plural_name ? ` ${titleTrim(point === 1 ? singular_name : plural_name)}` : '';

export interface ShownBadge {
  title: string;
  image?: string;
}

const toShown = ({ title, thumbnail_url }: Badge, image?: string): ShownBadge => ({
  title: titleTrim(title),
  image: thumbnail_url || image,
});

export const badgesOfRank = ({ rank, image }: EarnedRank) => (rank ? [toShown(rank, image)] : []);

export const badgesOfAchievements = ({ achievement, image }: EarnedAchievements) =>
  listed(true, achievement).map((badge) => toShown(badge, image));
