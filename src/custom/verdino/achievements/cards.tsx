/*
 * Provides the two cards that a column of achievements can be built from: a compact row with one
 * ring, and a larger card with steps, earners and a ring for the steps. Both take their colours,
 * font and frame from lookOf and differ there only in elevation. What a press does is up to the
 * caller, through onPress.
 */
import { StyleSheet, View } from 'react-native';
import { circle, Picture } from '../kit/pictures';
import { nonZeroOr } from '../kit/shadow';
import { Touchable } from '../kit/Touchable';
import { listOf } from '../kit/utils';
import { VerdinoText } from '../kit/VerdinoText';
import { progressOf, shadowOf, stepName, type AchievementRecord, type Achievements } from './records';
import { ProgressRing, StepRings } from './rings';

/**
 * Both cards accept exactly these props, which is what lets one column component hold either.
 */
export interface CardProps extends Achievements {
  achievement: AchievementRecord;
  onPress: () => void;
}

/**
 * The block's own setting comes first, then the app's style, then a fixed colour. The title has no
 * fixed colour here and can come out undefined; rowTitle and cardTitle each name one.
 */
function lookOf({ blockSettings: settings, appStyles }: Achievements, elevation: number) {
  const fontFamily = appStyles.body_text?.family;
  return {
    frame: {
      backgroundColor: settings.bg_color || '#fff',
      borderRadius: nonZeroOr(settings.border_radius, 32),
      ...shadowOf(settings, '#4B3425', 8, 16, 0.05, elevation),
    },
    title: { fontFamily, color: settings.primary_text_color || appStyles.heading_text_color },
    meta: { fontFamily, color: settings.meta_text_color || appStyles.meta_text_color || '#736b66' },
    step: { fontFamily, color: settings.accent_color || appStyles.accent_color || '#9bb167' },
    link: { fontFamily, color: settings.cta_text_color || appStyles.accent_color || '#9bb167' },
  };
}

export function AchievementRow({ achievement, onPress, ...block }: CardProps) {
  const { blockSettings: settings } = block;
  const { achievement_thumbnail: uri, achievement_title, steps } = achievement;
  const look = lookOf(block, 3);
  // One setting replaces both radii. Without it the badge gets 1234, far more than half its 64,
  // and so is a circle. The thumbnail is 29 wide, so 50 rounds an image fully, and 14.5, exactly
  // half, turns the placeholder into a disc.
  const rounded = (radius: number) => ({ borderRadius: nonZeroOr(settings.alternate_border_radius, radius) });
  // The count of steps is left out if the achievement has none recorded; a missing number within
  // it reads as 0, as in "0/4 Steps Completed". The ring's progress and colour follow the spread
  // settings and so take precedence over settings of those names.
  return (
    <Touchable onPress={onPress} style={[styles.row, look.frame]}>
      <View style={[styles.badge, rounded(1234), { backgroundColor: settings.overlay_color || '#ede9fe' }]}>
        <Picture uri={uri} style={[styles.thumbnail, rounded(uri ? 50 : 14.5), !uri && styles.disc]} />
      </View>
      <View style={styles.texts}>
        <VerdinoText {...look.title} text={achievement_title} style={styles.rowTitle} />
        {steps ? (
          <VerdinoText
            {...look.meta}
            text={`${steps.total_steps_earned || 0}/${steps.total_steps || 0} Steps Completed`}
          />
        ) : null}
      </View>
      <ProgressRing
        {...settings}
        progress={progressOf(achievement, Boolean(steps))}
        color={settings.primary_text_color}
      />
    </Touchable>
  );
}

/** Only its link opens the achievement. */
export function AchievementProgressCard({ achievement, onPress, ...block }: CardProps) {
  const look = lookOf(block, 6);
  // The names and the rings are drawn from this same shortened list, so they stay in step. A
  // fourth step appears in neither.
  const steps = listOf(achievement.steps?.posts).slice(0, 3);
  const earners = listOf(achievement.earned_by);
  // Up to three earners are pictured, and with five the bubble says "+2". Its green is given after
  // the spread look and so replaces the meta colour. The link's touch area reaches 13 beyond its
  // text, which is small to hit by itself.
  return (
    <View style={[styles.card, look.frame]}>
      <View style={styles.texts}>
        <VerdinoText {...look.title} text={achievement.achievement_title} style={styles.cardTitle} />
        {steps.map((step, at) => (
          <View key={at}>
            <VerdinoText {...look.step} text={stepName(step, at)} numberOfLines={2} style={styles.stepName} />
            <VerdinoText {...look.meta} text={`${step.count || 0}/${step.limit || 0} Steps`} style={styles.small} />
          </View>
        ))}
        {earners.length > 0 && (
          <View style={styles.earners}>
            {earners.slice(0, 3).map(({ avatar_url }, at) => (
              <Picture key={at} uri={avatar_url} style={styles.earner} />
            ))}
            {earners.length > 3 && (
              <View style={[styles.earner, styles.bubble]}>
                <VerdinoText {...look.meta} text={`+${earners.length - 3}`} color="#9bb167" style={styles.more} />
              </View>
            )}
          </View>
        )}
        <Touchable hitSlop={13} onPress={onPress} style={styles.link}>
          <VerdinoText {...look.link} text={block.blockSettings.text_1 || 'View Progress'} style={styles.linkText} />
        </Touchable>
      </View>
      <StepRings steps={steps} colors={block.blockSettings} />
    </View>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * On a wide screen the card stops at 400 and stays centred. Earners are 24 wide and overlap by 8,
 * so each one starts 16 after the last. The bubble's text runs left to right, which keeps the plus
 * sign in front of the number.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, paddingEnd: 16 },
  badge: { ...centred, width: 64, height: 64 },
  thumbnail: { width: 29, height: 29 },
  disc: { backgroundColor: '#ccc' },
  texts: { flex: 1, gap: 5 },
  rowTitle: { fontSize: 18, fontWeight: 'bold', color: '#000000' },
  card: {
    width: '100%',
    maxWidth: 400,
    minHeight: 255,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 20,
    paddingVertical: 14,
  },
  cardTitle: { fontSize: 24, fontWeight: 'bold', color: '#4f3422' },
  stepName: { fontSize: 14, fontWeight: '600' },
  small: { fontSize: 12 },
  earners: { flexDirection: 'row', marginVertical: 2 },
  earner: { ...circle(24), marginEnd: -8, borderWidth: 1.5, borderColor: '#fff' },
  bubble: { ...centred, backgroundColor: '#E0E0E0' },
  more: { fontSize: 10, fontWeight: 'bold', writingDirection: 'ltr' },
  link: { alignSelf: 'flex-start' },
  linkText: { fontSize: 14, fontWeight: 'bold' },
});
