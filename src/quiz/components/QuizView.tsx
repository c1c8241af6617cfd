/*
 * Puts the whole quiz screen together and decides which stage of it is visible. The record becomes
 * a view model, the access checks decide whether an attempt may begin, and useAttempt then holds
 * the state that the stages share. The question steps build on that attempt, and the popups' refs
 * link them to the dialogs. Control runs from the introduction through the question cards, and an
 * end form if there is one, to the results. Going offline hides this content without unmounting
 * it.
 */
import { useMemo, useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { QuizRecord } from '@/api/records';
import { useAdjustHeightForTabBar } from '@/content/composer/useBarMotion';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { getCourseById } from '@/learn/course/selectors';
import { popToCourse, useAccessAlert } from '@/learn/step/lifecycle';
import { isQuizDenied, shouldShowCourseContentForGuestUser, whyLocked } from '@/learn/tree/access';
import { AccessWrapper, getAccess, PAGES, useLookAhead, type Navigation } from '@/navigation';
import { dismissKeyboard, isKeyboardShown } from '@/platform/keyboard';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { useWhen } from '@/ui/react/useWhen';
import { correctBottomSafeArea } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { associatedIdsOf, useAssociatedCookie, type ParentRecords, type QuizRoute } from '../attempt/parent';
import { useAttempt } from '../attempt/useAttempt';
import { useParentCompletion } from '../attempt/useParentCompletion';
import { useQuestionSteps, type Popups } from '../attempt/useQuestionSteps';
import { QuizResults } from '../results/QuizResults';
import { quizToViewModel } from '../viewModel';
import { CardDeck } from './CardDeck';
import { EndForm } from './EndForm';
import { IntroCard } from './IntroCard';
import { OfflineCard } from './OfflineCard';
import { QuestionCard } from './QuestionCard';
import { QuizDialogs } from './QuizDialogs';
import { QuizHeader, useHeaderProps, type Embedding } from './QuizHeader';
import { QuizTitle } from './QuizTitle';
import { Uploads } from './Uploads';

interface Props {
  place: QuizRoute;
  record: QuizRecord;
  parents: ParentRecords;
  /** The quiz's record is on its way. */
  loading: boolean;
  /** False only without a network. */
  isLoaded: boolean;
  /**
   * Handed on to useAttempt, which receives it together with the access result in isReady.
   */
  takeAgain: boolean;
  embedding: Embedding;
  navigation: Navigation;
}

/**
 * The state below calls this once, so the same three refs last as long as the screen. The question
 * steps and the dialogs must share them: with a new set at each render, a popup opened through one
 * set could be missed by the other.
 */
const makePopups = (): Popups => ({
  answerResult: { current: null },
  summary: { current: null },
  lastSummary: { current: null },
});

/** The screen of a quiz: its introduction, its questions, and then its results. */
export function QuizView({ place, record, parents, loading, isLoaded, takeAgain, embedding, navigation }: Props) {
  const { courseId } = place;
  const { t, global, colors } = useLook();
  const online = useOnline();
  const { bottom } = useSafeAreaInsets();
  const adjustHeightForTabBar = useAdjustHeightForTabBar();
  const settings = useAppSelector((state) => state.settings.settings);
  // The course that came with the parents goes first, and the store is the fallback. It may still
  // be undefined, for instance before the course has arrived.
  const course = useAppSelector((state) => parents.course ?? getCourseById(state)(courseId));
  const isShowingOpenCourseForGuestUser = useAppSelector(({ auth }) =>
    shouldShowCourseContentForGuestUser(course, auth.isLoggedIn),
  );
  // Keyed on the record, so the view model changes identity only when a new record arrives and not
  // at each redraw of the screen.
  const quiz = useMemo(() => quizToViewModel(record), [record]);
  const accessObject = getAccess(record.tq_access, settings ?? {}, PAGES.course);

  // Until the record has arrived, a denial could rest on incomplete data. The access alert is
  // therefore given this flag too, and the attempt isn't ready before it is true.
  const isKnown = isLoaded && !loading;
  const accessError = whyLocked(record);
  const isDenied = isQuizDenied(record, course);
  useAccessAlert({ isKnown, isDenied, message: accessError, leave: () => popToCourse(navigation) });

  useLookAhead(quiz);

  const quizAssociatedCookie = useAssociatedCookie(parents);
  // The attempt is ready once the record is known, the quiz isn't denied and page access isn't
  // refused. The test is for exactly false, so a can_access that is undefined doesn't block.
  const attempt = useAttempt({
    quiz,
    courseId,
    takeAgain,
    quizAssociatedCookie,
    quizAssociatedIds: associatedIdsOf(parents, courseId),
    isReady: isKnown && !isDenied && accessObject.can_access !== false,
  });
  const { questions, currentSwiperPosition, isResultsVisible, isFormOnEndQuizVisible, completed } = attempt;

  // A web view keeps its keyboard until another field has taken the focus from it.
  const hiddenField = useRef<ComponentRef<typeof TextInput>>(null);
  // The early return matters: focusing the hidden field with no keyboard open could bring one up.
  // With one open, the field takes the focus first, and only then can the dismissal work on a
  // keyboard that belonged to a web view.
  const putKeyboardAway = () => {
    if (!isKeyboardShown()) return;
    hiddenField.current?.focus();
    dismissKeyboard();
  };
  // Offline, the content is hidden but still mounted, so a focused field could otherwise keep its
  // keyboard open over the offline card.
  useWhen(!online, putKeyboardAway);

  const [popups] = useState(makePopups);
  const steps = useQuestionSteps(attempt, record.mode, popups, putKeyboardAway);
  // Only a result whose is_pass is exactly true counts as passed; with no result yet, this is
  // false.
  const completion = useParentCompletion(parents, courseId, completed?.is_pass === true, () => navigation.goBack());
  const headerProps = useHeaderProps(place, course, isShowingOpenCourseForGuestUser, navigation);
  // Position 1 is questions[0]. Position 0 looks up index -1, which is undefined, and that is what
  // selects the introduction below.
  const question = questions[currentSwiperPosition - 1];

  // The order of the checks sets their priority: a lock or a missing record beats everything, then
  // come the results, the end form and the cards. This is a plain function, not a component, so it
  // must call no hooks, as it returns early.
  const content = () => {
    if (accessError || !isLoaded) return null;
    // Both conditions are needed, since the results can't be drawn without a result. If the flag
    // is set before the result exists, the later stages are tried instead.
    if (isResultsVisible && completed) {
      return <QuizResults {...place} {...completion} {...{ navigation, questions }} quiz={record} result={completed} />;
    }
    if (isFormOnEndQuizVisible) return <EndForm attempt={attempt} />;
    return (
      <>
        <QuizTitle {...{ attempt, place, headerProps }} quizOrder={record.menu_order} />
        <CardDeck position={currentSwiperPosition}>
          {question ? (
            <QuestionCard {...{ question, attempt, steps, navigation }} />
          ) : (
            <IntroCard
              {...{ attempt, loading, quizAssociatedCookie, isShowingOpenCourseForGuestUser }}
              materials={record.materials}
            />
          )}
        </CardDeck>
        {online && attempt.isAnswering && (
          <QuizDialogs {...{ attempt, steps, popups, record, adjustHeightForTabBar }} />
        )}
      </>
    );
  };

  // The hidden field stands outside the content that is hidden offline, so it can still take the
  // focus then. The strip at the bottom keeps the safe area free when the height isn't adjusted
  // for a tab bar.
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyFrontBg }]}>
      <TextInput ref={hiddenField} aria-hidden tabIndex={-1} style={styles.hiddenField} />
      <QuizHeader {...{ place, embedding, headerProps, isResultsVisible }} />
      {/* It stays mounted without a network, so that nothing that was typed or picked is lost. */}
      <View style={online ? styles.fill : styles.hidden}>{content()}</View>
      {attempt.isAnswering && <Uploads attempt={attempt} />}
      {!online && (
        <HookComponent
          Default={OfflineCard}
          Custom={getExternalCodeSetup().quizApi.OfflineComponent}
          {...{ global, t }}
          wrapperCompsStyle={styles.fill}
          renderNav={() => null}
        />
      )}
      {!adjustHeightForTabBar && <View style={{ height: correctBottomSafeArea(bottom) }} />}
      <AccessWrapper accessObject={accessObject} pageType={PAGES.course} screenTitle={quiz.title} contentInset={0} />
    </View>
  );
}

/**
 * The hidden field has no height and is fully transparent, but it isn't set to display none,
 * because it has to be able to take the focus. Its absolute position keeps it from taking room in
 * the column.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  hidden: { display: 'none' },
  hiddenField: { position: 'absolute', height: 0, width: 1, padding: 0, opacity: 0 },
});
