/*
 * Puts together the whole screen of a step: header, timer, scrolling content, action bar and the
 * comments sheet. The loaded step and its context flow down to the parts, and their presses come
 * back through onComplete, which decides between undoing, completing, waiting for a load and
 * explaining a refusal. Study time sits in a ref that the timer writes and onComplete reads. When
 * the step is refused, its content, lists, video, assignments, action bar and comments are all
 * left out.
 */
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useRef, useState, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { AssignmentRecord } from '@/api/records';
import { MiniController } from '@/content/audio/MiniController';
import { useAdjustHeightForTabBar } from '@/content/composer/useBarMotion';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { AccessWrapper, getAccess, PAGES, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Icon } from '@/ui/icons';
import { FailedView } from '@/ui/lists/failures';
import { ContentPlaceholder } from '@/ui/loaders';
import { ModalBgState, ModalScaleView } from '@/ui/modals';
import { Behind } from '@/ui/overlays/Behind';
import { useWhen } from '@/ui/react/useWhen';
import { correctBottomSafeArea } from '@/ui/theme';
import { IntercomButton } from '@/ui/widgets/IntercomButton';
import { AssignmentUploadList } from '../../assignments/components/AssignmentUploadList';
import { CommentsComponent, CourseCommentsModal } from '../../comments/CourseCommentsModal';
import { mayMarkIncomplete } from '../selectors';
import type { EmbeddingProps, Step } from '../types';
import { useStepContext } from '../useStepContext';
import { ActionBar } from './ActionBar';
import { ElapsedTimer, type TimerHandle } from './ElapsedTimer';
import { StepContent } from './StepContent';
import { StepHeader } from './StepHeader';
import { StepLists } from './StepLists';
import { StepVideo } from './StepVideo';

/** Time counts for one stay on the screen. It is kept out of the state, so that a tick redraws nothing here. */
function useStudyTime() {
  const isFocused = useIsFocused();
  // The timer is mounted only for timed steps that have loaded, so this handle can be null.
  const timer = useRef<TimerHandle>(null);
  const spentSecconds = useRef(0);
  const onStop = useEffectEvent(() => {
    timer.current?.reset(0);
    spentSecconds.current = 0;
  });
  // Losing focus sets both the shown time and the counted time back to zero; coming back starts a
  // new count. Resetting only one would let the text and the check in onComplete disagree.
  useEffect(() => {
    if (!isFocused) onStop();
  }, [isFocused]);
  // Writing to the ref causes no redraw, and the callback keeps its identity. The void makes it
  // return nothing.
  const onTimePassed = useCallback((seconds: number) => void (spentSecconds.current = seconds), []);
  return { timer, paused: !isFocused, onTimePassed, getSpentSeconds: () => spentSecconds.current };
}

/** The sheet shows the comments of an assignment, or without one those of the step itself. */
function useCommentsModal(startsOpen: boolean | undefined) {
  // The starting value is read on the first render only; later changes of the route's openComments
  // don't open the sheet.
  const [modalBgCommentsState, setState] = useState(startsOpen ? ModalBgState.open : ModalBgState.closed);
  const [selectedAssignment, setSelectedAssignment] = useState<AssignmentRecord>();
  return {
    modalBgCommentsState,
    selectedAssignment,
    commentsComponent: selectedAssignment ? CommentsComponent.assignment : CommentsComponent.lesson,
    // Calling this without an assignment clears the previous one, so the step's own comments
    // appear. The header wraps the call in an argument-free function, which keeps the press event
    // from being taken for an assignment.
    openCommentsModal: (assignment?: AssignmentRecord) => {
      setSelectedAssignment(assignment);
      setState(ModalBgState.open);
    },
    closeCommentsModal: useCallback(() => setState(ModalBgState.closed), []),
  };
}

interface Props {
  step: Step;
  screen: ScreenInputs<'LessonSingleScreen' | 'LearnTopicSingleScreen'> & EmbeddingProps;
}

