/*
 * Shows the details of a finished quiz attempt, which arrives through the route's parameters and
 * is not loaded here. The screen draws the background and the header, and passes on to `Details`
 * once there is a result. `Details` builds one set of props for all parts and offers each of them
 * to custom code through `HookComponent`. The review button stands outside the scroll view, so it
 * stays in sight, and it hands the same attempt on to the review.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { QuizResult } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useCompleteLabels } from '@/learn/labels';
import { openScreen, useDeeplinkClickHandler, useWithoutTabBar, type ScreenInputs } from '@/navigation';
import { BackHeader } from '@/ui/header/BackHeader';
import { SpinnerRow } from '@/ui/loaders';
import { correctBottomSafeArea } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { quizToViewModel } from '../../viewModel';
import {
  CategoryScoreComponent,
  DetailCategoryTitle,
  RecapMessage,
  ResultIconComponent,
  ResultMessage,
  ResultPointsComponent,
  ReviewQuizButton,
} from '../components/detailParts';

/**
 * Kept apart from the screen so that `result` is certain to exist here; the hooks below run only
 * while it does.
 */
function Details({ navigation, route, result }: ScreenInputs<'QuizDetails'> & { result: QuizResult }) {
  const { quizId, quiz, questions } = route.params ?? {};
  const labels = useCompleteLabels();
  const { attemptDeepLink } = useDeeplinkClickHandler(navigation);
  const bottomSafeArea = correctBottomSafeArea(useSafeAreaInsets().bottom);
  // Custom parts get the same props as the default ones: the look, the result and the quiz's view
  // model. Without a quiz record the view model is built from the id alone, so the parts can still
  // read their settings from it.
  const shared = { ...useLook(), result, quizVM: quizToViewModel(quiz ?? { id: Number(quizId) }) };
  // Read during rendering and not at import, so parts that custom code registers after this module
  // has loaded are still found.
  const slots = getExternalCodeSetup().quizDetailApi;
  // The whole attempt goes along, since the review receives its questions and answers through the
  // route.
  const onReviewClick = () => openScreen(navigation, 'QuizReview', { quizId, quiz, result, questions });
  return (
    <>
      <ScrollView contentContainerStyle={{ paddingBottom: bottomSafeArea }}>
        <View style={styles.scores}>
          <HookComponent Default={DetailCategoryTitle} Custom={slots.DetailCategoryTitle} {...shared} />
          <HookComponent Default={CategoryScoreComponent} Custom={slots.CategoryScoreComponent} {...shared} />
          <HookComponent Default={ResultPointsComponent} Custom={slots.ResultPointsComponent} {...shared} />
        </View>
        <HookComponent Default={ResultIconComponent} Custom={slots.ResultIconComponent} {...shared} />
        <HookComponent
          Default={ResultMessage}
          Custom={slots.ResultMessage}
          {...shared}
          onLinkPress={attemptDeepLink(false)}
        />
        <HookComponent Default={RecapMessage} Custom={slots.RecapMessage} {...shared} />
      </ScrollView>
      <HookComponent
        Default={ReviewQuizButton}
        Custom={slots.ReviewQuizButton}
        {...shared}
        {...{ bottomSafeArea, onReviewClick, labels }}
      />
    </>
  );
}

/** A completed attempt's scores against the passing score, and the site's words on them. */
export default function QuizDetails(props: ScreenInputs<'QuizDetails'>) {
  const { t, colors } = useLook();
  const labels = useCompleteLabels();
  // Without a result the header still shows, so the member can go back while the spinner stands in
  // for the details.
  const result = props.route.params?.result;
  useWithoutTabBar(props.navigation);
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <BackHeader navigation={props.navigation} title={t('quiz:quizDetailsTitle', { quiz: labels.quiz })} />
      {result ? <Details {...props} result={result} /> : <SpinnerRow />}
    </View>
  );
}

/**
 * The padding belongs to the scores alone; the icon and the messages below bring their own
 * margins.
 */
const styles = StyleSheet.create({ screen: { flex: 1 }, scores: { padding: 20 } });
