/*
 * Draws the score ring of a quiz result and the figures inside it. `CircleProgressResult` is the
 * outer ring and lays its children over itself, while `ArcContent` is made to fill that space with
 * the score and, if the quiz shows it, the average. Both take percentages and divide them by 100
 * for `ProgressRing`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ProgressRing } from '@/ui/playback/ProgressRing';
import { FontWeights, useTheme } from '@/ui/theme';
import { numberOf, roundTo } from '../scores';
import type { ResultPartProps } from '../types';
import { AVERAGE_OPACITY } from './resultStyles';

interface RingProps {
  size: number;
  /** The ring's thickness. */
  width: number;
  /** In percent. */
  progress: number;
  progressColor: string;
  unfilledColor: string;
  children?: ReactNode;
}

/**
 * The children lie in an absolute layer over the ring, so the ring's `size` alone sets the space
 * taken, however large the content is.
 */
export const CircleProgressResult = ({ width, progress, progressColor, children, size, unfilledColor }: RingProps) => (
  <View>
    <ProgressRing
      isRounded
      {...{ size, unfilledColor }}
      thickness={width}
      progress={progress / 100}
      color={progressColor}
    />
    <View style={StyleSheet.absoluteFill}>{children}</View>
  </View>
);

/** The score in the middle of the ring, and the average as a second ring inside it. */
export function ArcContent({
  result,
  quizVM,
  t,
  size,
}: Pick<ResultPartProps, 'result' | 'quizVM' | 't'> & { size: number }) {
  const { global, colors, calcFontSize } = useTheme();
  const score = roundTo(result.result, 2);
  // The decimals are split off to be drawn smaller: 7.14 gives "7" and "14". A whole score such as
  // 80 has no second part, so no point is drawn. Rounding through a number also drops trailing
  // zeros, so 32.50 becomes 32.5.
  const [whole, decimals] = String(score).split('.');
  const small = { fontSize: calcFontSize(24) };
  return (
    <View style={styles.middle}>
      {quizVM.showAverageResult && (
        <ProgressRing
          isRounded
          size={size - 16}
          thickness={6}
          progress={numberOf(result.average_result) / 100}
          color={colors.successColor}
          unfilledColor="#ffffff"
          style={styles.average}
        />
      )}
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        // Only the ring's colour shows whether it is enough.
        aria-label={`${score}%, ${t(result.is_pass ? 'quiz:passed' : 'quiz:notPassed')}`}
        style={[global.text, styles.score, { fontSize: calcFontSize(50), lineHeight: calcFontSize(60) }]}
      >
        {whole}
        {decimals ? <Text style={small}>.{decimals}</Text> : null}
        <Text style={small}>%</Text>
      </Text>
    </View>
  );
}

/**
 * `average` is absolute so that the inner ring takes no room from the text; `middle` centres both
 * on the same point.
 */
const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 16 },
  average: { position: 'absolute', opacity: AVERAGE_OPACITY },
  score: { fontWeight: FontWeights.semiBold },
});
