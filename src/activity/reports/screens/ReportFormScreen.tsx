/*
 * Gives the report form a page to itself: the route's params become the form's, the page keeps
 * clear of the bar at the top and of the keyboard, and it goes back when the form asks to be
 * closed.
 */
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import type { ScreenInputs } from '@/navigation';
import { useRoomForKeyboard } from '@/ui/modals/useRoomForKeyboard';
import { BARHEIGHT, useTheme } from '@/ui/theme';
import { ReportForm } from '../components/ReportForm';

/** The report form as a screen of its own. */
export default function ReportFormScreen({ navigation, route }: ScreenInputs<'ReportFormScreen'>) {
  const { colors } = useTheme();
  const aboveKeyboard = useRoomForKeyboard(true);
  // The route spells these two with underscores, the form without.
  const { title, item_type: itemType, item_id: itemId } = route.params;
  return (
    <Animated.View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }, aboveKeyboard]}>
      <ReportForm reportParams={{ title, itemType, itemId }} closeReportModal={() => navigation.goBack()} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, paddingTop: BARHEIGHT } });
