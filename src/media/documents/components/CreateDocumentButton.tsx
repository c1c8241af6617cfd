/*
 * Shows a plus button that opens a bottom sheet with two choices, uploading files or creating a
 * folder. The sheet is shared through context, so pressing the button first gives it this header
 * and list, then shows it. A choice closes the sheet and opens the matching screen with the folder
 * and group that the button was given, each 0 by default.
 */
import { useNavigation } from '@react-navigation/native';
import { use } from 'react';
import { StyleSheet } from 'react-native';
import type { Id } from '@/lib/id';
import { openScreen } from '@/navigation';
import { ActionBottomSheetContext, ActionSheetHeader } from '@/ui/actionSheet';
import { FilterList, type FilterOption } from '@/ui/filters';
import { IconButton } from '@/ui/icons';
import { useLook } from '@/ui/theme/look';

/** The plus that leads to uploading files or creating a folder. */
export const CreateDocumentButton = ({ folderId = 0, groupId = 0 }: { folderId?: Id; groupId?: Id }) => {
  const { t, colors } = useLook();
  const navigation = useNavigation();
  const sheet = use(ActionBottomSheetContext);

  const options: FilterOption[] = [
    { value: 'upload', label: t('documents:uploadFiles'), icon: { fontIconName: 'file-upload', weight: 400 } },
    { value: 'create', label: t('documents:createFolder'), icon: { fontIconName: 'folder-alt', weight: 400 } },
  ];
  // Closing comes first, so the shared sheet doesn't stay open over the next screen. Any value but
  // 'upload' leads to folder creation.
  const choose = (value: string) => {
    sheet.closeBottomSheet();
    openScreen(navigation, value === 'upload' ? 'CreateDocument' : 'CreateFolder', { folderId, groupId });
  };
  const open = () => {
    sheet.setBottomProps({
      renderHeader: (close) => <ActionSheetHeader title={t('documents:createTitle')} closeBottomSheet={close} />,
      renderContent: () => (
        <FilterList filters={options} selectValue filterClickCallBack={choose} style={styles.list} />
      ),
    });
    // Waiting a frame lets the sheet take in its new contents before it is shown.
    requestAnimationFrame(sheet.showBottomSheet);
  };
  return (
    <IconButton
      icon={{ fontIconName: 'plus', weight: 200 }}
      size={26}
      hitSlop={6}
      tintColor={colors.headerIconColor}
      accessibilityLabel={t('documents:createTitle')}
      pressHandler={open}
    />
  );
};

const styles = StyleSheet.create({ list: { marginHorizontal: 16, marginBottom: 12 } });
