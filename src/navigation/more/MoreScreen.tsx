import { ScrollView, Text, View } from 'react-native';
import { useTheme } from '@/ui/theme';
import type { ScreenInputs } from '../screens/screenOptions';
import { getParam } from '../screens/withNavigation';
import { navigateCommand } from '../service';
import type { MoreSection } from '../menuSettings';

export const MoreScreen = ({ navigation, route }: ScreenInputs) => {
  const { colors } = useTheme();
  const sections: MoreSection[] = getParam('item', route)?.data?.sections ?? [];
  return (
    <ScrollView style={{ backgroundColor: colors.bodyBg }}>
      {sections.map((section, at) => (
        <View key={at}>
          <Text>{section.label}</Text>
          {section.screens.map(({ item, routeName }) => (
            <Text
              key={item.id}
              style={{ padding: 14 }}
              onPress={() => navigation.dispatch(navigateCommand({ name: routeName, params: { item } }))}
            >
              {item.label}
            </Text>
          ))}
        </View>
      ))}
    </ScrollView>
  );
};
