/*
 * Draws an attempt as a virtualised list, pairing each question with the answer stored for it.
 * Quiz, result and questions all arrive in the route's params, so nothing is fetched here. An
 * answer is looked up under the question's own index, turned into a string key, while the number
 * passed on is the question's place in the list.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useCompleteLabels } from '@/learn/labels';
import { useWithoutTabBar, type ScreenInputs } from '@/navigation';
import { BackHeader } from '@/ui/header/BackHeader';
import { correctBottomSafeArea } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { AnsweredQuestion } from '../../review/AnsweredQuestion';

/** Every question of a completed attempt, with the member's answer marked. */
export default function QuizReview({ navigation, route }: ScreenInputs<'QuizReview'>) {
  // Without params the list is empty instead of failing. The default covers an undefined questions
  // value, not null.
  const { quiz, result, questions = [] } = route.params ?? {};
  const { t, colors } = useLook();
  const labels = useCompleteLabels();
  // The last question can scroll clear of the bottom inset.
  const paddingBottom = correctBottomSafeArea(useSafeAreaInsets().bottom);
  useWithoutTabBar(navigation);
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyBg }]}>
      <BackHeader navigation={navigation} title={t('quiz:quizReviewTitle', { quiz: labels.quiz })} />
      <FlatList
        data={questions}
        keyExtractor={(_question, place) => String(place)}
        initialNumToRender={2}
        maxToRenderPerBatch={2}
        contentContainerStyle={[styles.list, { paddingBottom }]}
        renderItem={({ item, index }) => (
          <AnsweredQuestion
            questionObject={item}
            answer={result?.answers?.[String(item.index)]}
            questionNumber={index}
            total={questions.length}
            {...{ quiz, navigation }}
          />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, list: { paddingHorizontal: 20 } });
