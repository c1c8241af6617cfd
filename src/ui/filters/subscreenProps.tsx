/*
 * Builds the props for list screens inside a profile or a group. Each builder takes its options
 * first and returns a function that turns the props of the screen into new ones, with the way back
 * as getHeaderLeft. All of them set isProfileList, which keeps getFilterUtils from asking for
 * filter details. They differ in what wins: the options in a profile, the screen's own props in a
 * group.
 */
import { StyleSheet, type TextStyle } from 'react-native';
import { t } from '@/i18n';
import type { Group } from '@/api/records';
import type { Id } from '@/lib/id';
import { groupToViewModel } from '@/store/viewModels';
import { backButton, backButtonProfile, type BackButtonProps } from '../buttons/backButton';
import { isMainNavigator } from '../tabBar';
import type { GlobalStyles } from '../theme';

/** What a screen in a profile or a group is opened with. */
interface ScreenProps {
  navigation?: BackButtonProps['navigation'];
  route?: { params?: object };
  screenProps?: { global?: GlobalStyles };
  hideBackButton?: boolean;
  [input: string]: any;
}

type Params = Record<string, any>;

/**
 * A screen without a route or params gives an empty record, so the builders can read any key and
 * get undefined.
 */
const paramsOf = ({ route }: ScreenProps): Params => route?.params ?? {};

/**
 * The header's text style may be nested or missing, so it is flattened before its colour is read.
 * Whatever the header passes as extra comes last and wins.
 */
const plainBack = ({ navigation, screenProps }: ScreenProps, extra?: object) => {
  const textStyle = screenProps?.global?.headerText;
  const headerColor = StyleSheet.flatten<TextStyle>(textStyle)?.color as string | undefined;
  return backButton({ navigation, text: t('common:back'), textStyle, headerColor, ...extra });
};

const namedBack = ({ navigation, screenProps }: ScreenProps, name: string | undefined, extra?: object) =>
  backButtonProfile({ navigation, name, global: screenProps?.global as GlobalStyles, ...extra });

/** For a list in a member's profile: whose it is, and the way back there. */
export const buildProfileSubscreenProps =
  ({ defaultTitle: _unused, ...options }: Params = {}) =>
  (props: ScreenProps): Params => {
    const params = paramsOf(props);
    // An explicit false in the route stays false, since only null and undefined let the screen's
    // prop through.
    const fromDeepLinking = params.fromDeepLinking ?? props.fromDeepLinking;

    // The order of the cases counts: a hidden button and a main tab end it before the route is
    // looked at. Only a screen opened from a profile gets the member's name, and after a deep link
    // that name is empty.
    const getHeaderLeft = (extra?: object) => {
      if (props.hideBackButton) return <></>;
      if (isMainNavigator(props.route)) return null;
      if (!params.fromProfile) return plainBack(props, extra);
      const user = options.user ?? params.user;
      return namedBack(props, fromDeepLinking ? '' : user?.profile_name, extra);
    };
    // Later entries win: the screen's props, then what the route says, then the options. With tab
    // "photos" in the route and initialTab "all" in the props, "photos" is used unless the options
    // set their own.
    return {
      ...props,
      isProfileList: true,
      profileUser: params.user ?? props.profileUser,
      isOwnAccount: params.isOwnAccount ?? props.isOwnAccount,
      initialTab: params.tab ?? props.initialTab,
      screenTitle: params.screenTitle ?? props.screenTitle,
      screenSubtitle: params.screenSubtitle ?? props.screenSubtitle,
      fromDeepLinking,
      headerProps: { getHeaderLeft },
      ...options,
    };
  };

/** For a list in a group. */
export const buildGroupSubscreenProps =
  ({ hideBorderBottom, backLabel, showTitle = true, defaultTitle: _unused, ...options }: Params = {}) =>
  (props: ScreenProps): Params => {
    const params = paramsOf(props);
    const given = params.group ?? props.group;
    // A group that came with a deep link is still the record of the API and is turned into a view
    // model first, because the title below is read from that. Without a group there is nothing to
    // convert and the name stays undefined.
    const group = params.isDeeplinkNavigation && given ? groupToViewModel(t, given as Group) : given;
    const name = backLabel ? t(backLabel) : group?.title;
    return {
      isProfileList: true,
      groupId: params.groupId,
      groupAdmin: params.groupAdmin,
      group,
      screenTitle: showTitle ? (props.screenTitle ?? params.screenTitle) : '',
      screenSubtitle: params.screenSubtitle,
      isGroupScreen: true,
      headerProps: {
        // Here only an exact true hides the button, while the profile's builder accepts any truthy
        // value.
        getHeaderLeft: (extra?: object) => (props.hideBackButton === true ? null : namedBack(props, name, extra)),
        hideBorderBottom,
      },
      ...options,
      ...props,
    };
  };

interface InviteParams {
  groupId?: Id;
  groupAdmin?: boolean;
  group?: object;
  screenTitle?: string;
  screenSubtitle?: string;
}

/** For the screens that invite into a group. What custom code gives such a screen wins over its route. */
export const buildGroupInvitesProps =
  ({ moreProps }: { moreProps?: object } = {}) =>
  <Props extends ScreenProps>(props: Props) => {
    // All five come from the route alone and may be undefined.
    const { groupId, groupAdmin, group, screenTitle, screenSubtitle }: InviteParams = paramsOf(props);
    // With the title "A" in the route, "B" in moreProps and "C" in the props, the screen gets "C".
    return {
      isProfileList: true,
      groupId,
      groupAdmin,
      group,
      screenTitle,
      screenSubtitle,
      headerProps: { getHeaderLeft: (extra?: object) => plainBack(props, extra) },
      ...moreProps,
      ...props,
    };
  };
