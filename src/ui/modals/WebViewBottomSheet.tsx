/*
 * Shows a web page in a sheet of fixed height that lies over the whole app. The owner's `visible`
 * is turned into open and close calls on the sheet's reference, and closing is reported back
 * through one callback. The address is first passed through the URL helpers, which also decide
 * whether the session's token goes along. The web view scrolls itself, so the sheet's own
 * scrolling is switched off.
 */
import { useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { getFeatureParts } from '../featureParts';
import { useSession } from '../images';
import { AppActivityIndicator } from '../loaders';
import { useLook, type Look } from '../theme/look';
import { BOTTOM_SHEET_HEADER_HEIGHT, DEVICE_HEIGHT } from '../theme';
import { mayCarryToken, securedAddress } from '@/lib/urls';
import { BottomSheetHeader } from './BottomSheetHeader';
import { PortalScrollableModal, type ScrollableModalProps } from './ScrollableModal';
import { useScrollableModal } from './useScrollableModal';

interface Props extends Omit<Look, 't'> {
  visible: boolean;
  page?: { title?: string; url?: string };
  /** It has closed, or its close button was pressed: the owner hides it. */
  closeCallback: () => unknown;
  /** Left free above the sheet. */
  topOffset: number;
  /**
   * Spread last, so a `ref`, `onClosed` or height given here replaces the one set below. The web
   * view stays, as the children are written in the element itself.
   */
  modalProps?: ScrollableModalProps;
}

/** The site shows its page without menus, and to the member as to one who is logged in. Other hosts learn nothing. */
const useSource = (url: string) => {
  const { siteUrl, token: accessToken = '' } = useSession();
  // The memo keeps one source object while its parts are the same, so that a redraw doesn't hand
  // the web view a new one.
  return useMemo(() => {
    const uri = securedAddress(url, siteUrl);
    // The check is made on the final `uri`, the one that is loaded, and not on the `url` that was
    // passed in.
    return { uri, headers: mayCarryToken(uri, siteUrl) ? { accessToken, pagemode: 'template' } : undefined };
  }, [url, siteUrl, accessToken]);
};

/** A web page in a sheet. */
export const WebViewBottomSheet = ({ visible, page, closeCallback, topOffset, modalProps, ...look }: Props) => {
  const { global, colors } = useLook(look);
  const { modalRef, openModal, closeModal } = useScrollableModal();
  const source = useSource(page?.url ?? '');
  const { ResizingWebView } = getFeatureParts();
  // On a screen of 800 with a `topOffset` of 100 the sheet is 700 high, and the page gets that
  // less the header.
  const height = DEVICE_HEIGHT - topOffset;

  // After a press on the close button the callback runs twice: at once, and again through
  // `onClosed` when the sheet has gone. The owner's callback has to bear that.
  useEffect(() => (visible ? openModal() : closeModal()), [visible, openModal, closeModal]);

  return (
    <PortalScrollableModal
      ref={modalRef}
      onClosed={closeCallback}
      adjustToContentHeight={false}
      modalHeight={height}
      scrollViewProps={{ scrollEnabled: false, style: { backgroundColor: colors.bodyFrontBg } }}
      HeaderComponent={
        <BottomSheetHeader global={global} colors={colors} title={page?.title} onClose={closeCallback} />
      }
      {...modalProps}
    >
      <ResizingWebView
        source={source}
        isOpenedByPress
        autoHeight={false}
        defaultHeight={height - BOTTOM_SHEET_HEADER_HEIGHT}
        scrollEnabled
        nestedScrollEnabled
        fixAndroid
        renderLoading={() => <AppActivityIndicator colors={colors} style={styles.spinner} />}
      />
    </PortalScrollableModal>
  );
};

const styles = StyleSheet.create({ spinner: { ...StyleSheet.absoluteFill, bottom: '20%' } });
