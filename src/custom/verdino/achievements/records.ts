/*
 * Describes the achievement data that a block receives and holds the small rules for reading it:
 * what counts as earned, how far along it is, how many are listed and which shadow a view gets.
 * Most fields may be missing, so the readers put a fallback in place of each value they need.
 * `useOpenAchievement` takes the block's whole bundle and passes one chosen achievement on to the
 * details screen.
 */
import { useNavigator } from '../kit/links';
import { nonZeroOr, shadow } from '../kit/shadow';
import { listOf, numberOr } from '../kit/utils';
import type { AppStyleSet, Numeric, Texts, VerdinoBlockData } from '../types';

export interface AchievementStep extends Texts<'step_title' | 'step_url'> {
  count?: Numeric;
  limit?: Numeric;
  /** In percent. */
  status?: Numeric;
}

export interface AchievementRecord extends Texts<
  'achievement_title' | 'achievement_thumbnail' | 'achievement_type' | 'description' | 'congratulations_text'
> {
  id?: Numeric;
  times_earned?: Numeric;
  earned_by?: Texts<'avatar_url' | 'profile_link'>[];
  steps?: {
    steps_completion_status?: Numeric;
    total_steps_earned?: Numeric;
    total_steps?: Numeric;
    posts?: AchievementStep[];
  };
}

export type UserDetails = Texts<'user_name' | 'user_display_name' | 'user_avatar_url' | 'user_profile_link'>;
export type UserAchievements = UserDetails & { achievements?: AchievementRecord[] };
export type RingColors = Texts<'progress_bar_color_1' | 'progress_bar_color_2' | 'progress_bar_color_3'>;

export interface BlockSettings
  extends
    Omit<VerdinoBlockData, 'block_data' | 'styles'>,
    RingColors,
    Texts<'achievement_type' | 'block_bg_color' | 'text_1' | 'text_2' | 'step_icon_url'> {
  /**
   * `shadowOf` passes it on as the elevation, not as an opacity.
   */
  android_shadow_opacity?: Numeric;
  /** These four are carried along for a customer's own views; none here reads them. */
  specific_achievements?: unknown;
  specific_post?: unknown;
  text_3?: string;
  text_4?: string;
}

/** What the block hands to each of its views and screens. */
export interface Achievements {
  blockData: UserAchievements[];
  appStyles: AppStyleSet;
  blockSettings: BlockSettings;
}

/**
 * A missing count is taken as 0 and so as not earned.
 */
export const isEarned = ({ times_earned }: AchievementRecord) => numberOr(times_earned, 0) > 0;

/** In percent: by its steps, or else all or nothing. */
export const progressOf = (achievement: AchievementRecord, bySteps: boolean) =>
  bySteps ? numberOr(achievement.steps?.steps_completion_status, 0) : isEarned(achievement) ? 100 : 0;

/**
 * `at` counts from 0, so an untitled first step is called "Step 1". An empty title counts as none.
 */
export const stepName = ({ step_title }: AchievementStep, at: number) => step_title || `Step ${at + 1}`;

/** No `per_page`, a blank one and 0 all mean every achievement. */
export const achievementsOf = (entry: UserAchievements | undefined, per_page?: Numeric) =>
  listOf(entry?.achievements).slice(0, nonZeroOr(per_page, Infinity));

/** The block's settings laid over a view's own shadow. */
export const shadowOf = (
  settings: BlockSettings,
  ...[color, down, radius, opacity, elevation]: Parameters<typeof shadow>
) =>
  shadow(
    settings.overlay_color || color,
    down,
    radius,
    nonZeroOr(settings.overlay_opacity, opacity),
    nonZeroOr(settings.android_shadow_opacity, elevation),
  );

/**
 * A hook, so it has to be called while rendering; the function it returns is for later presses.
 * The user's details come from the first entry alone, and with an empty `blockData` they are all
 * undefined. Without a navigator a press does nothing.
 */
export function useOpenAchievement({ blockData, appStyles, blockSettings }: Achievements) {
  const navigation = useNavigator();
  const { user_name, user_display_name, user_avatar_url, user_profile_link } = blockData[0] ?? {};
  const userDetails = { user_name, user_display_name, user_avatar_url, user_profile_link };
  return (achievement: AchievementRecord) =>
    navigation?.navigate('achievement_details', { achievement, userDetails, appStyles, blockSettings });
}
