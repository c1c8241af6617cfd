import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import type { Course } from '@/api/records';
import { wStyles } from '@/blocks/widgets/cardSize';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Id } from '@/lib/id';
import { makePlural } from '@/lib/text';
import { openScreen, type Target } from '@/navigation';
import { Features, isFeatureEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { listScreen, type ListScreenProps, type ListSource } from '@/ui/lists';
import { SectionTitleHeader } from '@/ui/simpleList';
import { useLook } from '@/ui/theme/look';
import { CourseCard } from '../../card/CourseCard';
import { CourseListItem } from '../../card/CourseListItem';
import { courseToViewModel } from '../../course/viewModel';
import { useLearndashLabels } from '../../labels';

/** A moment after the press, so that the press is seen. */
export const openCourseSoon = (navigation: Target, { id }: { id: Id }, delay = 10) =>
  void setTimeout(() => openScreen(navigation, 'CoursesSingleScreen', { id }, String(id)), delay);

/** The white title that custom tiles are given can't be read on the list, so the app's own tile keeps its colour. */
const Tile = ({ textColor: _white, ...props }: Parameters<typeof CourseCard>[0]) => (
  <CourseCard {...props} style={tilePlace} />
);

const tilePlace = { marginStart: wStyles.container };
const iconContainerStyle = { padding: 8 };

/** A course in a list: a row, or a tile where custom code has switched downloads off. */
export function CourseItem({ item }: { item: Course }) {
  const navigation = useNavigation();
  const { global, colors } = useLook();
  const { sqliteApi, coursesHooksApi } = getExternalCodeSetup();
  const isLearndashDateVisible = useAppSelector((state) => isFeatureEnabled(state)(Features.COURSE_DATE_VISIBLE));
  const locale = useAppSelector(({ config }) => config.language);
  const labels = useLearndashLabels();
  const online = useOnline();
  const viewModel = useMemo(
    () =>
      courseToViewModel(item, {
        onClick: (course) => openCourseSoon(navigation, course),
        isLearndashDateVisible,
        bigCoverImage: false,
      }),
    [item, navigation, isLearndashDateVisible],
  );
  if (!viewModel) return null;
  return (
    <HookComponent
      key={item.id}
      Default={sqliteApi.enabled ? CourseListItem : Tile}
      Custom={coursesHooksApi.WidgetItemCourseComponent}
      {...{ viewModel, global, colors, locale, wStyles, online, labels, iconContainerStyle }}
      textColor="#ffffff"
      inList
    />
  );
}

export const noCourses = {
  title: 'empty:coursesTitle',
  text: 'empty:coursesText',
  icon: { fontIconName: 'course-slash', weight: 400 },
} as const;

/** What an empty list of courses says, in the site's word for them. */
export function useNoCoursesText() {
  const { t, colors } = useLook();
  const label = useLearndashLabels().courses;
  return {
    title: t(noCourses.title, { label }),
    text: t(noCourses.text),
    icon: noCourses.icon,
    color: colors.borderColor,
  };
}

const renderSectionHeader = ({ section }: { section: { title?: string } }) => (
  <SectionTitleHeader title={makePlural(section.title ?? '').toUpperCase()} />
);

/** A whole list screen of courses, from where its list is kept and how it is asked for. */
export function courseListScreen<Props extends object = object>(
  source: ListSource<Course[]> & { parentId?: (props: Props) => Id },
) {
  const List = listScreen<Course, Props>({ ...source, Row: CourseItem, empty: noCourses });
  return function CourseList(props: ListScreenProps<Course> & Props) {
    const emptyText = useNoCoursesText();
    // For custom code around the filters.
    const inputs = { ...props, labels: useLearndashLabels() };
    return <List {...inputs} listProps={{ emptyText, renderSectionHeader, ...props.listProps }} />;
  };
}
