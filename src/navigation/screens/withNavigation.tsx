import { useIsFocused, useNavigation, useRoute } from '@react-navigation/native';
import { useCallback, type ComponentType } from 'react';
import { useDispatch } from 'react-redux';
import { navigateToProfile } from '../openScreens';

const named = <Wrapper extends ComponentType<any>>(Wrapper: Wrapper, name: string, Component: ComponentType<any>) =>
  Object.assign(Wrapper, { displayName: `${name}(${Component.displayName || Component.name || 'Component'})` });

/** Adds `navigation` and `route` of the screen that the component is drawn in. */
export const withNavigation = (Component: ComponentType<any>) => {
  const WithNavigation = (props: object) => <Component {...props} navigation={useNavigation()} route={useRoute()} />;
  return named(WithNavigation, 'withNavigation', Component);
};

/** Adds `isFocused`: whether the screen that the component is drawn in is the one in view. */
export const withNavigationFocus = (Component: ComponentType<any>) => {
  const WithNavigationFocus = (props: object) => <Component {...props} isFocused={useIsFocused()} />;
  return named(WithNavigationFocus, 'withNavigationFocus', Component);
};

type ProfileArguments = Parameters<typeof navigateToProfile> extends [unknown?, ...infer Rest] ? Rest : never;

/** Opens a member's profile: which tab of it, the member, parameters, and whether a known record is left aside. */
export const useToUserBasedOnSettings = (navigation: unknown) => {
  const dispatch = useDispatch();
  return useCallback(
    (...profile: ProfileArguments) => dispatch(navigateToProfile(navigation, ...profile)),
    [dispatch, navigation],
  );
};

export const withToUserBasedOnSettings = (Component: ComponentType<any>) => {
  const WithProfileOpener = (props: { navigation?: unknown }) => (
    <Component {...props} toUserBasedOnSettings={useToUserBasedOnSettings(props.navigation)} />
  );
  return named(WithProfileOpener, 'withToUserBasedOnSettings', Component);
};

type Param<Route extends { params?: object }, Name extends keyof NonNullable<Route['params']>> =
  | NonNullable<Route['params']>[Name]
  | Extract<Route['params'], undefined>;

/** One parameter of a screen's `route`. It doesn't throw on a route that custom code opened without any. */
export const getParam = <Route extends { params?: object }, Name extends keyof NonNullable<Route['params']>>(
  name: Name,
  { params }: Route,
) => (params as Route['params'])?.[name] as Param<Route, Name>;
