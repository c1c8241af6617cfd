/*
 * Draws a header with a back button and a title for screens that render their own, taking colours,
 * shared styles and the translated label from useScreenProps.
 */
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { Text } from 'react-native';
import { useScreenProps } from '@/navigation';
import { backButton } from '@/ui/backButton';
import { FakeHeader } from '@/ui/header/FakeHeader';

interface Props {
  /**
   * Kept to one line; a longer title is cut off with an ellipsis, so the header doesn't grow.
   */
  title: string;
  navigation: NavigationProp<ParamListBase>;
}

/** The header of a screen that draws its own: the way back, and where one is. */
export const BackHeader = ({ title, navigation }: Props) => {
  const { t, colors, global } = useScreenProps(['t', 'colors', 'global']);
  return (
    <FakeHeader
      headerBgColor={colors.headerBg}
      style={global.bottomBorder}
      headerLeft={backButton({ navigation, colors, headerColor: colors.headerIconColor, text: t('common:back') })}
      headerTitle={
        <Text accessibilityRole="header" numberOfLines={1} style={global.appHeaderTitle}>
          {title}
        </Text>
      }
    />
  );
};
