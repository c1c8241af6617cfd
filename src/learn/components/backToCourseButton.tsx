import { StackActions } from '@react-navigation/native';
import type { ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { t } from '@/i18n';
import type { Id } from '@/lib/id';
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
  // Custom code may keep the steps out of the tabs, in which the course then is.
  if (!navigation.getState().routeNames.includes(COURSE_ROUTE)) return openCourseSingleScreen(navigation, course);
  const { name, params } = routeOf(COURSE_ROUTE, { id: course.id, course }, String(course.id));
  return navigation.dispatch(StackActions.popTo(name, params));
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
