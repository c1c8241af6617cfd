/*
 * Lists the courses that the member has downloaded, each as a card that opens the course. The hook
 * supplies the records and tells whether they are still being read. Each row then lays the
 * progress from the store over its record, so that the list follows what is studied without being
 * read again.
 */
import { useMemo } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import type { Course } from '@/api/records';
import { getParam, type Navigation, type ScreenInputs } from '@/navigation';
import { Features, isFeatureEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BackHeader } from '@/ui/header/BackHeader';
import { EmptyListView } from '@/ui/lists/EmptyListView';
import { AppActivityIndicator } from '@/ui/loaders';
import { useLook } from '@/ui/theme/look';
import { CourseListItem } from '../../../card/CourseListItem';
import { getCourseById } from '../../../course/selectors';
import { courseToViewModel } from '../../../course/viewModel';
import { openCourseSoon } from '../../../lists/components/CourseList';
import { useDownloadedCourses } from '../useDownloadedCourses';

/**
 * Falls back twice: to the record when the store doesn't hold the course, and field by field when
 * the store's course lacks `progression` or `completed`.
 */
function Row({ course, navigation }: { course: Course; navigation: Navigation }) {
  const isLearndashDateVisible = useAppSelector((state) => isFeatureEnabled(state)(Features.COURSE_DATE_VISIBLE));
  // The record was read when the list was opened.
  const { progression = course.progression, completed = course.completed } =
    useAppSelector((state) => getCourseById(state)(course.id)) ?? course;
  // The card's model is built again just when one of these values changes, not whenever the store
  // does. `progression` and `completed` are listed beside `course` because they may come from the
  // store while the record stays the same object.
  const viewModel = useMemo(
    () =>
      courseToViewModel(
        { ...course, progression, completed },
        { isLearndashDateVisible, onClick: () => openCourseSoon(navigation, course) },
      ),
    [course, progression, completed, navigation, isLearndashDateVisible],
  );
  // A course without a view model draws nothing, though it still counts as an item, so the empty
  // text doesn't appear for it.
  return viewModel ? <CourseListItem viewModel={viewModel} /> : null;
}

/** The courses on this phone. */
export default function DownloadedCoursesScreen({ navigation, route }: ScreenInputs<'DownloadedCoursesScreen'>) {
  const { colors, t } = useLook();
  const { courseDownloads, loading } = useDownloadedCourses();
  const emptyText = { title: t('library:emptyText'), icon: { fontIconName: 'cloud-times', weight: 400 } } as const;
  // While loading, the indicator stands above the rows that are already there, and the empty text
  // is held back so that it doesn't deny courses still being read.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <BackHeader navigation={navigation} title={t('library:downloaded')} backText={getParam('backLabel', route)} />
      <FlatList
        data={courseDownloads}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => <Row course={item} navigation={navigation} />}
        ListHeaderComponent={loading ? <AppActivityIndicator /> : undefined}
        ListEmptyComponent={loading ? undefined : <EmptyListView emptyText={emptyText} />}
        contentContainerStyle={styles.list}
        showsVerticalScrollIndicator={false}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, list: { paddingTop: 16, paddingBottom: 100 } });
