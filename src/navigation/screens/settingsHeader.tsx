import { Text, View } from 'react-native';
import type { TextKey } from '@/i18n';
import { backButton } from '@/ui/buttons/backButton';
import type { DeclaredOptions } from './screenOptions';

/** The header of a page of the settings: the way back, and its title in the middle. */
export const settingsHeader =
  (title: TextKey): DeclaredOptions =>
  ({ navigation, screenProps: { t, colors, global } }) => ({
    headerTitleAlign: 'center',
    headerTitle: () => (
      <Text role="heading" numberOfLines={1} style={global.appHeaderTitle}>
        {t(title)}
      </Text>
    ),
    headerLeft: () => backButton({ navigation, colors, headerColor: colors.headerIconColor, text: t('common:back') }),
    // As wide as the way back, so that the title stands in the middle.
    headerRight: () => <View style={global.headerRight} />,
  });
