/*
 * Draws the sign that shows whether an option is chosen and, in answer mode, whether it was right.
 * One hook merges the look, the theme and the flags into a single set of props, which goes to
 * HookComponent along with the default mark and the caller's slot. The spoken verdict is rendered
 * beside that, so it stays when a slot is given.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { HookComponent } from '@/hooks';
import { Icon, type IconRecord, type IconStyle } from '@/ui/icons';
import { useTheme } from '@/ui/theme';
import { SpokenVerdict } from './SpokenVerdict';

export interface MarkLook {
  uncheckedColor?: string;
  checkedIconColor?: string;
  rightColor?: string;
  wrongColor?: string;
  checkedIcon?: IconRecord;
  uncheckedIcon?: IconRecord;
  iconStyle?: IconStyle;
}

interface Props extends MarkLook {
  Custom?: ComponentType<any>;
  radio: { isWrong?: boolean; isRight?: boolean };
  selected: boolean;
  multiselect?: boolean;
  answerMode?: boolean;
  /** Of the option's title. */
  color?: string;
}

/** What a mark is drawn from, the app's own or a customer's. */
function useMarkProps({ radio, selected, multiselect, answerMode, color, ...look }: Props) {
  const { colors } = useTheme();
  // Borders are too faint for a mark that one has to find.
  const borderColor = colors.descLightTextColor;
  const { iconStyle, wrongColor, rightColor, uncheckedColor, checkedIconColor = colors.primaryColor } = look;
  const { checkedIcon = { fontIconName: 'check', weight: 400 } } = look;
  const { uncheckedIcon = { fontIconName: 'circle', weight: 400 } } = look;
  // Both verdicts are gated by answerMode here, so neither the ring's colour nor the spoken label
  // gives the answer away while the learner is still choosing.
  return {
    radio,
    selected,
    multiselect,
    color,
    checkedIcon,
    uncheckedIcon,
    isWrong: answerMode && radio.isWrong,
    isRight: answerMode && radio.isRight,
    multipleChoiceIcon: selected ? checkedIcon : uncheckedIcon,
    styles: {
      iconStyle,
      wrongColor,
      rightColor,
      uncheckedColor,
      radio: looks.ring,
      borderColor,
      selectedStyleSingle: { borderWidth: 8, borderColor: checkedIconColor },
      selectedStyleMultiple: { tintColor: color ?? checkedIconColor },
      iconColor: color ?? (selected ? checkedIconColor : borderColor),
    },
  };
}

function Mark({
  multiselect,
  multipleChoiceIcon,
  selected,
  isWrong,
  isRight,
  styles,
}: ReturnType<typeof useMarkProps>) {
  // For several choices the icon itself changes with the selection. Its tint is the option's
  // colour if there is one, otherwise checkedIconColor when selected and the border colour when
  // not.
  if (multiselect) {
    const style = [looks.icon, styles.iconStyle] as IconStyle;
    return <Icon icon={multipleChoiceIcon} tintColor={styles.iconColor} styles={style} rtlStyleFix="handled" />;
  }
  // Later styles win, so a verdict recolours the border but keeps its width. A selected ring has a
  // border of 8 on each side, which leaves a hole of 25 - 2 * 8 = 9 points.
  return (
    <View
      testID="radio-ring"
      style={[
        styles.radio,
        { borderColor: styles.uncheckedColor ?? styles.borderColor },
        selected && styles.selectedStyleSingle,
        isWrong && { borderColor: styles.wrongColor },
        isRight && { borderColor: styles.rightColor },
      ]}
    />
  );
}

/** A ring for one choice, a check for several. Its colour says what was right, and so does a screen reader. */
export const RadioMark = (props: Props) => {
  const mark = useMarkProps(props);
  return (
    <>
      <HookComponent Default={Mark} Custom={props.Custom} {...mark} />
      <SpokenVerdict isRight={mark.isRight} isWrong={mark.isWrong} />
    </>
  );
};

/**
 * Ring and icon have the same size, so options line up alike for one choice and for several. The
 * radius is half the width, which makes the ring a circle.
 */
const looks = StyleSheet.create({
  ring: { width: 25, height: 25, borderRadius: 12.5, borderWidth: 1.5 },
  icon: { width: 25, height: 25 },
});
