import { useMemo, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppWebView } from '@/content/webView/AppWebView';
import { wrapHtml } from '@/content/webView/pages';
import type { AppConfig } from '@/store/config';
import { AppActivityIndicator } from '@/ui/loaders';
import { BottomSheetHeader, PortalScrollableModal, type ScrollableModalProps, type SheetControls } from '@/ui/modals';
import { DEVICE_HEIGHT, useTheme } from '@/ui/theme';

export interface ModalContent {
  /** The page's own text, and where the whole page is. */
  content?: string;
  uri?: string;
}

interface Props extends Pick<ScrollableModalProps, 'onClose' | 'onClosed'> {
  ref?: Ref<SheetControls>;
  config: AppConfig;
  modalContent?: ModalContent;
  modalHeader?: string;
  hideModal: () => void;
}

const TOP = 60;

/** Where a text runs scripts, only the page itself can show it. */
const useSource = ({ content = '', uri = '' }: ModalContent, baseUrl: string) => {
  const { htmlStylesCss, htmlAdjustedCss, htmlContentCss } = useTheme();
  return useMemo(() => {
    if (/<script/i.test(content)) return { uri };
    // Else a long text couldn't be scrolled.
    const css = `${htmlStylesCss}${htmlAdjustedCss}${htmlContentCss} body { overflow: visible; }`;
    return { html: wrapHtml(css)(content), baseUrl };
  }, [content, uri, baseUrl, htmlStylesCss, htmlAdjustedCss, htmlContentCss]);
};

/** Shows a legal page over the form that it belongs to. */
export const UserAgreementModal = ({ ref, config, modalContent = {}, modalHeader, hideModal, ...told }: Props) => {
  const { global, colors } = useTheme();
  const source = useSource(modalContent, config.server_url);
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
      <View style={styles.panel}>
        <AppWebView
          source={source}
          nestedScrollEnabled
          startInLoadingState
          renderLoading={() => <AppActivityIndicator colors={colors} style={StyleSheet.absoluteFill} />}
          style={styles.page}
        />
      </View>
    </PortalScrollableModal>
  );
};

const styles = StyleSheet.create({
  fill: { flexGrow: 1 },
  panel: { flex: 1, padding: 20, borderRadius: 12 },
  page: { flex: 1, backgroundColor: 'transparent' },
});
