/*
 * Provides the default parts of the quiz details: category scores, points against the passing
 * score, the verdict icon, the site's message, and the way to the review. The parts are
 * independent and draw from the same `result` and `quizVM`, and those that a setting or missing
 * data switches off render nothing. Category and point rows share `ScoreRow`, and the recap text
 * and the review button depend on the same setting.
 */
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { imgRenderer } from '@/content/html/renderers';
import type { RenderersProps } from '@/content/html/types';
import type { Labels } from '@/learn/labels';
import { titleTrim } from '@/lib/text';
import { AppButton } from '@/ui/buttons';
import { useTheme } from '@/ui/theme';
import { numberOf, passingPoints, percentText } from '../scores';
import type { ResultPartProps } from '../types';
import { VerdictIcon } from './VerdictIcon';

/**
 * Gives an empty list when the setting is off or `cats` is not an array. The title and the rows
 * both ask here, so a title never stands without rows.
 */
const shownCategories = ({ result: { cats }, quizVM }: ResultPartProps) =>
  quizVM.showCategoryScore && Array.isArray(cats) ? cats : [];

/**
 * Categories and scores have the same columns, so that their percentages line up. Where texts are too large for that, the
 * numbers stand below the name.
 */
function ScoreRow({ name, percent, points }: { name: string; percent: string; points?: string }) {
  const { global } = useTheme();
  const { fontScale } = useWindowDimensions();
  // Minimum widths grow with the system's font scale but do not fall below the base, even at a
  // scale of 0.85. At 1.5 the three cells need 135 + 93 + 117 = 345, so a row 335 wide wraps.
  const roomFor = (width: number) => ({ minWidth: width * Math.max(1, fontScale) });
  // Without `points` the last cell stays in place, empty. Leaving it out would let the other two
  // widen, and the percentages would no longer line up with those of the score rows.
  return (
    <View accessible style={styles.row}>
      <Text style={[global.text, styles.name, roomFor(90)]}>{name}</Text>
      <View style={[styles.percent, roomFor(62)]}>
        <Text style={[global.text, styles.grey]}>{percent}</Text>
      </View>
      <View style={[styles.points, roomFor(78)]}>
        <Text style={[global.text, styles.grey]}>{points}</Text>
      </View>
    </View>
  );
}

export const DetailCategoryTitle = (props: ResultPartProps) =>
  shownCategories(props).length > 0 && (
    <Text role="heading" style={[props.global.quizCheckTitle, styles.title]}>
      {props.t('quiz:quizCategories')}
    </Text>
  );

/**
 * The place serves as key because nothing here ensures that category names differ.
 */
export function CategoryScoreComponent(props: ResultPartProps) {
  const categories = shownCategories(props);
  if (categories.length === 0) return null;
  return (
    <View style={[props.global.bottomBorder, styles.categories]}>
      {categories.map(({ name, result }, place) => (
        <ScoreRow key={place} name={titleTrim(name)} percent={percentText(result)} />
      ))}
    </View>
  );
}

/**
 * Awarded points are cut to a whole number, so 5.8 counts as 5, in line with how `passingPoints`
 * cuts the points to reach. The percentages keep up to two decimals, unlike those of the
 * categories, which are rounded to whole numbers.
 */
export const ResultPointsComponent = ({ result, quizVM, t }: ResultPartProps) =>
  !quizVM.hideResultPoints && (
    <View>
      <ScoreRow
        name={t('quiz:quizYourScore')}
        percent={percentText(result.result, 2)}
        points={t('quiz:pointsCount', { count: Math.trunc(numberOf(result.awarded_points)) })}
      />
      <ScoreRow
        name={t('quiz:passingScore')}
        percent={percentText(result.passing_percentage, 2)}
        points={t('quiz:pointsCount', { count: passingPoints(result) })}
      />
    </View>
  );

/**
 * The icon itself carries no text, so the wrapping view names the verdict for screen readers.
 */
export const ResultIconComponent = ({ result, t }: ResultPartProps) => (
  <View role="img" aria-label={t(result.is_pass ? 'quiz:correct' : 'quiz:incorrect')} style={styles.icon}>
    <VerdictIcon isRight={result.is_pass} />
  </View>
);

/**
 * Builds one entry per heading tag, such as h1 with a bottom margin of 10, to be spread into the
 * message's tag styles.
 */
const spacedHeadings = Object.fromEntries(
  ['h1', 'h2', 'h3', 'h4', 'h5', 'h6'].map((tag) => [tag, { marginBottom: 10 }]),
);

type MessageProps = ResultPartProps & { onLinkPress: NonNullable<RenderersProps['a']>['onPress'] };

/**
 * An empty or absent message renders nothing, which also avoids an empty block with margins. The
 * `center` entry in the tag styles is what centres the text, so it must match the tag wrapped
 * around the message.
 */
export const ResultMessage = ({ result: { message }, global, colors, onLinkPress }: MessageProps) =>
  message ? (
    <HtmlRenderer
      allowedAllTags
      source={{ html: `<center>${message}</center>` }}
      baseStyle={global.text}
      tagsStyles={{
        ...spacedHeadings,
        center: { alignItems: 'center', textAlign: 'center' },
        p: { marginTop: 0, marginBottom: 10 },
        a: { color: colors.linkColor, textDecorationLine: 'none' },
      }}
      renderers={{ img: imgRenderer() }}
      renderersProps={{ a: { onPress: onLinkPress } }}
      containerStyle={styles.text}
    />
  ) : null;

export const RecapMessage = ({ quizVM, global, t }: ResultPartProps) =>
  !quizVM.btnViewQuestionHidden && <Text style={[global.resultsSubTitle, styles.text]}>{t('quiz:recap')}</Text>;

interface ButtonProps extends ResultPartProps {
  bottomSafeArea: number;
  onReviewClick: () => unknown;
  labels: Labels;
}

/**
 * The safe area is padding inside the bar, so the border and background reach the screen's edge
 * while the button stays above it.
 */
export const ReviewQuizButton = ({ quizVM, global, colors, t, bottomSafeArea, onReviewClick, labels }: ButtonProps) =>
  !quizVM.btnViewQuestionHidden && (
    <View style={[styles.bar, { borderTopColor: colors.borderColor, paddingBottom: bottomSafeArea }]}>
      <AppButton
        isSecondary
        label={t('quiz:reviewQuiz', { quiz: labels.quiz })}
        onPress={onReviewClick}
        style={styles.button}
        labelStyle={global.quizReviewButtonLabel}
      />
    </View>
  );

/**
 * The shares 6, 1.6 and 2.4 add up to 10: a row 400 wide gives the name 240, the percentage 64 and
 * the points 96. Below about 388 the percentage would fall under its minimum of 62, and `roomFor`
 * takes over.
 */
const styles = StyleSheet.create({
  title: { marginBottom: 8 },
  categories: { paddingBottom: 10, marginBottom: 10 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', paddingVertical: 8 },
  name: { flex: 6 },
  percent: { flex: 1.6, alignItems: 'flex-start' },
  points: { flex: 2.4, alignItems: 'flex-end' },
  grey: { color: '#8D8F97' },
  icon: { alignItems: 'center', marginVertical: 20 },
  text: { marginHorizontal: 30, marginBottom: 10 },
  bar: { paddingHorizontal: 20, borderTopWidth: StyleSheet.hairlineWidth },
  button: { minHeight: 40, marginVertical: 12 },
});
