/*
 * Shows one section's lessons under a large title that works with an animated header. The section
 * and the click handlers come from the route's params, while the course's tree, its loading state
 * and the folding come from the store. The screen bundles folding, row component and handlers into
 * one `tree` object for the lesson list, and the link that expands or folds everything dispatches
 * to that same store.
 */
import { useMemo } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useStore } from 'react-redux';
import { builtKey } from '@/i18n';
import { titleTrim } from '@/lib/text';
import type { ScreenInputs } from '@/navigation';
import type { Action } from '@/store/action';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { backButtonProfile } from '@/ui/buttons/backButton';
import { AnimatedScreenHeader, LargeTitleHeader } from '@/ui/header';
import { GUTTER, NAV_HEIGHT } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { withAnimatedhandler, type AnimatedScroll } from '@/ui/widgets';
import { courseActions } from '../../course/actions';
import { getCourseTree } from '../../course/selectors';
import { SectionLessons, type TreeInputs } from '../components/CourseContentNode';
import { ExpandAllLink } from '../components/CourseContentTree';
import { SectionLessonRow } from '../components/SectionLessonRow';
import { useCollapsableIds } from '../folding';

/** The lessons of one section on a page of their own. Only custom code opens it. */
function CourseSectionScreen({
  navigation,
  route,
  adjustedScroll,
  onScroll,
}: ScreenInputs<'CourseSectionScreen'> & AnimatedScroll) {
  // `course` has to be in the params, as its id is read below without a fallback. `section` may be
  // missing, and then the list gets no ids.
  const { section, course, onLessonClick, onTopicClick, onQuizClick } = route.params;
  const title = titleTrim(route.params.title);
  const { t, global, colors } = useLook();
  const store = useStore<RootState, Action>();
  const courseTree = useAppSelector((state) => getCourseTree(state, course.id));
  // `has` does not convert its argument, so an id that came as the text "12" must become the
  // number 12 to be found.
  const isLoading = useAppSelector(({ singleCourse }) => singleCourse.loadingDetails.has(Number(course.id)));
  const expanded = useAppSelector(({ singleCourse }) => singleCourse.expanded);
  const { isCollapsable, register, getIds } = useCollapsableIds();

  // Memoised so that a redraw of the screen passes the same object down. A new one is made only
  // when the store, `register` or one of the handlers changes.
  const tree = useMemo((): TreeInputs => {
    // What is unfolded here is kept in the store, so that it outlasts the screen.
    const folding = {
      subscribe: (listener: () => void) => store.subscribe(listener),
      // Read from the store at the time of the call. The screen does not select `opened` itself,
      // so code that needs to follow it has to use `subscribe`.
      getOpened: () => store.getState().singleCourse.opened,
      toggle: (id: number) => store.dispatch(courseActions.toggleSection(id)),
    };
    return { folding, register, Row: SectionLessonRow, onLessonClick, onTopicClick, onQuizClick };
  }, [store, register, onLessonClick, onTopicClick, onQuizClick]);

  const getHeaderLeft = (room: { textMaxWidth: number }) =>
    backButtonProfile({ navigation, name: course.title, global, ...room });

  // The spinner shows only while there is no tree yet: one that is already in the store stays
  // visible during a reload. The header comes after the scroll view so that it is drawn on top of
  // it, and the content's top padding keeps the title clear of it.
  return (
    <View style={[styles.fill, { backgroundColor: colors.coursesBg }]}>
      <Animated.ScrollView onScroll={onScroll} scrollEventThrottle={16} contentContainerStyle={styles.content}>
        <View style={global.row}>
          <LargeTitleHeader title={t(builtKey(title))} scrollY={adjustedScroll} style={styles.fill} />
          {isCollapsable && (
            <ExpandAllLink
              expanded={expanded}
              onPress={() => store.dispatch(courseActions.expandAll(expanded ? [] : getIds()))}
            />
          )}
        </View>
        {isLoading && !courseTree ? (
          <ActivityIndicator size="small" />
        ) : (
          <SectionLessons ids={section?.lessons_list} courseTree={courseTree} tree={tree} />
        )}
      </Animated.ScrollView>
      <AnimatedScreenHeader
        navigation={navigation}
        scrollY={adjustedScroll}
        screenTitle={title}
        headerProps={{ getHeaderLeft }}
      />
    </View>
  );
}

/**
 * The wrapper supplies `adjustedScroll` and `onScroll`, which are not part of the navigation
 * props.
 */
export default withAnimatedhandler()(CourseSectionScreen);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingTop: NAV_HEIGHT + 8, paddingHorizontal: GUTTER, paddingBottom: 40, gap: 16 },
});
