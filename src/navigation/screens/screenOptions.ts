import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { StackNavigationOptions } from '@react-navigation/stack';
import type { ComponentType } from 'react';
import type { TextStyle } from 'react-native';
import type { MenuParams, ParamsArguments, ParamsField, RouteName } from '../routeParams';
import type { ScreenProps } from './screenProps';

/** A screen's `navigation`. Components inside a screen get it by `useNavigation<Navigation>()`. */
export interface Navigation extends Omit<NavigationProp<ParamListBase>, 'navigate'> {
  navigate<Name extends RouteName>(name: Name, ...params: ParamsArguments<Name>): void;
}

/** What a screen is given. One that reads parameters of its own names its route: `ScreenInputs<'TopicsTagScreen'>`. */
export interface ScreenInputs<Name extends RouteName = never> {
  navigation: Navigation;
  route: { key: string; name: string } & ([Name] extends [never] ? { params?: MenuParams } : ParamsField<Name>);
}

/** How a screen wants its header: told once, or worked out from what it is given. */
export type DeclaredOptions =
  | StackNavigationOptions
  | ((inputs: ScreenInputs & { screenProps: ScreenProps }) => StackNavigationOptions | undefined);

/** A screen; what it declares beside itself goes to the navigator that shows it. */
export type ScreenComponent = ComponentType<any> & {
  options?: DeclaredOptions;
  /** Fetches a lazy screen's code before it is opened. */
  loadAhead?: () => Promise<void>;
  initialRouteParams?: object;
  /** By what its parameters say, two screens of this route are told apart. Otherwise `getScreenId` does it. */
  getId?: (route: { params?: any }) => string;
};

/** A navigator's routes by their names. */
export type Routes = Record<string, { screen: ScreenComponent; options?: DeclaredOptions; [field: string]: any }>;

export const defaultStackHeaderOptions = (headerTitleStyle: TextStyle) =>
  ({ headerTitleStyle, headerLayoutPreset: 'center', headerShown: false }) as const;

/** What the navigator is told of one screen. A screen that works its header out has one unless it says otherwise. */
export const screenOptions = (
  declared: DeclaredOptions | undefined,
  inputs: ScreenInputs,
  screenProps: ScreenProps,
): StackNavigationOptions => {
  if (typeof declared === 'function') return { headerShown: true, ...declared({ ...inputs, screenProps }) };
  return declared ?? { headerShown: false };
};
