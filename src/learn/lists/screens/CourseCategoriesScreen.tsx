/*
 * Shows the course categories as a filtered list in which each row is a widget with some of the
 * category's courses. The screen picks the filters and title and hands the drawing to
 * CourseCategoriesList, which adds the empty text and tells each row whether it is the last. Rows
 * lead on to a single course or to the full list of the category.
 */
import { useNavigation } from '@react-navigation/native';
import type { CourseCategory } from '@/api/records';
import { CoursesWidgetView } from '@/blocks/widgets/CoursesWidget';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Id } from '@/lib/id';
import { getParam, openScreen, type Navigation, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FilteredListContainer } from '@/ui/filters';
import { listScreen, type ListScreenProps } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import { IntercomButton } from '@/ui/widgets';
import { useLearndashLabels } from '../../labels';
import { coursesActions } from '../actions';
import { noCourses, openCourseSoon, useNoCoursesText } from '../components/CourseList';
import { getCourseCategoriesSubFilters, getCourseFilters } from '../filters';
import { getCourseCategories } from '../selectors';

/**
 * Custom code may replace the widget and then gets the same props. A press on a course opens it
 * with a delay of 0 instead of the default 10 milliseconds. The see-all press passes on both the
 * name and the id, since the next screen takes its title from the parameters.
 */
function CategoryRow({
  item: category,
  index,
  lastItem = false,
}: {
  item: CourseCategory;
  index: number;
  /**
   * False unless the list says otherwise, because the row is also registered as the plain Row
   * below.
   */
  lastItem?: boolean;
}) {
  const navigation = useNavigation<Navigation>();
  const { t, colors } = useLook();
  const config = useAppSelector((state) => state.config);
  return (
    <HookComponent
      key={category.id}
      Default={CoursesWidgetView}
      Custom={getExternalCodeSetup().appPagesHooksApi.CoursesWidgetComponent}
      {...{ config, t, category, index, lastItem, navigation }}
      coursesIds={category.courses}
      icon={category.icon?.large}
      title={category.name}
      bgColor={colors.bodyFrontBg}
      border={false}
      onCourseClick={(course: { id: Id }) => openCourseSoon(navigation, course, 0)}
      onCourseSeeAllClick={() =>
        openScreen(navigation, 'CoursesCategorySingleScreen', { title: category.name, categoryId: category.id })
      }
    />
  );
}

const CourseCategoriesListContainer = listScreen<CourseCategory>({
  slice: 'courseCategories',
  data: getCourseCategories,
  request: coursesActions.requestCourseCategories,
  Row: CategoryRow,
  empty: noCourses,
});

function CourseCategoriesList(props: ListScreenProps<CourseCategory>) {
  // The last category loaded so far, under the same filter as the list. It moves on as further
  // pages arrive, and it is undefined while the list is empty.
  const lastId = useAppSelector((state) => getCourseCategories(state, props.filter ?? 'all').at(-1)?.id);
  // Made anew on each render so that it compares with the current lastId.
  const renderItem = (row: { item: CourseCategory; index: number }) => (
    <CategoryRow {...row} lastItem={row.item.id === lastId} />
  );
  // The caller's listProps are spread last and may replace both the empty text and the renderer.
  // The hook for the text runs regardless, which keeps the order of hooks stable.
  return (
    <>
      <IntercomButton />
      <CourseCategoriesListContainer
        {...props}
        listProps={{ emptyText: useNoCoursesText(), renderItem, ...props.listProps }}
      />
    </>
  );
}

/** The site's categories of courses, each with its first three. */
export default function CourseCategoriesScreen({ navigation, route }: ScreenInputs) {
  // Guests get the filter 'all' alone, as 'my-courses' needs a login.
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  const labels = useLearndashLabels();
  return (
    <FilteredListContainer
      navigation={navigation}
      screenTitle={getParam('item', route)?.label ?? labels.courses}
      filters={getCourseFilters(isLoggedIn)}
      subfilters={getCourseCategoriesSubFilters()}
      filterType="courseCategories"
      defaultRenderer={CourseCategoriesList}
    />
  );
}
