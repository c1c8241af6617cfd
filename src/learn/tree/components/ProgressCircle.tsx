/*
 * Shows progress as a ring, or as a labelled check once the thing is completed. Custom code can
 * replace the whole of it and gets the same props.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { Icon } from '@/ui/icons';
import { ProgressRing } from '@/ui/playback/ProgressRing';
import { useLook, type Look } from '@/ui/theme/look';

export const TRACK_COLOR = '#e7e9ec';

interface Props extends Pick<Look, 'colors'> {
  isCompleted?: boolean;
  /** In percent. */
  progress?: number;
  size?: number;
  thickness?: number;
  unfilledColor?: string;
  /**
   * Colours the ring and the default check alike. Without it, the theme's highlight colour is
   * used.
   */
  progressColor?: string;
  /**
   * Replaces the default check as it stands, so neither `size` nor the colour is applied to it.
   */
  checkIcon?: ReactNode;
}

function Circle({
  isCompleted,
  progress = 0,
  size = 20,
  thickness = 1.5,
  unfilledColor,
  progressColor,
  checkIcon,
  ...look
}: Props) {
  const { colors, t } = useLook(look);
  const color = progressColor ?? colors.highlightColor;
  // Only the flag brings the check: a progress of 100 without it still draws a ring, a full one.
  // The ring takes a fraction, so 40 percent is passed as 0.4.
  if (!isCompleted) {
    return (
      <ProgressRing
        progress={progress / 100}
        size={size}
        thickness={thickness}
        color={color}
        unfilledColor={unfilledColor ?? colors.bodyBg}
      />
    );
  }
  return (
    <View role="img" aria-label={t('course:completed')}>
      {checkIcon ?? <Icon fontIconName="check" weight={200} size={size + 2} tintColor={color} rtlStyleFix="handled" />}
    </View>
  );
}

/** How far something has come, and a check once it is done. */
export const ProgressCircle = (props: Props) => (
  <HookComponent Default={Circle} Custom={getExternalCodeSetup().screenHooksApi.ProgressCircleComponent} {...props} />
);
