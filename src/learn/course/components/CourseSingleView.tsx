/*
 * Puts the whole course screen together: the cover, the title and status card over it, the steps,
 * the final quizzes, the description and a footer with the main action. CourseScreen reads the
 * step tree and load state from the store, takes products and handlers from hooks, and hands them
 * down to the parts. The same scroll value moves cover and title, and the same step handlers serve
 * the tree, the quizzes and the continue button. A purchase sheet, the mini player and the access
 * wrapper lie beside the page, not in it.
 */
import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { use, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';
import type { Course } from '@/api/records';
import { MiniController } from '@/content/audio/MiniController';
import {
  AccessWrapper,
  getAccess,
  hasAccessHeader,
  PAGES,
  useDeeplinkClickHandler,
  type ScreenInputs,
} from '@/navigation';
import { CoursePurchaseSheet } from '@/purchases/course/CoursePurchaseSheet';
import { StoreProductsDropDownConnectCourse } from '@/purchases/course/StoreProductsDropDownConnectCourse';
import { useCourseProducts } from '@/purchases/course/useCourseProducts';
import { useAppSelector } from '@/store/react/useAppSelector';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { FailedView } from '@/ui/lists/failures';
import { SmallContentPlaceholder } from '@/ui/loaders';
import { ModalScaleView, useModalBg, useScrollableModal } from '@/ui/modals';
import { useFocusedSelector } from '@/ui/react/useFocusedSelector';
import { NAV_HEIGHT, useTheme } from '@/ui/theme';
import { IntercomButton, withAnimatedhandler, type AnimatedScroll } from '@/ui/widgets';
import { useLearndashLabels } from '../../labels';
import { shouldShowCourseContentForGuestUser } from '../../tree/access';
import { CourseContentTree } from '../../tree/components/CourseContentTree';
import { useStepClicks } from '../../tree/stepClicks';
import { courseActions } from '../actions';
import type { FullCourse } from '../fullViewModel';
import { getCourseTree } from '../selectors';
import { continueCourse, useCompletionPage, useStartCourse } from '../useCourseActions';
import { CourseAbout } from './CourseAbout';
import { CourseActionBar, hasActionBar } from './CourseActionBar';
import { CourseCover, SCROLL_RANGE, useCoverHeight } from './CourseCover';
import { CourseStatusBox } from './CourseStatusBox';
import { CourseTitleBlock } from './CourseTitleBlock';
import { DiscussionButton } from './DiscussionButton';
import { FinalQuizzesList } from './FinalQuizzesList';

interface Props extends ScreenInputs<'CoursesSingleScreen'>, AnimatedScroll {
  /**
   * Access rules, guest rules and purchases work on this record, while the parts of the page draw
   * from courseVM. Both must describe the same course.
   */
  courseObject: Course;
  courseVM: FullCourse;
  /** It was loaded whole at least once. */
  loaded: boolean;
  online: boolean;
  /**
   * It serves as the retry after a failure and as the access wrapper's refresh, and is also handed
   * to useStartCourse.
   */
  updateCourse: () => void;
}

/** The status card reaches at least so far beyond the cover. */
const CARD_OVERHANG = 37;

/**
 * Before the first full load a placeholder shows until an error takes its place. Later the
 * description stays in view, and a failure shows only if the step tree is missing and its request
 * ended with an error. While either request for this course runs, no failure is shown.
 */
function CourseScreen({
  navigation,
  route,
  courseObject,
  courseVM,
  loaded,
  online,
  updateCourse,
  adjustedScroll,
  onScroll,
}: Props) {
  const { id, hasContentAccess, forumId } = courseVM;
  const dispatch = useDispatch();
  const { global, colors } = useTheme();
  const labels = useLearndashLabels();
  const courseTree = useFocusedSelector((state) => getCourseTree(state, id));
  // Without its steps a course would look empty, and as if nobody had begun it.
  const hasFailed = useAppSelector(({ singleCourse: { loading, loadingDetails, errorCode, errorDetailsCode } }) =>
    loading.has(id) || loadingDetails.has(id) ? false : Boolean(loaded ? !courseTree && errorDetailsCode : errorCode),
  );
  // One completed step is enough. Without a tree, or with no steps in it, this is false, so the
  // start label also depends on the tree being there.
  const hasStarted = Boolean(courseTree?.prenext?.some(({ completed }) => completed));
  // The header, the step handlers, the quizzes and the action bar all get this one answer, so a
  // guest meets the same rule in each place.
  const isOpenToGuest = useAppSelector(({ auth }) =>
    shouldShowCourseContentForGuestUser(courseObject, auth.isLoggedIn),
  );
  const accessObject = getAccess(
    courseObject.tq_access,
    useAppSelector(({ settings }) => settings.settings),
    PAGES.course,
  );
  // When there is an access header the page starts NAV_HEIGHT lower, and the cover is told of it
  // as well, so that the two stay aligned.
  const accessHeader = hasAccessHeader(route, accessObject);

  // Continue goes through these handlers too, so a step opens the same way from the button as from
  // the list.
  const clicks = useStepClicks(navigation, id, isOpenToGuest, route.params?.courseRouteName);
  const startCourse = useStartCourse(courseVM, updateCourse);
  // The link being opened is compared with the course's completion page further down. Another deep
  // link from this screen thus doesn't start the header's spinner.
  const { attemptDeepLink, loadingDeepLink } = useDeeplinkClickHandler(navigation);
  useCompletionPage(courseVM, (url) => attemptDeepLink(false)(undefined, url));
  // An effect may return nothing but a cleanup function, so void drops what dispatch returns. It
  // runs again if the screen is given another course.
  useEffect(() => void dispatch(courseActions.courseOpened(id)), [dispatch, id]);

  const { products, possibleToBuy, isAwaited } = useCourseProducts(courseObject);
  const {
    modalRef: coursePurchaseModalRef,
    openModal: openCoursePurchaseModal,
    closeModal: closeCoursePurchaseModal,
  } = useScrollableModal();
  // The purchase sheet switches this state when it opens and closes, and ModalScaleView around the
  // page reacts to it.
  const { cardModalBgState, openCardModalBg, closeCardModalBg } = useModalBg();

  // It sizes the cover and, with the overhang added, the least height of the block over it. A
  // cover of 320 gives 357, so the status card ends at least 37 below the picture.
  const coverHeight = useCoverHeight(courseVM.title);
  const { bottom } = useSafeAreaInsets();
  // The context is undefined outside a tab navigator. Then the footer reaches the screen's lower
  // edge and has to add the safe area itself; above a tab bar that would leave a gap.
  const isAboveTabBar = use(BottomTabBarHeightContext) !== undefined;
  // The footer lies over the page, so its measured height becomes the page's bottom padding, plus
  // 24. It can only grow: after 64, a layout of 0 keeps 64 and the padding stays at 88, so the
  // page doesn't jump.
  const [footerHeight, setFooterHeight] = useState(0);
  // How far the learner has come, and where to go on, is known from the steps alone.
  const isStudyReady = Boolean(courseTree || courseVM.completed || !courseVM.canEnroll);
  // Until the store has answered, a course for sale would look closed.
  const showsBar = hasActionBar(courseVM) && (courseVM.hasAccess ? isStudyReady : !isAwaited);

  // The cover is drawn before the scroll view and therefore lies beneath it. The steps need
  // content access alone, while the description also waits for the first full load. The footer
  // gets a background only if it has a bar or the course has a forum, so an empty one doesn't
  // cover the page. The sheet, the mini player and the access wrapper are outside ModalScaleView
  // and aren't affected by it.
  return (
    <View style={styles.screen}>
      <IntercomButton />
      <ModalScaleView modalState={cardModalBgState} style={{ backgroundColor: colors.coursesBg }}>
        <CourseCover
          {...{ navigation, route, courseVM, accessHeader }}
          height={coverHeight}
          scrollY={adjustedScroll}
          isShowingOpenCourseForGuestUser={isOpenToGuest}
          completionPageLoading={Boolean(loadingDeepLink) && loadingDeepLink === courseVM.courseCompletionPage}
        />
        <Animated.ScrollView
          showsVerticalScrollIndicator={false}
          overScrollMode="never"
          scrollEventThrottle={16}
          onScroll={onScroll}
          contentContainerStyle={{ paddingBottom: footerHeight + 24 }}
        >
          <View
            style={[
              styles.inset,
              styles.onCover,
              { minHeight: coverHeight + CARD_OVERHANG, marginTop: accessHeader ? NAV_HEIGHT : 0 },
            ]}
          >
            <CourseTitleBlock
              courseVM={courseVM}
              lightStyle={courseVM.coverUrl !== ''}
              scrollY={adjustedScroll}
              scrollRange={SCROLL_RANGE}
            />
            <CourseStatusBox {...{ courseVM, courseTree, hasStarted, online, navigation }} />
          </View>
          {hasContentAccess && (
            <View style={styles.inset}>
              <CourseContentTree course={courseVM} labels={labels} {...clicks} />
              {courseTree?.quiz?.length ? (
                <FinalQuizzesList
                  quizzes={courseTree.quiz}
                  locked={possibleToBuy && !courseVM.hasAccess}
                  onQuizClick={clicks.onQuizClick('course', id)}
                  isShowingOpenCourseForGuestUser={isOpenToGuest}
                />
              ) : null}
            </View>
          )}
          {hasFailed && (
            <View style={[global.courseRoundBox, styles.loading]}>
              <FailedView onRetry={updateCourse} />
            </View>
          )}
          {loaded && hasContentAccess && <CourseAbout {...{ courseVM, online, navigation }} />}
          {!loaded && !hasFailed && (
            <View style={[global.courseRoundBox, styles.loading]}>
              <SmallContentPlaceholder base={colors.headingsColor} style={styles.placeholder} />
            </View>
          )}
        </Animated.ScrollView>
        {/* It lies over the page, which keeps the room for it while the bar is away during a reload. */}
        <View
          onLayout={({ nativeEvent }) => setFooterHeight((most) => Math.max(most, nativeEvent.layout.height))}
          style={[
            styles.footer,
            { paddingBottom: isAboveTabBar ? 0 : bottom },
            (showsBar || Boolean(forumId)) && { backgroundColor: colors.bodyFrontBg },
          ]}
        >
          {forumId && hasContentAccess ? <DiscussionButton forumId={forumId} navigation={navigation} /> : null}
          {showsBar && (
            <GuestAuthWrapper actionOnGuestLogin={isOpenToGuest ? 'showAlways' : 'showAuthScreen'}>
              <CourseActionBar
                {...{ courseVM, possibleToBuy, products, hasStarted, startCourse, navigation }}
                continueCourse={() => continueCourse(courseTree, isOpenToGuest, clicks)}
                priceComponentRender={() => (
                  <StoreProductsDropDownConnectCourse course={courseObject} onBuyPress={openCoursePurchaseModal} />
                )}
              />
            </GuestAuthWrapper>
          )}
        </View>
      </ModalScaleView>
      <CoursePurchaseSheet
        modalRef={coursePurchaseModalRef}
        closeModal={closeCoursePurchaseModal}
        onOpen={openCardModalBg}
        onClose={closeCardModalBg}
        course={courseObject}
        {...{ products, courseVM, online, loaded, navigation }}
      />
      <MiniController />
      <AccessWrapper
        screenTitle={courseVM.title}
        accessObject={accessObject}
        pageType={PAGES.course}
        contentInset={0}
        showRefreshButton
        loading={courseVM.loading}
        refresh={updateCourse}
      />
    </View>
  );
}

/**
 * Cover and title follow adjustedScroll, and the scroll view reports to onScroll. The two belong
 * together, so the screen is exported in this wrapper and not bare.
 */
export const CourseSingleView = withAnimatedhandler()(CourseScreen);

/**
 * In onCover the content is pushed to the lower end, so a short title and card still sit at the
 * cover's edge, while longer ones make the block grow. The padding of 120 keeps them clear of the
 * header. Since the footer is positioned absolutely, it takes no room of its own in the page.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000' },
  inset: { paddingHorizontal: 20 },
  onCover: { paddingTop: 120, justifyContent: 'flex-end' },
  loading: { margin: 20, padding: 24 },
  placeholder: { width: 160 },
  footer: { position: 'absolute', bottom: 0, start: 0, end: 0 },
});
