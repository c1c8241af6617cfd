/*
 * Puts a legal page into a sheet that covers nearly the whole screen, with a title bar to close
 * it. The parent opens and closes the sheet through `ref`; the header's button only calls
 * `hideModal`, and the remaining callbacks pass straight on to the sheet.
 */
import type { Ref } from 'react';
import { StyleSheet } from 'react-native';
import type { AppConfig } from '@/store/config';
import { BottomSheetHeader, PortalScrollableModal, type ScrollableModalProps, type SheetControls } from '@/ui/modals';
import { DEVICE_HEIGHT, useTheme } from '@/ui/theme';
import { LegalPageView, type ModalContent } from './LegalPageView';

interface Props extends Pick<ScrollableModalProps, 'onClose' | 'onClosed'> {
  ref?: Ref<SheetControls>;
  config: AppConfig;
  modalContent?: ModalContent;
  modalHeader?: string;
  hideModal: () => void;
}

/**
 * Taken off the height and used as the offset, so that the sheet ends at the lower edge: on a
 * screen 800 high it is 740 high and starts at 60. Change both uses together.
 */
const TOP = 60;

/** Shows a legal page over the form that it belongs to. */
export const UserAgreementModal = ({ ref, config, modalContent = {}, modalHeader, hideModal, ...told }: Props) => {
  const { global, colors } = useTheme();
  return (
    <PortalScrollableModal
      {...told}
      ref={ref}
      modalHeight={DEVICE_HEIGHT - TOP}
      modalTopOffset={TOP}
      adjustToContentHeight={false}
      // The page scrolls by itself, in all the room that there is.
      scrollViewProps={{ scrollEnabled: false, style: styles.fill, contentContainerStyle: styles.fill }}
      modalStyle={{ backgroundColor: colors.bodyFrontBg }}
      HeaderComponent={<BottomSheetHeader title={modalHeader} onClose={hideModal} global={global} colors={colors} />}
    >
      <LegalPageView {...modalContent} baseUrl={config.server_url} />
    </PortalScrollableModal>
  );
};

/**
 * Without growing, the sheet's own scroll view and its content would be only as high as the page
 * asks for, and a page that scrolls by itself asks for little.
 */
const styles = StyleSheet.create({
  fill: { flexGrow: 1 },
});
