import { useMemo } from 'react';
import type { TextKey } from '@/i18n';
import { useScreenProps, type Navigation } from '@/navigation';
import type { GroupTabParams } from '@/navigation/routeParams';
import { buildGroupSubscreenProps } from '@/ui/filters';
import type { HeaderProps } from '@/ui/header';

export interface GroupTabInputs {
  navigation: Navigation;
  route: { params?: GroupTabParams };
}

/** For the screen of a group's tab: whose it is, its title and its way back, as props of its list. */
export const useGroupTab = ({ navigation, route }: GroupTabInputs, defaultTitle: TextKey, backLabel?: TextKey) => {
  const { groupId = 0, screenTitle, screenSubtitle } = route.params ?? {};
  const screenProps = useScreenProps();
  const headerProps = useMemo(
    (): HeaderProps => buildGroupSubscreenProps({ backLabel })({ navigation, route, screenProps }).headerProps,
    [navigation, route, screenProps, backLabel],
  );
  return {
    navigation,
    groupId,
    isProfileList: true,
    screenTitle: screenTitle || defaultTitle,
    screenSubtitle,
    headerProps,
  };
};
