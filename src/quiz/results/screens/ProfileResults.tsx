/*
 * Lists the member's quiz attempts in a tab of the profile. `useProfileTab` supplies what
 * `ProfileTabList` needs to load and show them, and each item becomes an `AttemptRow` with a ring
 * for the percentage, the date, the quiz's title, the score and the points. Rows take their
 * language from the store and their wording from the site's labels, so the attempt is all that has
 * to be passed in.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { QuizAttempt } from '@/api/records';
import { useCompleteLabels } from '@/learn/labels';
import { ProgressCircle, TRACK_COLOR } from '@/learn/tree/components/ProgressCircle';
import { formatDate } from '@/lib/dates';
import { titleTrim } from '@/lib/text';
import { ProfileTabList } from '@/members/tabs/components/ProfileTabList';
import { useProfileTab } from '@/members/tabs/useProfileTab';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { TextDot } from '@/ui/labels/TextDot';
import { FontWeights, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { numberOf, percentText } from '../scores';

function AttemptRow({ attempt }: { attempt: QuizAttempt }) {
  const { t, global, colors } = useLook();
  const labels = useCompleteLabels();
  const language = useAppSelector(({ config }) => config.language);
  // A missing or unreadable result counts as 0. The ring's colour goes by this unrounded number,
  // and 50 is already green: 49.6 has a red ring although its text is rounded to 50%.
  const percent = numberOf(attempt.result);
  // `??` replaces only missing values, so a score of 0 still reads 0 and an absent one leaves a
  // gap in the text.
  const score = { points: attempt.score ?? '', total: attempt.count ?? '', question: labels.question };
  return (
    <View accessible style={styles.row}>
      <View style={styles.ring}>
        <ProgressCircle
          size={54}
          thickness={3}
          progress={percent}
          unfilledColor={TRACK_COLOR}
          progressColor={percent < 50 ? '#E80C42' : '#1AC13C'}
        />
        <Text style={[global.itemMeta, styles.percent, { color: colors.textColor }]}>{percentText(percent)}</Text>
      </View>
      <View style={[styles.texts, global.bottomBorder]}>
        <Text style={global.itemMeta}>{formatDate(language, false, 'L')(attempt.Date)}</Text>
        <Text style={global.widgetItemTitle}>{titleTrim(attempt.quiz?.post_title)}</Text>
        <View style={styles.line}>
          <Text style={global.itemMeta}>{t('profile:score', score)}</Text>
          <TextDot color={colors.descLightTextColor} />
          <Text style={global.itemMeta}>
            {`${t('profile:points')}: ${attempt.awarded_points ?? ''}/${attempt.possible_points ?? ''}`}
          </Text>
        </View>
      </View>
    </View>
  );
}

/**
 * Defined outside the component, so the list gets the same function on each render. It returns an
 * element instead of calling `AttemptRow`, because the row uses hooks and must be a component of
 * its own.
 */
const renderItem = ({ item }: { item: QuizAttempt }) => <AttemptRow attempt={item} />;

/** Every quiz attempt of the member who is logged in. */
export default function ProfileResults(props: ScreenInputs<'ProfileResults'>) {
  const { t } = useLook();
  // The hook's values are spread first, so the props written after them win where names coincide.
  // The hook is called on every render without a condition, as hooks require.
  return (
    <ProfileTabList
      {...useProfileTab(props, 'profile:filterResults')}
      tabId="results"
      renderItem={renderItem}
      emptyText={{ title: t('empty:resultsTitle'), icon: { fontIconName: 'file-list', weight: 400 } }}
    />
  );
}

/**
 * `percent` is absolute to lie over the ring, whose container centres it. `texts` takes the
 * remaining width and carries the bottom border, so the line between rows starts beside the ring
 * and not below it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingStart: GUTTER },
  ring: { alignItems: 'center', justifyContent: 'center' },
  percent: { position: 'absolute', fontWeight: FontWeights.semiBold },
  texts: { flex: 1, gap: 3, paddingVertical: 14, paddingEnd: GUTTER },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
});
