/*
 * Shows a single achievement as a whole screen: badge, times earned, text, overall progress, steps
 * and the people who have it. Everything comes from the route's params and nothing is loaded here.
 * AchievementDetails fills in what is absent, works out the progress, and passes the block's
 * settings and the site's font down to StepCard and Earners. Links to members and steps all open
 * through useOpenLink.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useOpenLink } from '../kit/links';
import { circle, Picture } from '../kit/pictures';
import { Touchable } from '../kit/Touchable';
import { useStatusBar } from '../kit/useStatusBar';
import { listOf, numberOr } from '../kit/utils';
import { VerdinoText } from '../kit/VerdinoText';
import type { AppStyleSet } from '../types';
import { AchievementsHeader } from './AchievementsHeader';
import { Badge, StepIcon } from './pictures';
import {
  progressOf,
  shadowOf,
  stepName,
  type AchievementRecord,
  type AchievementStep,
  type BlockSettings,
  type UserDetails,
} from './records';
import { CompletionRing, ProgressRing } from './rings';

/**
 * With all of these left out the screen still renders, in its fallback colours and with a count of
 * 0x.
 */
interface Params {
  achievement?: AchievementRecord;
  userDetails?: UserDetails;
  appStyles?: AppStyleSet;
  blockSettings?: BlockSettings;
}

interface Look {
  settings: BlockSettings;
  fontFamily?: string;
}

/**
 * The grey serves three purposes: the screen's fallback background, the status bar's, and the disc
 * behind a step's icon.
 */
const [BROWN, GREY_BROWN, WARM_GREY] = ['#4f3422', '#736b66', '#f7f4f2'];

/**
 * The position goes to stepName along with the step. The progress is set after the settings are
 * spread, so that no setting of that name can replace the step's own status; a step without a
 * status counts as 0.
 */
function StepCard({ step, at, settings, fontFamily }: Look & { step: AchievementStep; at: number }) {
  const openLink = useOpenLink();
  return (
    <View style={[styles.step, shadowOf(settings, '#D3D3D3', 8, 8, 0.05, 6)]}>
      <View style={styles.stepIcon}>
        <StepIcon uri={settings.step_icon_url} />
      </View>
      <View style={styles.stepTexts}>
        <VerdinoText text={stepName(step, at)} numberOfLines={2} fontFamily={fontFamily} style={styles.label} />
        <Touchable hitSlop={13} onPress={() => openLink(step.step_url)}>
          <VerdinoText text={settings.text_2 || 'Go to action'} fontFamily={fontFamily} style={styles.link} />
        </Touchable>
      </View>
      <ProgressRing {...settings} progress={numberOr(step.status, 0)} />
    </View>
  );
}

/**
 * Shows at most three pictures and sums up the rest in a bubble: five earners give three pictures
 * and "2+", while exactly three give no bubble.
 */
function Earners({ achievement, settings, fontFamily }: Look & { achievement: AchievementRecord }) {
  const openLink = useOpenLink();
  const earners = listOf(achievement.earned_by);
  // An empty list gets an invitation in place of the row, worded with the achievement's own type
  // where it has one.
  if (!earners.length) {
    const text = `People who earned this ${achievement.achievement_type || 'achievement'} will be displayed here. Be the first!`;
    return <VerdinoText text={text} fontFamily={fontFamily} style={styles.secondary} />;
  }
  // Neighbours overlap because each child gives back 15 at its end. The row's end padding of 15
  // makes up for the last child, which has no neighbour to slide under. The index can serve as
  // key, as the pictures hold no state here that would have to follow a member.
  return (
    <View style={styles.earners}>
      {earners.slice(0, 3).map(({ avatar_url, profile_link }, at) => (
        <Touchable
          key={at}
          accessibilityLabel={`Member ${at + 1}`}
          onPress={() => openLink(profile_link)}
          style={styles.overlap}
        >
          <Picture uri={avatar_url} style={styles.earner} />
        </Touchable>
      ))}
      {earners.length > 3 && (
        <View
          style={[styles.earner, styles.overlap, { backgroundColor: settings.meta_text_background_color || '#E0E0E0' }]}
        >
          <VerdinoText
            text={`${earners.length - 3}+`}
            color={settings.meta_text_color || '#757575'}
            fontFamily={fontFamily}
            style={[styles.label, styles.more]}
          />
        </View>
      )}
    </View>
  );
}

