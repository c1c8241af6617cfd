/*
 * Shows the outcome of a finished quiz and the buttons that lead on from it. `QuizResults` draws a
 * spinner until there is a result, then keeps that first one and mounts `Panel`, keyed by quiz.
 * `Panel` keeps the quiz, result and questions of its first render, so later store changes do not
 * alter what is shown. The ring, the figures and the buttons go through `HookComponent` with a
 * slot from `quizResultApi`, so their props also serve custom code.
 */
import { StackActions } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { QuizResult } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useCompleteLabels } from '@/learn/labels';
import { openScreen, type Navigation } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { SpinnerRow } from '@/ui/loaders';
import { useLedReader } from '@/ui/react/useLedReader';
import { useLook } from '@/ui/theme/look';
import { quizToViewModel } from '../viewModel';
import { QuizLeaderboard } from './components/QuizLeaderboard';
import {
  QuizCompleteButton,
  RestartQuizButton,
  ViewCertificateButton,
  ViewDetailsQuizButton,
} from './components/resultButtons';
import { AverageResult, ResultCorrectCount, ResultQuizTime } from './components/resultFigures';
import { resultStyles as styles } from './components/resultStyles';
import { ArcContent, CircleProgressResult } from './components/ScoreRing';
import type { FinishedAttempt, QuizLocation } from './routes';
import { answersOf, numberOf } from './scores';
import { useCountingRing } from './useCountingRing';

/**
 * `quizId` is left out of the attempt because `QuizLocation` declares its own, and an interface
 * cannot extend two types that disagree on a property.
 */
interface Props extends Omit<FinishedAttempt, 'quizId'>, QuizLocation {
  navigation: Navigation;
  /** Whether the parent lesson or topic can be completed from here. */
  showContinue?: () => boolean;
  onCompleteButtonClick?: () => unknown;
}

const PASS_COLOR = '#5DD27A';
const arcColor = '#ED413E';
/**
 * Sizes the wrapper, the ring and the content inside it, which have to agree.
 */
const RING_SIZE = 175;

function Panel(props: Props & { result: QuizResult }) {
  // These follow the current props, unlike the copies kept below. Showing another quiz therefore
  // takes a new mount.
  const { parent, parentId, courseId, quizId, navigation, showContinue, onCompleteButtonClick } = props;
  // The store drops the questions right after completion, and the details need them.
  const [{ quiz, result, questions }] = useState(props);
  const look = useLook();
  const { t, global, colors } = look;
  const labels = useCompleteLabels();
  const config = useAppSelector((state) => state.config);
  const token = useAppSelector(({ auth }) => auth.token);
  // One value goes to both the ring and its content, so that the two count in step.
  const progress = useCountingRing(numberOf(result.result));
  // Kept here, but changed only through the two callbacks given to the certificate button.
  const [downloading, setDownloading] = useState(false);
  // The view with this ref has `collapsable={false}`, since Android may otherwise flatten it away
  // and leave nothing native to refer to.
  const score = useLedReader();

  const slots = getExternalCodeSetup().quizResultApi;
  // Without a quiz the view model is built from the id alone, so the parts below always get one.
  const quizVM = quizToViewModel(quiz ?? { id: Number(quizId) });
  const shared = { ...look, quizVM, result };
  const progressColor = result.is_pass ? PASS_COLOR : arcColor;
  // Only the number 0 hides an activated leaderboard; any other setting shows it.
  const hasLeaderboard = quizVM.toplistActivated && quizVM.toplistData.toplistDataShowIn !== 0;

  // Replaces this screen instead of adding one, so going back from the new attempt does not lead
  // to the old result.
  const onAgainClick = () =>
    navigation.dispatch(
      StackActions.replace('QuizSingleScreen', { parent, parentId, courseId, quizId, takeAgain: true }),
    );
  const onDetailsClick = () => openScreen(navigation, 'QuizDetails', { quizId, quiz, result, questions });

  return (
    <View style={[looks.panel, { backgroundColor: colors.bodyFrontBg }]}>
      <ScrollView contentContainerStyle={looks.content}>
        <View ref={score} collapsable={false} style={looks.ring}>
          <HookComponent
            Default={CircleProgressResult}
            Custom={slots.CircleProgressResult}
            unfilledColor="rgb(231, 233, 236)"
            size={RING_SIZE}
            width={8}
            {...{ t, progress, progressColor }}
          >
            <HookComponent
              Default={ArcContent}
              Custom={slots.ArcContent}
              size={RING_SIZE}
              {...{ config, t, result, quizVM, progress, arcColor }}
            />
          </HookComponent>
        </View>
        <HookComponent
          Default={ResultCorrectCount}
          Custom={slots.ResultCorrectCount}
          {...shared}
          labels={labels}
          correctAnswers={answersOf(result).filter((answer) => answer?.isCorrect).length}
        />
        <HookComponent
          Default={AverageResult}
          Custom={slots.AverageResult}
          {...shared}
          {...{ styles, progressColor }}
        />
        <HookComponent Default={ResultQuizTime} Custom={slots.ResultQuizTime} {...shared} />
        {hasLeaderboard && (
          <View style={looks.leaderboard}>
            <QuizLeaderboard {...{ result, quizId, config }} leaderBoardOptions={quizVM.toplistData} />
          </View>
        )}
        <View style={looks.buttons}>
          <HookComponent
            Default={RestartQuizButton}
            Custom={slots.RestartQuizButton}
            {...shared}
            {...{ styles, onAgainClick }}
          />
          {/* Of a result whose answer was lost, only the score is known. */}
          {result.answers && (
            <HookComponent
              Default={ViewDetailsQuizButton}
              Custom={slots.ViewDetailsQuizButton}
              {...look}
              {...{ styles, onDetailsClick }}
            />
          )}
          <HookComponent
            Default={ViewCertificateButton}
            Custom={slots.ViewCertificateButton}
            {...{ result, styles, t, downloading, token }}
            setIsDownloadingState={() => setDownloading(true)}
            setIsNotDownloadingState={() => setDownloading(false)}
          />
        </View>
      </ScrollView>
      <HookComponent
        Default={QuizCompleteButton}
        Custom={slots.QuizCompleteButton}
        showContinue={showContinue?.() ?? false}
        {...{ global, colors, onCompleteButtonClick, t }}
      />
    </View>
  );
}

/** The score of a completed quiz, and the ways on from there. */
export const QuizResults = ({ result, ...props }: Props) => {
  // Kept, so that the panel stays when the store's result goes.
  const [first, setFirst] = useState({ quizId: props.quizId, result });
  // Setting state while rendering makes React repeat this render at once, before any child is
  // drawn. It ends there, because the stored id then matches and a missing result is stored only
  // for a new quiz. If the result arrives later it fills the gap once; when it goes, or another
  // comes for the same quiz, the first stays.
  if (first.quizId !== props.quizId || (!first.result && result)) setFirst({ quizId: props.quizId, result });
  // The key makes a new panel for another quiz, which renews its kept copies and its download
  // flag.
  return first.result ? <Panel key={first.quizId} {...props} result={first.result} /> : <SpinnerRow />;
};

/**
 * `panel` fills the height, and the scroll view takes what the complete button, which lies outside
 * it, leaves free.
 */
const looks = StyleSheet.create({
  panel: { flex: 1 },
  content: { paddingHorizontal: 20, paddingTop: 30, paddingBottom: 50 },
  ring: { width: RING_SIZE, height: RING_SIZE, alignSelf: 'center' },
  leaderboard: { marginTop: 40 },
  buttons: { marginTop: 30, gap: 12 },
});
