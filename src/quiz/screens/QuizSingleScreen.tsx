import { useMemo, useState } from 'react';
import { useDispatch } from 'react-redux';
import type { QuizRecord } from '@/api/records';
import { builtKey, useTranslation } from '@/i18n';
import { StepFailure, StepSpinner } from '@/learn/step/components/waiting';
import type { Navigation, ScreenInputs } from '@/navigation';
import type { RouteParams } from '@/navigation/routeParams';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { useIsDue } from '@/ui/react/useIsDue';
import { useWhen } from '@/ui/react/useWhen';
import { requestSingleQuiz } from '../actions';
import { useParent, type QuizRoute } from '../attempt/parent';
import type { Embedding } from '../components/QuizHeader';
import { QuizView } from '../components/QuizView';
import { getQuiz } from '../selectors';

type ScreenProps = ScreenInputs<'QuizSingleScreen'> & Partial<RouteParams['QuizSingleScreen']> & Embedding;

interface Props {
  place: QuizRoute;
  /** The record that the caller holds. */
  given?: Omit<QuizRecord, 'id'>;
  takeAgain: boolean;
  embedding: Embedding;
  navigation: Navigation;
}

/** The screens of a course load a quiz as they open it. A link brings only a short record. */
function useQuizRecord({ quizId, courseId }: QuizRoute, given?: Omit<QuizRecord, 'id'>) {
  const dispatch = useDispatch();
  const fullQuiz = useAppSelector((state) => getQuiz(state, quizId));
  const isLoading = useAppSelector(({ singleQuiz }) => singleQuiz.loading.has(quizId));
  const errorCode = useAppSelector(({ singleQuiz }) => singleQuiz.errorCode);
  const isWhole = fullQuiz?.settings !== undefined;

  // A load begins a moment after it is asked for.
  const [isAwaited, setAwaited] = useState(!isLoading && (!isWhole || given !== undefined));
  if (isAwaited && isLoading) setAwaited(false);
  useWhen(isAwaited, () => dispatch(requestSingleQuiz({ ...given, id: quizId }, courseId)));

  // So does the load of the screen that opened this one. Until then the cache holds the progress of the last visit.
  const isEarly = !useIsDue(0);

  const loading = isLoading || isAwaited || isEarly;
  // The error is shared by all quizzes, so one that comes after this record belongs to another.
  const [hasArrived, setArrived] = useState(false);
  if (!hasArrived && !loading && errorCode === null) setArrived(true);
  const hasFailed = !loading && !hasArrived && errorCode !== null;
  return { fullQuiz, loading, hasFailed, errorCode, retry: () => setAwaited(hasFailed) };
}

function QuizLoader({ given, ...props }: Props) {
  const { place, takeAgain, navigation } = props;
  const { t } = useTranslation();
  const online = useOnline();
  const parent = useParent(place);
  const { fullQuiz, loading, ...quiz } = useQuizRecord(place, given);

  const [hasAsked, setAsked] = useState(false);
  const load = () => {
    setAsked(true);
    parent.load();
    if (quiz.hasFailed) quiz.retry();
  };
  useWhen(online, load);

  const quizzes = [parent.parentObject?._embedded?.quizzes ?? []].flat(2);
  const quizNumber = quizzes.findIndex(({ id }) => id === place.quizId);
  const listed = quizzes[quizNumber];
  const record = useMemo((): QuizRecord => {
    const known = fullQuiz ?? listed ?? { id: place.quizId };
    // What the cached record holds of saved progress belongs to the attempt that was just handed in.
    return takeAgain ? { ...known, quiz_resume_activity: undefined } : known;
  }, [fullQuiz, listed, place.quizId, takeAgain]);

  const isLoaded = parent.isLoaded && !quiz.hasFailed;
  if (isLoaded || !online) return <QuizView {...props} {...{ record, loading, isLoaded }} parents={parent.records} />;
  if (parent.isLoading || !hasAsked) return <StepSpinner navigation={navigation} />;
  const errorCode = quiz.hasFailed ? quiz.errorCode : parent.errorCode;
  return <StepFailure text={errorCode ? t(builtKey(errorCode)) : null} retry={load} navigation={navigation} />;
}

/** Where a quiz is taken. Another screen may hold it, and then gives as props what the route would. */
export default function QuizSingleScreen({ route, navigation, hidePrevNext, hideBackToCourse, ...own }: ScreenProps) {
  const isEmbedded = Boolean(own.parentId && own.parent && own.quizId && own.courseId && own.quiz);
  const { parent, parentId, courseId = '', quiz, quizId = quiz?.id } = isEmbedded ? own : (route.params ?? {});
  return (
    <QuizLoader
      key={`${courseId}/${quizId}`}
      place={{ quizId: Number(quizId), courseId, parent, parentId: parentId ? Number(parentId) : null }}
      given={quiz}
      takeAgain={Boolean(route.params?.takeAgain)}
      embedding={isEmbedded ? { hidePrevNext, hideBackToCourse } : {}}
      navigation={navigation}
    />
  );
}

QuizSingleScreen.options = { headerShown: false };
