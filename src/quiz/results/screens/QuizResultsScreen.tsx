import { SafeAreaView } from 'react-native-safe-area-context';
import type { ScreenInputs } from '@/navigation';
import { useTheme } from '@/ui/theme';
import { QuizResults } from '../QuizResults';

/** For custom code: the app itself shows the results inside the quiz screen. */
export default function QuizResultsScreen({ navigation, route }: ScreenInputs<'QuizResults'>) {
  const { colors } = useTheme();
  return (
    <SafeAreaView edges={['top']} style={{ flex: 1, backgroundColor: colors.bodyFrontBg }}>
      <QuizResults {...route.params} navigation={navigation} />
    </SafeAreaView>
  );
}
