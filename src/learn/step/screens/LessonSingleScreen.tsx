/*
 * Shows one lesson and lets the learner complete it. The exported screen settles the ids, and a
 * loader requests the lesson on each visit, along with what is lacking of the course and its tree.
 * As soon as a cached lesson and the tree are both there, the content is mounted, even if the full
 * lesson is still on its way. It combines the record, the lesson's node in the tree and the
 * course's access into one `Step` object, which `StepView` draws.
 */
import { StackActions } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo } from 'react';
import { Text } from 'react-native';
import { useDispatch } from 'react-redux';
import type { CourseTree, Lesson } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { builtKey, inSentence, useTranslation } from '@/i18n';
import { buildLessonEmbedUrl } from '@/lib/embedUrls';
import type { Id } from '@/lib/id';
import type { ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { usePrevious } from '@/ui/react/usePrevious';
import { useLook } from '@/ui/theme/look';
import { getCourseById } from '../../course/selectors';
import { useLearndashLabels } from '../../labels';
import { isLessonDenied, shouldShowCourseContentForGuestUser, whyLocked } from '../../tree/access';
import { areCompleted } from '../../tree/progress';
import { lessonToViewModel } from '../../viewModels';
import { lessonActions } from '../actions';
import { LessonLoadingPlaceholder, StepFailure } from '../components/waiting';
import { StepView } from '../components/StepView';
import { useAccessAlert, useCompletionAlert, useCourseTree, useOnFocus } from '../lifecycle';
import { displayRules, lessonRefusal } from '../rules';
import { getLesson, getLessonTopics } from '../selectors';
import type { EmbeddingProps, Step } from '../types';

type ScreenProps = ScreenInputs<'LessonSingleScreen'> & EmbeddingProps;

/**
 * `lessonObject` comes from the cache and may not be complete yet; whether the full lesson has
 * arrived is read separately, as `isLoaded`.
 */
interface Props {
  screen: ScreenProps;
  courseId: Id;
  lessonObject: Lesson;
  courseTree: CourseTree;
  loadFullLesson: () => void;
}

function LoadedLesson({ screen, courseId, lessonObject, courseTree, loadFullLesson }: Props) {
  const { id } = lessonObject;
  const { navigation, route } = screen;
  const dispatch = useDispatch();
  const { t, global, colors } = useLook();
  const labels = useLearndashLabels();
  const hooks = getExternalCodeSetup().lessonSingleScreenApi;
  const course = useAppSelector((state) => getCourseById(state)(courseId));
  const isOpenToGuest = useAppSelector(({ auth }) => shouldShowCourseContentForGuestUser(course, auth.isLoggedIn));
  const topicList = useAppSelector((state) => getLessonTopics(state, id));
  const topics = useMemo(() => topicList.toArray(), [topicList]);
  const loading = useAppSelector(({ singleLesson }) => singleLesson.loading.has(id));
  const isLoaded = useAppSelector(({ singleLesson }) => singleLesson.loaded.has(id));
  // True only for this lesson's own completion, as the store holds the id of the lesson being
  // completed.
  const completing = useAppSelector(({ singleLesson }) => singleLesson.completing === id);
  const videoWatched = useAppSelector(({ singleLesson }) => singleLesson.videoWatched.has(id));
  const hasFailed = useAppSelector(({ singleLesson }) => singleLesson.errorCode !== null);

  const lessons = courseTree.lessons ?? [];
  const lessonOrder = lessons.findIndex((node) => node.id === id);
  const node = lessons[lessonOrder];
  // The position is passed counting from 1: index 2 among 10 lessons gives 10 and 3. The memo
  // depends on the length and the index, not on `lessons`, so a reloaded tree that leaves both
  // alone doesn't cause a new view model.
  const lesson = useMemo(
    () =>
      Object.assign(lessonToViewModel(lessonObject, undefined, lessons.length, lessonOrder + 1), {
        contentAccessError: whyLocked(lessonObject),
      }),
    [lessonObject, lessons.length, lessonOrder],
  );

  const pop = () => navigation.dispatch(StackActions.pop());
  // Judged by the course and not by the lesson's own loading: its access field must be there and
  // no request for it may be running. Before that, a missing course could be mistaken for a
  // refusal.
  useAccessAlert({
    isKnown: useAppSelector(
      ({ singleCourse }) => course?.has_course_access !== undefined && !singleCourse.loading.has(Number(courseId)),
    ),
    isDenied: isLessonDenied(lessonObject, course),
    message: lesson.contentAccessError,
    leave: pop,
  });
  useCompletionAlert(
    t('lesson:completeErrorTitle', { lesson: inSentence(labels.lesson) }),
    useAppSelector(({ singleLesson }) => singleLesson.completeErrorCode),
  );

  // What the network no longer brings may be among the downloads.
  const online = useOnline();
  // Being an effect event, it reads the latest `loading` and `hasFailed` without making the effect
  // run when they change. A lesson that arrived in good order isn't requested again.
  const readDownloaded = useEffectEvent(() => (loading || hasFailed) && loadFullLesson());
  const wasOnline = usePrevious(online);
  // Acts only on the change from online to offline. A lesson opened without a network has already
  // been requested on focus.
  useEffect(() => {
    if (wasOnline && !online) readDownloaded();
  }, [wasOnline, online]);

  // Without a node in the tree nothing counts as done, so a video shown "AFTER" the steps stays
  // hidden.
  const lessonStepsCompleted = node !== undefined && areCompleted(node.topics) && areCompleted(node.quiz);
  const rules = displayRules(lesson, {
    videoWatched,
    stepsCompleted: lessonStepsCompleted,
    // Its node in the tree doesn't say what is still to do.
    mayComplete: Boolean(course?.has_course_access) && isLoaded,
  });
  const complete: Step['complete'] = (action) => dispatch(lessonActions.complete(action, id, courseId));
  // A sample lesson just closes; the alert about the locked next lesson is for the others.
  const presentNextLockedAlert = () =>
    lessonObject.is_sample ? pop() : alert(t('lesson:nextLockedTitle', labels), t('lesson:nextLockedMessage', labels));

  // `hasFailed` is narrowed here: a failure counts only when no request is running and the record
  // has no embedded data. A lesson already loaded in full thus stays readable after a failed
  // reload.
  const step: Step = {
    kind: 'lesson',
    id,
    courseId,
    record: lessonObject,
    topics,
    isOpenToGuest,
    loading,
    hasFailed: hasFailed && !loading && !lessonObject._embedded,
    completing,
    videoWatched,
    reload: loadFullLesson,
    complete,
    ...rules,
    place: { lessonId: id },
    courseRouteName: route.params?.courseRouteName,
    viewModel: lesson,
    subtitle: (
      <Text style={global.courseHeaderSubTitle}>
        {t('lesson:count', { label: labels.lesson, current: lesson.order, total: lesson.total })}
      </Text>
    ),
    pageUrl: buildLessonEmbedUrl(lesson.link ?? ''),
    quizzes: lesson.lessonQuizzes,
    isTimed: lesson.requireTimer,
    setVideoWatched: () => dispatch(lessonActions.videoWatched(id)),
    // The quiz comes first, then the topics, then the time. With a required 60 seconds, 60 are
    // still refused and 61 are enough.
    refusalAfter: (seconds) => lessonRefusal(lesson, topics, seconds, t, labels),
    nextLockedAlert: presentNextLockedAlert,

    hookApi: 'lessonSingleScreenApi',
    slots: {
      Header: hooks.LessonScreenHeader,
      Title: hooks.LessonTitleComponent,
      MaterialsTitle: hooks.LessonMaterialsSectionTitle,
      Action: hooks.LessonActionComponent,
    },
    slotProps: {
      header: { lesson },
      video: { lesson, completeLesson: () => complete('complete') },
      after: { lesson },
      action: { lesson },
    },
    propNames: { onComplete: 'onCompleteButtonClick', videoStyle: 'lessonVideoStyle' },
    // External code receives these by position, so their order has to stay. Unlike the topic's
    // hook, this one is given no functions for completing.
    transformActionBar: (bar) =>
      hooks.transformLessonActionButtons(bar, rules.showComplete, global, colors, lesson, completing, labels),
  };
  return <StepView step={step} screen={screen} />;
}

/**
 * Passes on the cached lesson when there is one. Otherwise it works with what the route or the
 * tree tells of it, both for the request and for the placeholder.
 */
function LessonLoader({ screen, courseId, id }: { screen: ScreenProps; courseId: Id; id: number }) {
  const dispatch = useDispatch();
  const { t } = useTranslation();
  const lessonObject = useAppSelector((state) => getLesson(state, id));
  const errorCode = useAppSelector(({ singleLesson }) => singleLesson.errorCode);
  const { courseTree, ...tree } = useCourseTree(courseId);

  // The lesson from the route params goes before the node in the tree. If neither exists, the
  // spread of undefined adds nothing and `{ id }` is left, which is enough to request the lesson.
  const known: object | undefined = screen.route.params?.lesson ?? courseTree?.lessons?.find((node) => node.id === id);
  // What is known of it may be no more than its node in the tree.
  const lessonToLoad: Lesson = lessonObject ?? { ...known, id };
  // Sends the request even when the lesson is cached, so that each visit refreshes it.
  const loadFullLesson = () => void dispatch(lessonActions.requestSingleLesson(lessonToLoad, courseId));
  const load = () => {
    loadFullLesson();
    // For a lesson that isn't cached, the course is requested again even if it is known; otherwise
    // only what is lacking is requested.
    tree.load(!lessonObject);
  };
  useOnFocus(load);

  if (lessonObject && courseTree)
    return <LoadedLesson {...{ screen, courseId, lessonObject, courseTree, loadFullLesson }} />;
  // This also covers the first render, before `load` has run on focus, so no failure flashes up.
  if (tree.isLoading) return <LessonLoadingPlaceholder lesson={lessonToLoad} navigation={screen.navigation} />;
  return <StepFailure text={errorCode && t(builtKey(errorCode))} retry={load} navigation={screen.navigation} />;
}

export default function LessonSingleScreen(screen: ScreenProps) {
  const { params } = screen.route;
  // Both ids are taken from one source, the params if they name either id and the props otherwise,
  // so a course from one is never paired with a lesson from the other.
  const { courseId = 0, lessonId } = (params?.courseId ?? params?.lessonId) ? params : screen;
  // With params of only `{ lesson: { id: 7 } }` and no `lessonId` among the props, the id is 7.
  const id = Number(lessonId ?? params?.lesson?.id);
  // The key mounts a new loader for another lesson or course, so what was asked for and judged
  // starts over.
  return <LessonLoader key={`${courseId}/${id}`} {...{ screen, courseId, id }} />;
}

LessonSingleScreen.options = { headerShown: false };
