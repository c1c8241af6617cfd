/*
 * Shows the ellipsis button of the notifications header and fills the bottom sheet from the
 * context with its options. A press sets the sheet's content before showing it; a choice closes
 * the sheet and then marks all as read or opens the preferences screen. With marking disabled, the
 * preferences are the single option.
 */
import { useContext } from 'react';
import { StyleSheet } from 'react-native';
import { openScreen, type Navigation } from '@/navigation';
import { ActionBottomSheetContext } from '@/ui/actionSheet';
import { FilterList, type FilterOption } from '@/ui/filters';
import { IconButton } from '@/ui/icons';
import { BottomSheetHeader } from '@/ui/modals';
import { useLook } from '@/ui/theme/look';

export interface OptionsProps {
  navigation: Navigation;
  enableMarkAllRead: boolean;
  onMarkAllRead: () => unknown;
}

const markAll: FilterOption = {
  value: 'markallread',
  translatedLabel: 'notifications:markallread',
  icon: { fontIconName: 'envelope-open' },
};
const preferences: FilterOption = {
  value: 'notificationPreferences',
  translatedLabel: 'settings:notificationPreferences',
  icon: { fontIconName: 'bell' },
};

export const NotificationOptionsButton = ({ navigation, enableMarkAllRead, onMarkAllRead }: OptionsProps) => {
  const { colors, t } = useLook({});
  const sheet = useContext(ActionBottomSheetContext);
  const title = t('notifications:options');

  // Options are told apart by identity, so the list must hold the markAll constant itself; a copy
  // of it would lead to the preferences screen.
  const choose = (option: FilterOption) => {
    sheet.closeBottomSheet();
    if (option === markAll) onMarkAllRead();
    else openScreen(navigation, 'NotificationPreferencesScreen');
  };
  const open = () => {
    const options = enableMarkAllRead ? [markAll, preferences] : [preferences];
    sheet.setBottomProps({
      renderHeader: (close) => <BottomSheetHeader title={title} onClose={close} />,
      renderContent: () => <FilterList filters={options} filterClickCallBack={choose} style={styles.options} />,
    });
    // The sheet comes from a context and may have other users, so a closed callback that one of
    // them has set is dropped here.
    sheet.setBottomSheetClosedCallback(undefined);
    sheet.showBottomSheet();
  };

  return (
    <IconButton
      icon={{ fontIconName: 'ellipsis-h', weight: 300 }}
      size={28}
      hitSlop={6}
      tintColor={colors.headerIconColor}
      accessibilityLabel={title}
      pressHandler={open}
    />
  );
};

const styles = StyleSheet.create({ options: { marginHorizontal: 16, marginBottom: 16 } });
