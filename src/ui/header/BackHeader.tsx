import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { backButton } from '@/ui/buttons/backButton';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { DEVICE_WIDTH, useTheme } from '@/ui/theme';

interface Props {
  title: string;
  navigation: NavigationProp<ParamListBase>;
}

/** The header of a screen that draws its own: the way back, and where one is. */
export const BackHeader = ({ title, navigation }: Props) => {
  const { t } = useTranslation();
  const { colors, global } = useTheme();
  return (
    <FakeHeader
      headerBgColor={colors.headerBg}
      style={global.bottomBorder}
      headerLeft={backButton({ navigation, colors, headerColor: colors.headerIconColor, text: t('common:back') })}
      titleStyle={styles.title}
      headerTitle={
        <Text role="heading" numberOfLines={1} style={global.appHeaderTitle}>
          {title}
        </Text>
      }
    />
  );
};

// The side across from the way back is empty.
const styles = StyleSheet.create({ title: { maxWidth: 0.5 * DEVICE_WIDTH } });
