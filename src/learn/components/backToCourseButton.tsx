import { StackActions } from '@react-navigation/native';
import type { ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { t } from '@/i18n';
import { isSameId, type Id } from '@/lib/id';
import { openCourseSingleScreen, routeOf, type Navigation } from '@/navigation';
import { IconButton } from '@/ui/icons';

interface Props {
  course?: { id: Id };
  navigation: Navigation;
  headerColor?: string;
  styles?: ViewStyle;
  /** A course that is a tab's first screen has a route of its own. */
  courseRouteName?: string;
}

const COURSE_ROUTE = 'CoursesSingleScreen';

/** Back to the course below, or else replaces the step with it: above the step, each would lead to the other for ever. */
const returnTo = (navigation: Navigation, course: { id: Id }) => {
  const { key: target, routeNames, routes, index } = navigation.getState();
  // Custom code may keep the steps out of the tabs, in which the course then is.
  if (!routeNames.includes(COURSE_ROUTE)) return openCourseSingleScreen(navigation, course);
  const { name, params } = routeOf(COURSE_ROUTE, { id: course.id, course }, String(course.id));
  // "Next" puts each step above the one before. They all go, or each would lead to the course once more.
  const isStep = (at: number) => isSameId((routes[at]?.params as { courseId?: Id } | undefined)?.courseId, course.id);
  let first = index;
  while (isStep(first - 1)) first--;
  return navigation.dispatch({ ...StackActions.popTo(name, params), source: routes[first]?.key, target });
};

const BackToCourse = ({
  course,
  navigation,
  headerColor,
  style,
  courseRouteName = COURSE_ROUTE,
}: Props & { style: ViewStyle }) => (
  <IconButton
    icon={{ fontIconName: 'angle-left', weight: 400 }}
    tintColor={headerColor}
    style={style}
    hitSlop={10}
    accessibilityLabel={t('common:back')}
    pressHandler={() =>
      course && courseRouteName === COURSE_ROUTE
        ? returnTo(navigation, course)
        : navigation.dispatch(StackActions.pop())
    }
  />
);

/** Leads from a lesson, topic or quiz to its course, past the steps that were opened in between. */
export const backToCourseButton = ({ styles, ...props }: Props) => (
  <HookComponent
    Default={BackToCourse}
    Custom={getExternalCodeSetup().screenHooksApi.BackButtonComponent}
    {...props}
    style={{ width: 32, height: 32, marginLeft: 10, position: 'relative' as const, ...styles }}
  />
);
