/*
 * Lists the quizzes from the route's params as progress rows on a titled page. Each record is
 * turned into a view model for display, while the record itself goes to the access check and to
 * the click handler that came with the params.
 */
import { View } from 'react-native';
import { builtKey } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { quizToViewModel } from '@/quiz/viewModel';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useLook } from '@/ui/theme/look';
import { useLearndashLabels } from '../../labels';
import { isQuizUnlockedOnPage } from '../access';
import { Separated } from '../components/CourseContentNode';
import { ProgressListItem } from '../components/StepListItem';
import { TitledPage } from '../components/TitledPage';

/** A list of quizzes on a page of its own. Only custom code opens it. */
export default function CourseQuizzesScreen({ navigation, route }: ScreenInputs<'CourseQuizzesScreen'>) {
  const { course, quizzes = [], onQuizClick } = route.params ?? {};
  const { t, global, colors } = useLook();
  const labels = useLearndashLabels();
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  // A guest gets no press handler, whatever the access check says. For a logged-in user a missing
  // `onQuizClick` makes the press do nothing, and missing quizzes give an empty box.
  const rows = quizzes.map((quiz) => {
    const item = quizToViewModel(quiz);
    return (
      <ProgressListItem
        key={item.id}
        {...{ item, global, colors }}
        skipProgress={item.completed === true}
        allowNavigation={isQuizUnlockedOnPage(quiz, isLoggedIn)}
        onPress={isLoggedIn ? () => onQuizClick?.(quiz) : undefined}
      />
    );
  });
  return (
    <TitledPage navigation={navigation} backText={course?.title} title={t(builtKey(labels.quizzes ?? ''))}>
      <View style={global.courseRoundBox}>
        <Separated>{rows}</Separated>
      </View>
    </TitledPage>
  );
}
