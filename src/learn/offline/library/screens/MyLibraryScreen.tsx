/*
 * Shows the member's courses in the common course list and puts a link to the downloaded ones
 * above them where offline use is supported. The list needs the height of that extra block in
 * advance, so the block and the screen take it from the same hook. The screen's title is also
 * handed on as the label of the way back.
 */
import { useCallback } from 'react';
import { StyleSheet, Text, TouchableOpacity, useWindowDimensions, View } from 'react-native';
import { getParam, openScreen, type ScreenInputs } from '@/navigation';
import { Icon } from '@/ui/icons';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { coursesActions } from '../../../lists/actions';
import { courseListScreen } from '../../../lists/components/CourseList';
import { getCourses } from '../../../lists/selectors';
import { useOfflineSupport } from '../../controls/useDownload';

/**
 * Made once, outside the screen. Made during a render, it would be a new component type each time,
 * and React would mount the list afresh and lose its state.
 */
const Courses = courseListScreen({ slice: 'courses', data: getCourses, request: coursesActions.requestCourses });

/** The list lays itself out by this height before it is drawn. */
const useDownloadsHeight = () => 72 + 28 * Math.max(1, useWindowDimensions().fontScale);

/**
 * The block takes exactly the height that the list was told: 100 at a font scale of 1 or less, 114
 * at 1.5. A change to its rows or margins has to be matched in `useDownloadsHeight`.
 */
function WayToDownloads({ onPress }: { onPress: () => void }) {
  const { global, colors, t } = useLook();
  return (
    <View style={[styles.block, { height: useDownloadsHeight(), backgroundColor: colors.bodyFrontBg }]}>
      <TouchableOpacity
        accessibilityRole="button"
        onPress={onPress}
        style={[styles.row, { borderBottomColor: colors.borderColor }]}
      >
        <Text numberOfLines={linesOf(1)} style={[global.text, styles.link, { color: colors.highlightColor }]}>
          {t('library:downloadedCourses')}
        </Text>
        <Icon fontIconName="angle-right" weight={400} size={28} tintColor={colors.highlightColor} />
      </TouchableOpacity>
      <Text role="heading" numberOfLines={linesOf(1)} style={[global.filterTitle, styles.heading]}>
        {t('library:myCourses')}
      </Text>
    </View>
  );
}

/** The member's own courses, and the way to those that are on this phone. */
export default function MyLibraryScreen({
  navigation,
  route,
  screenTitle,
}: ScreenInputs<'MyLibraryScreen'> & { screenTitle?: string }) {
  const { t } = useLook();
  // An empty title or label is passed over too, as `||` skips empty strings.
  const title = screenTitle || getParam('item', route)?.label || t('library:screenTitle');
  const headerExtraHeight = useDownloadsHeight();
  // `After` is a component, so a new function would make React mount the block again. It changes
  // just with the navigation or the title.
  const After = useCallback(
    () => <WayToDownloads onPress={() => openScreen(navigation, 'DownloadedCoursesScreen', { backLabel: title })} />,
    [navigation, title],
  );
  // Without offline support `false` is spread, which adds no props, and the list has neither the
  // block nor its height.
  return <Courses filter="my-courses" screenTitle={title} {...(useOfflineSupport() && { After, headerExtraHeight })} />;
}

const styles = StyleSheet.create({
  block: { paddingHorizontal: GUTTER },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 52, borderBottomWidth: StyleSheet.hairlineWidth },
  link: { flex: 1, fontSize: 17 },
  heading: { marginTop: 18, fontSize: 22, lineHeight: 28 },
});
