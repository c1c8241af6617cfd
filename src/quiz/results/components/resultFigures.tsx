/*
 * Shows the figures that accompany the score ring: how many answers were correct, the member's
 * score beside the average, and the time taken. Each part checks its own setting in `quizVM` and
 * renders nothing when it is switched off. The count and the time also need their data in
 * `result`.
 */
import { StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { inSentence } from '@/i18n';
import type { Labels } from '@/learn/labels';
import { formatHhMmSs } from '@/lib/clockTimes';
import { FontWeights } from '@/ui/theme';
import { answersOf, numberOf, percentText } from '../scores';
import type { ResultPartProps } from '../types';
import { AVERAGE_OPACITY, type Styled } from './resultStyles';

interface CountProps extends ResultPartProps {
  labels: Labels;
  correctAnswers: number;
}

/**
 * The total is the number of entries in `answers`, not of the quiz's questions. Without `answers`
 * the line is left out instead of reading "0 of 0".
 */
export function ResultCorrectCount({ quizVM, global, labels, correctAnswers, result, t }: CountProps) {
  if (quizVM.hideResultCorrectQuestion || !result.answers) return null;
  const total = answersOf(result).length;
  return (
    <Text style={[global.resultsSubTitle, looks.count]}>
      {t('quiz:correctCount', { correct: correctAnswers, total, questions: inSentence(labels.questions) })}
    </Text>
  );
}

export function AverageResult(props: ResultPartProps & Styled & { progressColor: string }) {
  const { quizVM, global, colors, styles, progressColor, t, result } = props;
  if (!quizVM.showAverageResult) return null;
  // A plain function called while rendering, not a component, so it must not use hooks. It rounds
  // to one decimal: 7.14 reads 7.1%.
  const row = (dot: ViewStyle, label: string, percent: unknown) => (
    <View accessible style={styles.stats}>
      <View style={[looks.dot, dot]} />
      <Text style={[global.text, looks.label]}>{label}</Text>
      <Text style={[global.text, looks.value]}>{percentText(percent, 1)}</Text>
    </View>
  );
  // Repeats the colour and opacity of the average's ring in `ArcContent`, so that the dot works as
  // its legend. Both have to change together.
  const faint = { backgroundColor: colors.successColor, opacity: AVERAGE_OPACITY };
  return (
    <View style={looks.averages}>
      {row({ backgroundColor: progressColor }, t('quiz:yourScore'), result.result)}
      {result.average_result !== undefined && row(faint, t('quiz:averageScore'), result.average_result)}
    </View>
  );
}

export function ResultQuizTime({ quizVM, global, colors, t, result }: ResultPartProps) {
  // The comparison is with undefined, so a time of 0 is still shown.
  if (quizVM.hideResultQuizTime || result.time === undefined) return null;
  return (
    <View accessible style={[looks.time, { borderTopColor: colors.borderColor }]}>
      <Text style={global.quizQuestionStatus}>{t('quiz:yourTime')}</Text>
      <Text style={global.resultTitle}>{formatHhMmSs(numberOf(result.time))}</Text>
    </View>
  );
}

/**
 * `label` takes the spare width of its row, which pushes the percentages to the end and aligns
 * them with each other.
 */
const looks = StyleSheet.create({
  count: { marginTop: 20 },
  averages: { alignSelf: 'center', minWidth: 210, marginTop: 16 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  label: { flexGrow: 1, flexShrink: 1 },
  value: { fontWeight: FontWeights.bold },
  time: { alignItems: 'center', gap: 4, marginTop: 20, paddingTop: 20, borderTopWidth: StyleSheet.hairlineWidth },
});
