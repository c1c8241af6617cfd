import { View } from 'react-native';
import { useTranslation } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { BackHeader } from '@/ui/header/BackHeader';
import { QuizResults } from '../QuizResults';

/** For custom code: the app itself shows the results inside the quiz screen. */
export default function QuizResultsScreen({ navigation, route }: ScreenInputs<'QuizResults'>) {
  const { t } = useTranslation();
  return (
    <View style={{ flex: 1 }}>
      <BackHeader navigation={navigation} title={t('quiz:resultHeader')} />
      <QuizResults {...route.params} navigation={navigation} />
    </View>
  );
}
