import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { BarStyle } from '@/ui/device/statusBar';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { useTheme } from '@/ui/theme';
import type { FullCourse } from '../fullViewModel';

interface Props {
  courseVM: FullCourse;
  isShowingOpenCourseForGuestUser: boolean;
  /** Of the status bar above it. */
  contentStyle: BarStyle;
  completionPageLoading: boolean;
}

export function CourseHeaderRight({ courseVM, isShowingOpenCourseForGuestUser, completionPageLoading }: Props) {
  const { colors } = useTheme();
  if (!courseVM.hasAccess || courseVM.offlineDisabled) return null;
  return (
    <GuestAuthWrapper actionOnGuestLogin={isShowingOpenCourseForGuestUser ? 'showAlways' : 'showAuthScreen'}>
      <View style={styles.row}>
        {completionPageLoading && <ActivityIndicator size="small" color={colors.linkColor} />}
      </View>
    </GuestAuthWrapper>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 10 } });
