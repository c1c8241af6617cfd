/*
 * Puts the report form in a bottom modal and closes it when the member is no longer logged in.
 * Closing has two steps: closeReportModal asks for it, and onClosed tells the owner that it is
 * over.
 */
import { StyleSheet, View } from 'react-native';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BottomModal } from '@/ui/modals';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { BARHEIGHT, useTheme } from '@/ui/theme';
import { ReportForm, type ReportFormProps } from './ReportForm';

interface Props extends ReportFormProps {
  reportModalVisible: boolean;
  onClosed: () => void;
}

/**
 * A default export, because the provider loads this module through lazy.
 */
export default function ReportModal({ reportModalVisible, onClosed, ...form }: Props) {
  const { colors } = useTheme();
  const isGuest = useAppSelector(({ auth }) => !auth.isLoggedIn);
  // Reporting needs a login, so a logout while the form is open must not leave it standing.
  useWhenSet(isGuest, form.closeReportModal);
  return (
    <BottomModal
      visible={reportModalVisible}
      opening={form.reportParams}
      onRequestClose={form.closeReportModal}
      onClose={onClosed}
      modalProps={{ topOffset: BARHEIGHT }}
    >
      <View style={[styles.panel, { backgroundColor: colors.bodyFrontBg }]}>
        <ReportForm {...form} />
      </View>
    </BottomModal>
  );
}

const styles = StyleSheet.create({
  panel: { flexShrink: 1, borderTopLeftRadius: 15, borderTopRightRadius: 15 },
});
