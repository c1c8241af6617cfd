/*
 * Draws a plus button that offers two choices in the shared bottom sheet. A press runs `open`,
 * which hands the sheet its header and content and then shows it; a choice runs `choose`, which
 * closes the sheet and calls one of the parent's callbacks. The component keeps no state and
 * creates nothing itself.
 */
import { use } from 'react';
import { StyleSheet } from 'react-native';
import { ActionBottomSheetContext, ActionSheetHeader } from '@/ui/actionSheet';
import { FilterList } from '@/ui/filters/FilterList';
import type { FilterOption } from '@/ui/filters/options';
import { IconButton } from '@/ui/icons';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

interface Props {
  onlyVideos?: boolean;
  onCreatePhoto: () => void;
  onCreateAlbum: () => void;
}

/** The plus beside the large title: upload, or create an album. */
export function MediaCreateMenu({ onlyVideos, onCreatePhoto, onCreateAlbum }: Props) {
  const { t, colors } = useLook();
  const { setBottomProps, showBottomSheet, closeBottomSheet } = use(ActionBottomSheetContext);
  const title = t(onlyVideos ? 'album:uploadVideosTitle' : 'album:uploadPhotosTitle');
  // The upload option has the value `photo` for videos too, so `choose` needs no third case: on
  // the videos screen it still calls `onCreatePhoto`, which the parent has tied to the right
  // composer.
  const options: FilterOption[] = [
    onlyVideos
      ? { value: 'photo', label: t('album:uploadVideos'), icon: { fontIconName: 'video', weight: 300 } }
      : { value: 'photo', label: t('album:uploadPhotos'), icon: { fontIconName: 'image-plus', weight: 400 } },
    { value: 'album', label: t('album:createAlbum'), icon: { fontIconName: 'images', weight: 400 } },
  ];

  const choose = (value: string) => {
    // Closes first, so that the sheet isn't left over the screen that the callback opens.
    closeBottomSheet();
    if (value === 'photo') onCreatePhoto();
    else onCreateAlbum();
  };
  const open = () => {
    // Set at the press, so the sheet gets the title, options and callbacks of the latest render.
    setBottomProps({
      renderHeader: (close) => <ActionSheetHeader title={title} closeBottomSheet={close} />,
      renderContent: () => (
        <FilterList filters={options} selectValue filterClickCallBack={choose} style={styles.list} />
      ),
    });
    showBottomSheet();
  };
  return (
    <IconButton
      aria-label={title}
      icon={{ fontIconName: 'plus', weight: 200 }}
      size={28}
      hitSlop={8}
      tintColor={colors.headerIconColor}
      pressHandler={open}
    />
  );
}

const styles = StyleSheet.create({ list: { marginHorizontal: GUTTER, marginBottom: 12 } });
