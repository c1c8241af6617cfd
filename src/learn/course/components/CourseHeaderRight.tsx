/*
 * Puts the download button at the right of the course's header, with a spinner beside it while the
 * completion page is being opened.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { BarStyle } from '@/ui/device/statusBar';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { useTheme } from '@/ui/theme';
import { CourseDownloadButton } from '../../offline/controls/CourseDownloadButton';
import type { FullCourse } from '../fullViewModel';

interface Props {
  /**
   * CourseCover hands in the course and both flags from the screen, and picks contentStyle by
   * whether the bar lies over the picture.
   */
  courseVM: FullCourse;
  isShowingOpenCourseForGuestUser: boolean;
  /** Of the status bar above it. */
  contentStyle: BarStyle;
  completionPageLoading: boolean;
  /** True while the header lies over the cover. */
  withUnderlay?: boolean;
}

export function CourseHeaderRight(props: Props) {
  const { courseVM, isShowingOpenCourseForGuestUser, contentStyle, completionPageLoading, withUnderlay } = props;
  const { colors } = useTheme();
  // Without access, or with downloads switched off for the course, the whole corner stays empty,
  // the spinner included.
  if (!courseVM.hasAccess || courseVM.offlineDisabled) return null;
  // Guests may use the button if the course is open to them. Otherwise the wrapper is told to lead
  // them to the sign-in screen.
  return (
    <GuestAuthWrapper actionOnGuestLogin={isShowingOpenCourseForGuestUser ? 'showAlways' : 'showAuthScreen'}>
      <View style={styles.row}>
        {completionPageLoading && <ActivityIndicator size="small" color={colors.linkColor} />}
        <CourseDownloadButton
          postId={courseVM.id}
          size={30}
          iconColor={colors.linkColor}
          lightStyle={contentStyle === 'light-content'}
          withUnderlay={withUnderlay || undefined}
          underlayTheme="light"
          hookApi="courseSingleApi"
        />
      </View>
    </GuestAuthWrapper>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 10 } });
