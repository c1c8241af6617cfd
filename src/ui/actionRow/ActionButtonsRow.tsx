/*
 * Draws an item's actions as a row of buttons and moves those beyond `maxButtons` into a sheet.
 * The list is split first; a button that stays in the row then becomes an opener of a sheet with
 * itself, a text, or a round symbol. What was left over goes to one more opener at the end. All of
 * them get the same object, error and resolved look.
 */
import type { ComponentType, ReactNode } from 'react';
import { View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import {
  ActionSheetButton,
  MoreActionsButton,
  type ActionButtonSpec,
  type MoreActionsButtonProps,
} from '../actionSheet';
import { useLook, type Look } from '../theme/look';
import { labelledPlace, RoundActionButton, RoundIconButton, type RoundIconButtonProps } from './RoundIconButton';

export interface ActionButtonsRowProps<Item = any> extends Look {
  actionButtons?: ActionButtonSpec<Item>[];
  object: Item;
  /** The most that the row holds; the last one then opens a sheet with the others. */
  maxButtons?: number;
  withLabel?: boolean;
  highlightFirst?: boolean;
  /** Draws every button as a text. */
  hideIcons?: boolean;
  error?: unknown;
  color?: string;
  textStyle?: StyleProp<TextStyle>;
  buttonStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** Draws the button that opens the sheet. */
  renderButton?: () => ReactNode;
  moreIconColor?: string;
  bottomSheetHeaderProps?: MoreActionsButtonProps['headerProps'];
  /** Draws a button that opens a sheet with itself. */
  BottomSheetButton?: ComponentType<RoundIconButtonProps>;
}

/**
 * The opener takes a place too, so a list that is too long keeps one less than `most`: of 5
 * buttons with `most` 4, 3 are shown and 2 hidden. Exactly 4 fit, and nothing is hidden. Order is
 * kept on both sides.
 */
const split = <Item,>(buttons: ActionButtonSpec<Item>[], most: number | undefined) => {
  const isTooLong = most !== undefined && buttons.length > most;
  const shown = isTooLong ? buttons.slice(0, most - 1) : buttons;
  return { shown, hidden: buttons.slice(shown.length) };
};

/** An item's actions side by side, and the rest of them in the sheet. */
export const ActionButtonsRow = (props: ActionButtonsRowProps) => {
  const { actionButtons = [], object, withLabel, hideIcons, error, textStyle, buttonStyle, renderButton } = props;
  const { BottomSheetButton = RoundIconButton } = props;
  const look = useLook(props);
  const { global, colors } = look;
  const { color = colors.textColor } = props;
  const { shown, hidden } = split(actionButtons, props.maxButtons);

  // Shared by the opener at the end and by buttons that open a sheet with themselves. With labels
  // it takes the same width as the round buttons, so the columns line up.
  const opener = {
    ...look,
    object,
    headerProps: props.bottomSheetHeaderProps,
    errorMessage: error,
    iconSize: 28,
    color: props.moreIconColor,
    touchableStyle: withLabel && labelledPlace,
  };

  const renderAction = (button: ActionButtonSpec, index: number) => {
    const highlight = Boolean(props.highlightFirst) && index === 0;
    // Counts the whole list: when some are hidden, no shown button is the last, and the space
    // before the opener at the end stays.
    const place = { first: index === 0, last: index === actionButtons.length - 1 };

    // Must come before the check for an icon, since such a button shows `actionIcon` and
    // `actionLabel` here, and its usual `label` only within the sheet.
    if (button.opensBottomSheet) {
      const face = { icon: button.actionIcon, label: button.actionLabel ?? button.label };
      const style = [buttonStyle, highlight && { backgroundColor: colors.highlightColor }];
      return (
        <MoreActionsButton
          key={button.label}
          {...opener}
          actionButtons={[button]}
          renderButton={() => (
            <BottomSheetButton {...look} {...place} {...{ color, highlight, style }} button={face} withLabel />
          )}
        />
      );
    }
    const action = { ...look, ...place, button, object, error };
    // A button without an icon would be an empty circle, so it becomes a text even among round
    // ones.
    if (hideIcons || !button.icon) {
      return (
        <ActionSheetButton
          key={button.label}
          {...action}
          hideIcons={hideIcons}
          textColor={color}
          spinnerColor={color}
          textStyle={textStyle}
          style={[index > 0 && { marginStart: 14 }, buttonStyle]}
        />
      );
    }
    // A highlighted button goes without `buttonStyle`, which would otherwise be laid over the
    // highlight.
    return (
      <RoundActionButton
        key={button.label}
        {...action}
        {...{ color, highlight, withLabel }}
        labelStyle={textStyle}
        style={highlight ? undefined : buttonStyle}
      />
    );
  };

  return (
    <View style={[global.row, props.containerStyle]}>
      {shown.map(renderAction)}
      {hidden.length > 0 && <MoreActionsButton {...opener} actionButtons={hidden} renderButton={renderButton} />}
    </View>
  );
};
