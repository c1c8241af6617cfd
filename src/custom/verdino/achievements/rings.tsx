/*
 * Draws progress as rings: a small one with its percentage, a large one with a caption, and a nest
 * of up to three for single steps. Progress comes in as percent and is divided by 100 for the arc.
 * The two single rings take their colour from how far the progress has come, while the nested ones
 * take it from their position.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { ProgressRing as Arc } from '@/kit/views';
import { numberOr } from '../kit/utils';
import { VerdinoText } from '../kit/VerdinoText';
import type { AchievementStep, RingColors } from './records';

/**
 * The props are spread last, so a caller can override these defaults.
 */
const Ring = (props: ComponentProps<typeof Arc>) => (
  <Arc isRounded fillTime={1000} unfilledColor="#E6E6E6" {...props} />
);

interface Props extends RingColors {
  /** In percent. */
  progress: number;
  size?: number;
  strokeWidth?: number;
}

/**
 * From 80 up the first colour applies, from 50 up to 80 the second, and below 50 the third: 79.5
 * still gets the second. An empty setting falls back to the fixed colour.
 */
export function ringColor({ progress, ...colors }: Props) {
  if (progress >= 80) return colors.progress_bar_color_1 || '#9bb167';
  return progress >= 50 ? colors.progress_bar_color_2 || '#fb8728' : colors.progress_bar_color_3 || '#f43f5e';
}

/**
 * `color` is for the label only. A progress of 65 fills 0.65 of the ring, reads "65%" and takes
 * the second ring colour.
 */
export const ProgressRing = ({ size = 44, strokeWidth = 5, color, ...ring }: Props & { color?: string }) => (
  <Ring progress={ring.progress / 100} size={size} thickness={strokeWidth} color={ringColor(ring)}>
    <VerdinoText text={`${ring.progress}%`} color={color} style={styles.label} />
  </Ring>
);

export const CompletionRing = ({ size = 200, strokeWidth = 20, ...ring }: Props) => (
  <Ring progress={ring.progress / 100} size={size} thickness={strokeWidth} color={ringColor(ring)}>
    <VerdinoText text={`${ring.progress}%`} style={styles.percentage} />
    <VerdinoText text="Completion" style={styles.completion} />
  </Ring>
);

/** From the outside in. */
const stepRings = [
  { size: 144, setting: 'progress_bar_color_1', color: '#9bb167' },
  { size: 102, setting: 'progress_bar_color_2', color: '#1E90FF' },
  { size: 68, setting: 'progress_bar_color_3', color: '#FF4500' },
] as const;

/**
 * Two steps draw the rings of 144 and 102; a fourth step gets none. Each ring starts filling 200
 * after the one outside it, and a step without a status stays at 0.
 */
export const StepRings = ({ steps, colors }: { steps: AchievementStep[]; colors: RingColors }) => (
  <View style={styles.rings}>
    {stepRings.slice(0, steps.length).map(({ size, setting, color }, at) => (
      <Ring
        key={size}
        progress={numberOr(steps[at]?.status, 0) / 100}
        size={size}
        thickness={16}
        color={colors[setting] || color}
        fillDelay={at * 200}
        style={styles.centred}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({
  label: { fontSize: 10, fontWeight: '800', color: '#4f3422' },
  percentage: { fontSize: 24, lineHeight: 26, fontWeight: 'bold', color: '#4f3422' },
  completion: { fontSize: 16, lineHeight: 18, color: '#736b66' },
  rings: { width: 144, height: 144, alignItems: 'center', justifyContent: 'center' },
  centred: { position: 'absolute' },
});
