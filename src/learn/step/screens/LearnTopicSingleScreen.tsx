/*
 * Shows one topic of a lesson and lets the learner complete it. The exported screen settles the
 * three ids, a loader waits for the parent lesson and the course's tree, and only then is the
 * topic itself mounted, which requests its own record again. Store state, `displayRules` and the
 * hooks for external code are gathered into one `Step` object, which `StepView` draws. When a
 * reload of the tree shows that only the lesson itself is left to complete, the learner is taken
 * back to it.
 */
import { useIsFocused } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { CourseTree } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { builtKey, inSentence, useTranslation } from '@/i18n';
import { buildLearnTopicEmbedUrl } from '@/lib/embedUrls';
import type { Id } from '@/lib/id';
import { openScreen, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { usePrevious } from '@/ui/react/usePrevious';
import { useWhen } from '@/ui/react/useWhen';
import { useLook } from '@/ui/theme/look';
import { getCourseById } from '../../course/selectors';
import { useLearndashLabels } from '../../labels';
import { isTopicDenied, whyLocked } from '../../tree/access';
import { areCompleted } from '../../tree/progress';
import { _topicToViewModel } from '../../viewModels';
import { lessonActions, topicActions } from '../actions';
import { StepView } from '../components/StepView';
import { StepFailure, StepSpinner } from '../components/waiting';
import { popToCourse, useAccessAlert, useCompletionAlert, useCourseTree, useOnFocus } from '../lifecycle';
import { displayRules, topicRefusal } from '../rules';
import { getLesson, getLessonTopics, getTopic, mayMarkIncomplete } from '../selectors';
import type { EmbeddingProps, Step } from '../types';

type ScreenProps = ScreenInputs<'LearnTopicSingleScreen'> & EmbeddingProps;

/**
 * `id` and `lessonId` are already numbers and can be used on the store's sets and compared with
 * `===`. `courseId` is still as it was passed in, so it needs `Number()` for that.
 */
interface Props {
  screen: ScreenProps;
  id: number;
  lessonId: number;
  courseId: Id;
}

/** Runs when the tree has been loaded again while this screen is in view: never from under a quiz's results. */
function useOnTreeReloaded(courseId: Id, onReloaded: () => unknown) {
  const isFocused = useIsFocused();
  const isLoading = useAppSelector(({ singleCourse }) => singleCourse.loadingDetails.has(Number(courseId)));
  // True only in a render that sees loading go from true to false. A tree that was there all
  // along, and was not loaded again, triggers nothing.
  const hasEnded = usePrevious(isLoading) && !isLoading;
  useWhen(hasEnded, () => isFocused && onReloaded());
}

/**
 * Mounted only once the lesson is marked as loaded and the tree is there. The topic may still be
 * missing from the store, so `found` can be undefined.
 */
function LoadedTopic({ screen, id, lessonId, courseId, courseTree }: Props & { courseTree: CourseTree }) {
  const { navigation } = screen;
  const dispatch = useDispatch();
  const { t, global, colors } = useLook();
  const labels = useLearndashLabels();
  const hooks = getExternalCodeSetup().learnTopicSingleScreenApi;
  const course = useAppSelector((state) => getCourseById(state)(courseId));
  const lesson = useAppSelector((state) => getLesson(state, lessonId));
  const lessonTopics = useAppSelector((state) => getLessonTopics(state, lessonId));
  const found = useAppSelector((state) => getTopic(state, id, lessonId));
  const loading = useAppSelector(({ singleLearnTopic }) => singleLearnTopic.loading.has(id));
  // Unlike `loading`, this isn't tied to the id: it is true while the completion of whichever
  // topic is under way.
  const completing = useAppSelector(({ singleLearnTopic }) => singleLearnTopic.completing !== null);
  const videoWatched = useAppSelector(({ singleLearnTopic }) => singleLearnTopic.videoWatched.has(id));
  const markIncomplete = useAppSelector(mayMarkIncomplete);

  // Remembered because a new `{ id }` in each render would make the view model below be built
  // again each time.
  const record = useMemo(() => found ?? { id }, [found, id]);
  const topic = useMemo(() => _topicToViewModel(record, lessonTopics.toArray()), [record, lessonTopics]);
  // A lesson that isn't in the tree gives -1, and `parent` is then undefined, which also rules out
  // going back to it below.
  const lessonOrder = courseTree.lessons?.findIndex((node) => node.id === lessonId) ?? -1;
  const parent = courseTree.lessons?.[lessonOrder];
  const topicAccessError = whyLocked(record);

  // Until the first focus has sent the request, `loading` is false simply because nothing was
  // asked for. Without this flag, access would be judged at once, on the old record.
  const [hasStarted, setStarted] = useState(false);
  // Does nothing when the topic isn't in the store; access is then judged on the bare `{ id }`.
  const reload = () => found && dispatch(topicActions.requestSingleTopic(found, courseId));
  useOnFocus(() => {
    reload();
    setStarted(true);
  });
  useAccessAlert({
    // The lesson's list may be from a time when the topic was still locked.
    isKnown: hasStarted && !loading,
    isDenied: isTopicDenied(record),
    message: topicAccessError,
    // Goes back past the parent lesson as well. With the routes Home, CoursesSingleScreen,
    // LessonSingleScreen and this one, the course is at index 1, so 4 - 1 - 1 = 2 screens are
    // popped.
    leave: () => popToCourse(navigation),
  });
  useCompletionAlert(
    t('lessonTopic:completeErrorTitle', { topic: inSentence(labels.topic) }),
    useAppSelector(({ singleLearnTopic }) => singleLearnTopic.completingErrorMessage),
  );

  const navigateToParentLesson = () =>
    openScreen(navigation, 'LessonSingleScreen', { courseId, lessonId, lesson }, String(lessonId));
  // All the topics and quizzes of the parent are done but the lesson isn't, so the learner still
  // has to complete it on its own screen. Where steps may be marked incomplete, the learner stays
  // here.
  const shouldGoBackToLessonOnComplete =
    parent && !parent.completed && areCompleted(parent.topics) && areCompleted(parent.quiz) && !markIncomplete;
  // The parent's progress is read from the tree, so the check waits for a tree load to end and
  // doesn't run straight after `complete`.
  useOnTreeReloaded(courseId, () => shouldGoBackToLessonOnComplete && navigateToParentLesson());

  const topicQuizzesCompleted = areCompleted(topic.quizzes);
  // A course that isn't in the store counts as one without access, which keeps the complete button
  // disabled.
  const rules = displayRules(topic, {
    videoWatched,
    stepsCompleted: topicQuizzesCompleted,
    mayComplete: Boolean(course?.has_course_access) && !course?.error_message?.message,
  });
  const complete: Step['complete'] = (action) => dispatch(topicActions.complete(action, id, lessonId, courseId));
  const completeTopic = () => complete('complete');
  const incompleteTopic = () => complete('incomplete');
  const words = { lesson: labels.lesson, item: labels.topic };
  const presentNextLockedAlert = () =>
    alert(t('lessonContent:nextLockedTitle', words), t('lessonContent:nextLockedMessage', words), [
      { text: t('common:close') },
      { text: labels.lesson ?? t('common:ok'), onPress: navigateToParentLesson },
    ]);

  // Both step screens fill in this same shape, so `StepView` needn't know the differences between
  // their records. `...rules` brings `showVideo`, `showComplete`, `completeDisabled` and
  // `contentListUnlocked`.
  const step: Step = {
    kind: 'topic',
    id,
    courseId,
    record,
    loading,
    completing,
    videoWatched,
    reload,
    complete,
    ...rules,
    place: { lessonId, topicId: id },
    viewModel: topic,
    subtitle: (
      <View style={global.row}>
        <Text style={global.courseHeaderSubTitle}>
          {t('lessonTopic:lessoncount', { lesson: labels.lesson, current: lessonOrder + 1 })}
        </Text>
        <View style={global.dotSep} />
        <Text style={global.courseHeaderSubTitle}>
          {t('lessonTopic:count', { topic: labels.topic, current: topic.order })}
        </Text>
      </View>
    ),
    pageUrl: buildLearnTopicEmbedUrl(topic.link ?? ''),
    quizzes: topic.quizzes,
    isOpenToGuest: false,
    isTimed: topic.requiredTimer,
    isRefused: Boolean(topicAccessError),
    // Once the id is in the watched set, `displayRules` gives new answers: a video shown "BEFORE"
    // opens the content list, and the button is no longer held back by the video.
    setVideoWatched: () => dispatch(topicActions.videoWatched(id)),
    // Time is judged before quizzes. With a required 60 seconds, 59 are refused for time, while 60
    // go on to the check of the quizzes.
    refusalAfter: (seconds) => topicRefusal(topic, seconds, t, labels),
    nextLockedAlert: presentNextLockedAlert,

    hookApi: 'learnTopicSingleScreenApi',
    slots: {
      Header: hooks.LearnTopicScreenHeader,
      Title: hooks.LearnTopicTitleComponent,
      MaterialsTitle: hooks.LearnTopicMaterialsSectionTitle,
      Action: hooks.LearnTopicActionComponent,
    },
    slotProps: {
      // Custom titles report their height, though nothing here is placed by it.
      header: { topic, lessonOrder, setHeaderHeight: () => {} },
      video: { topic, completeTopic },
      after: { topic, lessonOrder, lesson },
      action: { topicVM: topic },
    },
    propNames: { onComplete: 'onCompleteTopicClick', videoStyle: 'topicVideoStyle' },
    afterContent: hooks.afterContentRenderer(record, global, colors, navigation),
    // External code can remove the bar altogether, for which null is returned. The arguments of
    // `transformTopicActionButtons` go by position, so a change to the order of `state` would hand
    // existing hooks the wrong values.
    transformActionBar: (bar) => {
      if (!hooks.showMarkAsComplete(record)) return null;
      const state = [rules.showComplete, global, colors, topic, completing, labels];
      return hooks.transformTopicActionButtons(bar, ...state, completeTopic, incompleteTopic);
    },
  };
  return <StepView step={step} screen={screen} />;
}

/** Waits for the parent lesson, whose list holds the topic. */
function TopicLoader(props: Props) {
  const { screen, lessonId, courseId } = props;
  const dispatch = useDispatch();
  const { t } = useTranslation();
  const lessonLoaded = useAppSelector(({ singleLesson }) => singleLesson.loaded.has(lessonId));
  const lessonLoading = useAppSelector(({ singleLesson }) => singleLesson.loading.has(lessonId));
  const errorCode = useAppSelector(({ singleLearnTopic }) => singleLearnTopic.errorCode);
  // `tree.isLoading` is also true until `load` has been called, so the first render shows the
  // spinner and not a failure.
  const { courseTree, ...tree } = useCourseTree(courseId);

  // Requests only what is lacking, so it can serve each return to the screen and "Retry" alike.
  const load = () => {
    if (!lessonLoaded) dispatch(lessonActions.requestSingleLesson({ id: lessonId }, courseId));
    tree.load();
  };
  useOnFocus(load);

  // Content comes before the spinner: while the lesson or tree is loaded again, the topic stays
  // mounted and keeps its state, such as whether access was already judged.
  if (lessonLoaded && courseTree) return <LoadedTopic {...props} courseTree={courseTree} />;
  if (lessonLoading || tree.isLoading) return <StepSpinner navigation={screen.navigation} />;
  return <StepFailure text={errorCode && t(builtKey(errorCode))} retry={load} navigation={screen.navigation} />;
}

export default function LearnTopicSingleScreen(screen: ScreenProps) {
  const { params } = screen.route;
  // Props win over route params, each id on its own, so a screen embedded in another can be given
  // its ids directly.
  const id = Number(screen.topicId ?? params?.id);
  const lessonId = Number(screen.lessonId ?? params?.lessonId);
  const courseId = screen.courseId ?? params?.courseId;
  // Other ids mean another key, which mounts everything anew. Otherwise `hasStarted`, `hasAsked`
  // and the access already judged would carry over to the next topic.
  return <TopicLoader key={`${courseId}/${lessonId}/${id}`} {...{ screen, id, lessonId, courseId }} />;
}

LearnTopicSingleScreen.options = { headerShown: false };
