import { Text, View } from 'react-native';
import type { TextKey } from '@/i18n';
import { backButton } from '@/ui/buttons/backButton';
import { BARHEIGHT, NAV_HEIGHT } from '@/ui/theme';
import type { DeclaredOptions } from './screenOptions';

/** The header of a page of the settings: the way back, and its title in the middle. */
export const settingsHeader =
  (title: TextKey): DeclaredOptions =>
  ({ navigation, screenProps: { t, colors, global } }) => ({
    // The measures of the bars that screens draw themselves.
    headerStyle: { height: NAV_HEIGHT },
    headerStatusBarHeight: BARHEIGHT,
    headerLeftContainerStyle: { paddingStart: 6 },
    headerTitleAlign: 'center',
    headerTitle: () => (
      <Text role="heading" numberOfLines={1} style={global.appHeaderTitle}>
        {t(title)}
      </Text>
    ),
    headerLeft: () =>
      backButton({
        navigation,
        colors,
        headerColor: colors.headerIconColor,
        text: t('common:back'),
        textStyle: global.headerText,
      }),
    headerRight: () => <View style={global.fakeHeaderRight} />,
  });
