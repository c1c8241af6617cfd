/** The rows of all lists of lessons, topics and quizzes. */
import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { useHasLargeText } from '@/ui/react/useHasLargeText';
import type { GlobalStyles } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { ProgressCircle, TRACK_COLOR } from './ProgressCircle';

/**
 * What both kinds of row take. `progression` is in percent, and the title is drawn as it comes, so
 * callers trim it first.
 */
interface RowProps extends Pick<Look, 'colors'> {
  item: { id: number; title?: string; completed?: boolean; progression?: number };
  onPress?: () => unknown;
  /**
   * Left out, it counts as locked. It changes only the look: `onPress` is passed on regardless, so
   * the caller has to swap or drop the handler of a locked row.
   */
  allowNavigation?: boolean;
  /** Shows it as completed. */
  skipProgress?: boolean;
  style?: StyleProp<ViewStyle>;
  /**
   * Reports the whole row, including what stands outside its pressable part.
   */
  onLayout?: ViewProps['onLayout'];
}

/**
 * Exported so that the type icon in front of a locked row fades exactly as much as its title.
 */
export const LOCKED_OPACITY = 0.45;

/**
 * The slot keeps the width `size` in both states. A lock of 22 in a slot of 27 thus leaves the
 * title where it would be beside a ring.
 */
function Status({ row, size, lockSize }: { row: RowProps; size: number; lockSize: number }) {
  const { item, skipProgress } = row;
  const { colors, t } = useLook({ colors: row.colors });
  // The lock takes the place of the ring, so a completed step that is locked shows no check. With
  // `skipProgress` the step passes as completed and its percent is ignored.
  return (
    <View style={[styles.status, { width: size }]}>
      {row.allowNavigation ? (
        <ProgressCircle
          size={size}
          isCompleted={skipProgress || item.completed}
          progress={(!skipProgress && item.progression) || 0}
          colors={colors}
          progressColor={colors.highlightColor}
          unfilledColor={TRACK_COLOR}
        />
      ) : (
        <View role="img" aria-label={t('course:locked')} style={styles.lock}>
          <Icon fontIconName="lock" weight={400} size={lockSize} tintColor={colors.headingsColor} />
        </View>
      )}
    </View>
  );
}

/**
 * `beforeLabel` stands outside the pressable part and may have a press of its own, while
 * `beforeProgress` lies inside it, between the title and the ring.
 */
interface StepProps extends RowProps {
  globalStyle?: GlobalStyles;
  beforeLabel?: ReactNode;
  beforeProgress?: ReactNode;
}

/** With its ring or lock at the end. */
export const StepListItem = memo(function StepListItem({
  globalStyle,
  beforeLabel,
  beforeProgress,
  ...row
}: StepProps) {
  const { global } = useLook({ global: globalStyle });
  // With large text the limit is lifted, so a long title wraps where one line would cut off too
  // much of it.
  const lines = useHasLargeText() ? undefined : 1;
  // The fold button arrives as `beforeLabel`. Inside the touchable, it would sit within the area
  // that opens the step.
  return (
    <View onLayout={row.onLayout} style={[global.courseContentBoxItem, styles.row, row.style]}>
      {beforeLabel}
      <DebouncedTouchable onPress={row.onPress} style={styles.pressed}>
        <Text numberOfLines={lines} style={[global.courseRoundBoxItemText, !row.allowNavigation && styles.locked]}>
          {row.item.title}
        </Text>
        {beforeProgress}
        <Status row={row} size={18} lockSize={18} />
      </DebouncedTouchable>
    </View>
  );
});

/**
 * Here the styles come as `global` and are required, unlike the optional `globalStyle` of the
 * other row.
 */
interface ProgressProps extends RowProps, Pick<Look, 'global'> {
  rightSideJSX?: ReactNode;
}

function ProgressRow({ rightSideJSX, ...row }: ProgressProps) {
  const { global } = useLook(row);
  const lines = useHasLargeText() ? undefined : 1;
  // The title is not dimmed when locked, so the lock in front is the only sign of it.
  // `rightSideJSX` stays outside the touchable to keep its buttons apart from the press on the
  // row.
  return (
    <View onLayout={row.onLayout} style={[global.courseContentBoxItem, styles.row, row.style]}>
      <DebouncedTouchable onPress={row.onPress} style={styles.pressed}>
        <Status row={row} size={27} lockSize={22} />
        <Text numberOfLines={lines} style={global.courseRoundBoxItemText}>
          {row.item.title}
        </Text>
      </DebouncedTouchable>
      {rightSideJSX}
    </View>
  );
}

/** With its ring or lock in front. */
export const ProgressListItem = memo((props: ProgressProps) => (
  <HookComponent
    Default={ProgressRow}
    Custom={getExternalCodeSetup().screenHooksApi.ProgressListItemComponent}
    {...props}
  />
));

const styles = StyleSheet.create({
  row: { gap: 10 },
  pressed: { flex: 1, alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 10 },
  status: { alignItems: 'center' },
  lock: { opacity: 0.3 },
  locked: { opacity: LOCKED_OPACITY },
});
