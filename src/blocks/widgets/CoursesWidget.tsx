/*
 * Draws course cards under a titled header, either from course records or from ids that are looked
 * up in the cache. The view builds the cards first, because their number decides between a plain
 * row and a horizontal scroller. It is exported for direct use, while CoursesWidget connects it to
 * a block's selector and opens the pressed course's screen.
 */
import { StyleSheet, View } from 'react-native';
import type { Course } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { CourseCard } from '@/learn/card/CourseCard';
import { withCourseFromCache } from '@/learn/card/fromCache';
import { courseToViewModel } from '@/learn/course/viewModel';
import type { Id } from '@/lib/id';
import { openCourseSingleScreen } from '@/navigation';
import { useLook } from '@/ui/theme/look';
import { wStyles } from './cardSize';
import { blockWidgetHOC } from './frame/blockWidgetHOC';
import { CardScroller, WidgetFrame, type WidgetViewProps } from './frame/WidgetFrame';
import { createBlockCoursesSelector } from './selectors';

export interface CoursesWidgetViewProps extends WidgetViewProps {
  courses?: readonly Course[];
  /** In place of `courses`. Those that the cache lacks are left out. */
  coursesIds?: readonly Id[];
  /**
   * Reaches the card through courseToViewModel, as the onClick of its options.
   */
  onCourseClick: (course: Course) => unknown;
  onCourseSeeAllClick?: () => unknown;
  hideSeeAll?: boolean;
  /** Its place in a list of such views. */
  index?: number;
}

/**
 * Renders nothing when there is no course or when courseToViewModel returns nothing. The check
 * stands after useLook so that the hook runs on every render.
 */
function Card({ of: view, course }: { of: CoursesWidgetViewProps; course?: Course }) {
  const { global, colors } = useLook(view);
  const viewModel = course && courseToViewModel(course, { onClick: view.onCourseClick }, view.navigation);
  if (!viewModel) return null;
  return (
    <HookComponent
      Default={CourseCard}
      Custom={getExternalCodeSetup().coursesHooksApi.WidgetItemCourseComponent}
      viewModel={viewModel}
      global={global}
      colors={colors}
      textColor={view.parentStyle?.textColor || undefined}
      inList={false}
      wStyles={wStyles}
    />
  );
}

/**
 * Wrapped once at module level. Wrapping during a render would make a new component type each
 * time, and React would remount every card.
 */
const CachedCard = withCourseFromCache(Card);

/** A titled row of courses, on an app page or for a category. */
export function CoursesWidgetView(props: CoursesWidgetViewProps) {
  // The ids are used only if courses is null or undefined. An empty courses array still wins and
  // gives no cards, even when ids are passed as well.
  const { courses, coursesIds = [], hideSeeAll, onCourseSeeAllClick, index } = props;
  const cards =
    courses?.map((course) => <Card key={course.id} of={props} course={course} />) ??
    coursesIds.map((id) => <CachedCard key={id} of={props} courseId={id} />);
  // The number of cards from which they scroll. With the default of 3, two cards stand in a row
  // and three go into the scroller. Since ?? keeps a 0 from the external setup, 0 makes any number
  // of cards scroll.
  const scrollsFrom = getExternalCodeSetup().screenHooksApi.wrapperSwitchCountCoursesWidget ?? 3;

  return (
    <WidgetFrame
      of={props}
      name="courses"
      count={cards.length}
      onSeeAll={hideSeeAll ? undefined : onCourseSeeAllClick}
      headerStyle={index === 0 ? styles.firstHeader : undefined}
    >
      {cards.length < scrollsFrom ? <View style={styles.row}>{cards}</View> : <CardScroller>{cards}</CardScroller>}
    </WidgetFrame>
  );
}

export const CoursesWidget = blockWidgetHOC('courses', createBlockCoursesSelector, ({ view, items, seeAll }) => (
  <HookComponent
    Default={CoursesWidgetView}
    Custom={getExternalCodeSetup().appPagesHooksApi.CoursesWidgetComponent}
    {...view}
    courses={items}
    onCourseClick={(course) => openCourseSingleScreen(view.navigation, course)}
    onCourseSeeAllClick={seeAll}
  />
));

const styles = StyleSheet.create({
  firstHeader: { marginTop: 5 },
  row: { flexDirection: 'row', paddingHorizontal: wStyles.container },
});