/** The screen of a lesson or of a topic. */
export function StepView({ step, screen }: Props) {
  const { kind, id, courseId, record, viewModel, hookApi, loading, completing, isRefused } = step;
  const { slotProps, propNames } = step;
  const context = useStepContext(step, screen.navigation);
  const { t, global, colors } = context;
  const markIncomplete = useAppSelector(mayMarkIncomplete);
  const settings = useAppSelector((state) => state.settings.settings);
  const { bottom } = useSafeAreaInsets();
  const isAboveTabBar = useAdjustHeightForTabBar();
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const { timer, paused, onTimePassed, getSpentSeconds } = useStudyTime();

  const { modalBgCommentsState, commentsComponent, selectedAssignment, openCommentsModal, closeCommentsModal } =
    useCommentsModal(screen.route.params?.openComments);
  // A refused step shows no comments even if the route asked for them. The black background and
  // the covered page follow this value too, so they can't get out of step with the sheet.
  const hasComments = modalBgCommentsState === ModalBgState.open && !isRefused;

  const [isAwaited, setAwaited] = useState(false);
  // The order of the checks matters. A running completion swallows the press. A completed step is
  // undone or left alone, without asking for a refusal. Only an open step has its time and other
  // conditions checked.
  const onComplete = () => {
    if (completing) return;
    if (viewModel.completed) return markIncomplete ? step.complete('incomplete') : undefined;
    // The seconds are read at the moment of the press: after 45 ticks in one stay, the step is
    // asked whether 45 seconds are enough.
    const refusal = step.refusalAfter(getSpentSeconds());
    // Without a refusal the step completes at once, even during a load. Waiting is only for a
    // refusal that fresh data might lift.
    if (!refusal) return step.complete('complete');
    // A quiz that was just taken counts once the step has been loaded again.
    if (loading) return setAwaited(true);
    // The button that scrolls down is added only where the refusal points to the list, which
    // stands low on the page.
    const toList = { text: t('common:ok'), onPress: () => page.current?.scrollToEnd() };
    alert(refusal.title, refusal.message, refusal.pointsToList ? [toList] : undefined);
  };

  // Repeats the waiting press once loading has ended. The flag is cleared first, and since loading
  // is now false, a remaining refusal leads to the alert and not to another wait.
  useWhen(isAwaited && !loading, () => {
    setAwaited(false);
    // Nobody is told anything after leaving. The site may have completed the step itself, which a press would undo.
    if (!paused && !viewModel.completed) onComplete();
  });

  // True while a configured video is unwatched and the step is still open; otherwise the action
  // bar gets no hint. If the video isn't on show yet, the hint comes from a refusal asked for with
  // endless time, so no finite minimum of time can cause it.
  const awaitsVideo = Boolean(viewModel.settings.video?.shown) && !step.videoWatched && !viewModel.completed;
  // A video that comes last isn't there before the rest is done.
  const hint = step.showVideo ? t('lesson:watchVideoFirst') : step.refusalAfter(Infinity)?.message;

  // Anything but a non-empty string becomes undefined, which the checks below and StepLists treat
  // as no materials.
  const materials = typeof record.materials === 'string' && record.materials ? record.materials : undefined;
  // Needs an unlocked list with at least one entry: topics [] with quizzes null gives false, and a
  // single quiz is enough.
  const showContentList = step.contentListUnlocked && Boolean(step.topics?.length || step.quizzes?.length);
  const front = { backgroundColor: colors.bodyFrontBg };

  // False renders nothing, so a refused step leaves no gap here.
  const lists = !isRefused && <StepLists {...{ step, context, materials, showContentList }} />;
  const assignments = !isRefused && viewModel.assignment_upload && (
    <AssignmentUploadList
      {...{ courseId, hookApi }}
      lesson_topic_id={id}
      settings={viewModel.settings.assignment_upload}
      openCommentsModal={openCommentsModal}
      lightMode={screen.lightMode}
      buttonContainerStyle={screen.buttonContainerStyle}
    />
  );
  // The same handler goes in twice: as onPress for the default bar, and under the step's own prop
  // name for a custom one. A press that waits for a load counts as completing, so the spinner
  // shows during the wait.
  const actionBar = (
    <HookComponent
      Default={ActionBar}
      Custom={step.slots.Action}
      {...context}
      {...slotProps.action}
      {...{ [propNames.onComplete]: onComplete }}
      {...{ kind, markIncomplete }}
      completing={completing || isAwaited}
      showComplete={step.showComplete}
      completeDisabled={step.completeDisabled}
      completed={viewModel.completed}
      hint={awaitsVideo ? hint : undefined}
      onPress={onComplete}
    />
  );

  // The action bar stands outside the ScrollView and stays in view while the content scrolls.
  // Assignments come before the lists for a lesson, but after them for a topic. The bottom inset
  // is added only where no tab bar sits below the screen. The access layer comes last, so it is
  // drawn over the rest.
  return (
    <View style={[styles.fill, { backgroundColor: hasComments ? '#000000' : colors.coursesBg }]}>
      <Behind isCovered={hasComments}>
        <ModalScaleView modalState={hasComments ? ModalBgState.open : ModalBgState.closed} disableScaling style={front}>
          <StepHeader
            {...{ step, context, onTimePassed }}
            embedding={screen}
            openComments={() => openCommentsModal()}
          />
          {step.isTimed && (
            <View style={styles.timer}>
              {!loading && (
                <>
                  <Icon fontIconName="stopwatch" weight={400} size={20} tintColor={colors.textIconColor} />
                  <ElapsedTimer
                    ref={timer}
                    initialSeconds={0}
                    {...{ paused, onTimePassed }}
                    textProps={{ style: [global.timer, { color: colors.textColor }] }}
                  />
                </>
              )}
            </View>
          )}
          <ScrollView
            ref={page}
            style={materials || showContentList ? { backgroundColor: colors.coursesBg } : front}
            contentContainerStyle={styles.content}
          >
            {!isRefused && step.showVideo && <StepVideo step={step} onComplete={onComplete} />}
            {kind === 'lesson' && loading && !record._embedded && (
              <ContentPlaceholder base={colors.headingsColor} style={styles.placeholder} />
            )}
            {step.hasFailed && <FailedView onRetry={step.reload} />}
            {!isRefused && <StepContent {...{ viewModel, hookApi, courseId }} pageUrl={step.pageUrl} />}
            {kind === 'lesson' && assignments}
            {lists}
            {step.afterContent}
            {kind === 'topic' && assignments}
            <HookComponent
              Custom={getExternalCodeSetup()[hookApi].AfterMaterialsComponent}
              {...context}
              {...slotProps.after}
              materials={materials}
            />
          </ScrollView>
          {!isRefused && step.transformActionBar(actionBar)}
          {!isAboveTabBar && <View style={{ height: correctBottomSafeArea(bottom) }} />}
          <MiniController />
          <IntercomButton style={styles.support} />
        </ModalScaleView>
      </Behind>
      {hasComments && (
        <CourseCommentsModal
          component={commentsComponent}
          object={selectedAssignment ?? record}
          lesson_topic_id={id}
          modalBgState={modalBgCommentsState}
          closeCommentsModal={closeCommentsModal}
        />
      )}
      <AccessWrapper
        accessObject={getAccess(record.tq_access, settings ?? {}, PAGES.course)}
        pageType={PAGES.course}
        screenTitle={viewModel.title}
        contentInset={0}
      />
    </View>
  );
}

/**
 * The timer row keeps a minimum height, so the content doesn't jump when the icon and the text
 * appear after loading.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  timer: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 6, paddingStart: 20 },
  content: { paddingBottom: 30 },
  placeholder: { padding: 20 },
  support: { bottom: 100 },
});
