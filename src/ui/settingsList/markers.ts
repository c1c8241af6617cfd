import type { FunctionComponent, ReactNode } from 'react';
import type { ColorValue, StyleProp, SwitchProps, TextStyle, ViewStyle } from 'react-native';

export interface HeaderProps {
  headerText?: string;
  headerStyle?: StyleProp<TextStyle>;
}

export interface ItemProps {
  title: string;
  titleStyle?: StyleProp<TextStyle>;
  icon?: ReactNode;
  onPress?: () => unknown;
  onLongPress?: () => unknown;
  /** Busy: a spinner shows and presses are dropped. */
  loading?: boolean;
  /** Of a row that is one of several choices, for screen readers. */
  isChosen?: boolean;

  /** Grey text after the title. */
  titleInfo?: string;
  titleInfoStyle?: StyleProp<TextStyle>;
  titleInfoComponent?: ReactNode;
  rightSideContent?: ReactNode;

  hasSwitch?: boolean;
  switchState?: boolean;
  switchProps?: SwitchProps;
  switchOnValueChange?: (isOn: boolean) => unknown;

  hasNavArrow?: boolean;
  /** Stands in the arrow's place. */
  arrowIcon?: ReactNode;
  arrowStyle?: StyleProp<TextStyle>;
  arrowTint?: string;

  backgroundColor?: ColorValue;
  containerStyle?: StyleProp<ViewStyle>;
  itemBoxStyle?: StyleProp<ViewStyle>;
  titleBoxStyle?: StyleProp<ViewStyle>;
  rightSideStyle?: StyleProp<TextStyle>;
  itemHeight?: number;
}

// The list reads what these are given and draws it itself.

export const Header: FunctionComponent<HeaderProps> = () => null;
export const Item: FunctionComponent<ItemProps> = () => null;