export function AchievementDetails({ route }: { route: { params?: Params } }) {
  // Defaults replace undefined only, so a caller must leave a value out rather than pass null.
  const { achievement = {}, userDetails = {}, appStyles = {}, blockSettings: settings = {} } = route.params ?? {};
  const openLink = useOpenLink();
  // Uses the same setting as the header's background, so the two match when the site has chosen a
  // colour.
  useStatusBar('dark', appStyles.nav_bar_bg_color || WARM_GREY);
  const fontFamily = appStyles.body_text?.family;
  const steps = listOf(achievement.steps?.posts);
  // One figure drives both the large ring and the choice of text: at 99 the description shows,
  // from 100 on the congratulations. The second argument says whether there are any steps to show.
  const progress = progressOf(achievement, steps.length > 0);
  return (
    <View style={[styles.screen, { backgroundColor: appStyles.bg_color || WARM_GREY }]}>
      <AchievementsHeader title={achievement.achievement_type} appStyles={appStyles} />
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <Badge uri={achievement.achievement_thumbnail} size={174} resizeMode="contain" />
        <Touchable
          onPress={() => openLink(userDetails.user_profile_link)}
          style={[styles.earned, shadowOf(settings, '#000', 4, 8, 0.05, 6)]}
        >
          <Picture uri={userDetails.user_avatar_url} style={circle(48)} />
          <VerdinoText text="Earned" fontFamily={fontFamily} style={styles.secondary} />
          <VerdinoText
            text={`${numberOr(achievement.times_earned, 0)}x`}
            fontFamily={fontFamily}
            style={styles.count}
          />
        </Touchable>
        <VerdinoText text={achievement.achievement_title} fontFamily={fontFamily} style={styles.title} />
        <VerdinoText
          text={progress < 100 ? achievement.description : achievement.congratulations_text}
          fontFamily={fontFamily}
          style={styles.secondary}
        />
        <CompletionRing {...settings} progress={progress} size={130} strokeWidth={10} />
        {steps.map((step, at) => (
          <StepCard key={at} {...{ step, at, settings, fontFamily }} />
        ))}
        <VerdinoText text="Earned by:" fontFamily={fontFamily} style={styles.label} />
        <Earners {...{ achievement, settings, fontFamily }} />
      </ScrollView>
    </View>
  );
}

/**
 * Without the const assertion both values would widen to string, which the style types don't
 * accept.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * The earned pill is positioned absolutely within the scrolled content, so it moves along with it
 * but doesn't push the badge off centre. Its radius of 32 is half its width of 64, which makes the
 * ends half circles. The bubble's text is forced to run left to right, so that "2+" isn't turned
 * round in a right-to-left language.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { alignItems: 'center', gap: 14, padding: 20, paddingBottom: 48 },
  earned: {
    position: 'absolute',
    top: 20,
    end: 20,
    width: 64,
    height: 123,
    alignItems: 'center',
    gap: 4,
    paddingTop: 8,
    borderRadius: 32,
    backgroundColor: '#fff',
  },
  count: { fontSize: 20, fontWeight: '800', color: BROWN },
  title: { fontSize: 32, fontWeight: '800', textAlign: 'center', color: BROWN },
  secondary: { fontSize: 12, textAlign: 'center', color: GREY_BROWN },
  label: { fontSize: 15, fontWeight: 'bold', color: BROWN },
  more: { writingDirection: 'ltr' },
  step: {
    height: 80,
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    borderRadius: 24,
    backgroundColor: '#fff',
  },
  stepIcon: { ...centred, ...circle(56), backgroundColor: WARM_GREY },
  stepTexts: { flex: 1, alignItems: 'flex-start', gap: 4 },
  link: { fontSize: 14, fontWeight: '600', color: '#9bb167' },
  earners: { flexDirection: 'row', paddingEnd: 15 },
  overlap: { marginEnd: -15 },
  earner: { ...centred, ...circle(48), borderWidth: 4, borderColor: '#fff' },
});
