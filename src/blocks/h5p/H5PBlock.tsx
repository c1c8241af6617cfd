/*
 * Draws a card with an icon and a title, which on a press opens a sheet where a web view shows the
 * content. That content is either markup in `block.render`, which goes first, or an address in
 * `block.content`. The session's token can reach the site as a header of the page's own request
 * and through a script that patches later requests, and one decision in `H5PContent` governs both.
 */
import { ActivityIndicator, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { SvgXml } from 'react-native-svg';
import { AppWebView } from '@/content/webView/AppWebView';
import { keepApart } from '@/content/webView/pages';
import { encodeEnt } from '@/lib/text';
import { getHostUrl, mayCarryOwnToken, mayCarryToken } from '@/lib/urls';
import { isAndroid, isIos } from '@/platform/os';
import { CloseButton } from '@/ui/buttons';
import { useSession } from '@/ui/images';
import { PortalScrollableModal, useScrollableModal } from '@/ui/modals';
import { INSET } from '../frame/layout';
import type { BlockRenderProps } from '../renderer/types';
import { H5PLibraryIcons, ICON_ACCENT } from './icons';
import { pageScript, requestPatch } from './scripts';

interface Embedding {
  src?: string;
  resizer_js_src?: string;
}

/** The content, signed in as the member where it is the site's own. */
function H5PContent({ block, colors, isByMember }: BlockRenderProps) {
  const { siteUrl, token } = useSession();
  const { src = '', resizer_js_src } = (block.content ?? {}) as Embedding;
  // The site may show such content at an admin address, to which no member's text gets the token.
  const mayCarry = isByMember ? mayCarryToken : mayCarryOwnToken;
  // With markup, only its author counts: a block with `render` that a member wrote gets no token,
  // whatever its `src`. Without markup, the address has to pass the check chosen above.
  const isOwn = block.render ? !isByMember : mayCarry(src, siteUrl);
  const ownToken = isOwn ? token : undefined;
  // A network's other sites may have hosts of their own, where the member of the build's site is a guest.
  const ofPage = (html: string) => (isByMember ? keepApart(html, siteUrl) : { html, baseUrl: siteUrl });
  // Markup is shown without a request for the page, so no header can go with it, and there the
  // token travels by the injected script alone.
  const source = block.render
    ? ofPage(block.render)
    : { uri: src, headers: ownToken ? { accesstoken: ownToken } : undefined };

  // The patch must be in place before the page's scripts run, as it changes only requests opened
  // after it.
  return (
    <AppWebView
      source={source}
      injectedJavaScriptBeforeContentLoaded={ownToken && requestPatch(getHostUrl(siteUrl) ?? '', ownToken)}
      injectedJavaScript={pageScript(resizer_js_src)}
      startInLoadingState
      renderLoading={() => (
        <ActivityIndicator style={[StyleSheet.absoluteFill, { backgroundColor: colors.bodyFrontBg }]} />
      )}
      originWhitelist={['*']}
      mediaPlaybackRequiresUserAction={!isAndroid}
      javaScriptEnabled
      domStorageEnabled
      nestedScrollEnabled
      allowsFullscreenVideo
      allowsProtectedMedia
      allowsInlineMediaPlayback
    />
  );
}

/** A card that opens a piece of interactive content in a sheet. */
export function H5PBlock(props: BlockRenderProps) {
  const { block, global, colors, wrapStyle } = props;
  const { modalRef, openModal, closeModal } = useScrollableModal();
  const title = encodeEnt(block.data?.title);
  // An unknown library gives undefined, and the card then shows its title alone. Replacing the
  // first match is enough, because each drawing names the accent once.
  const icon = H5PLibraryIcons[block.data?.content_type]?.replace(ICON_ACCENT, colors.secondaryButtonColor);

  const header = (
    <View style={[styles.header, global.bottomBorder, { backgroundColor: colors.bodyBg }]}>
      <Text role="heading" numberOfLines={2} style={[global.courseDescriptionTitle, styles.title]}>
        {title}
      </Text>
      <CloseButton onClose={closeModal} style={styles.close} />
    </View>
  );

  return (
    <View style={wrapStyle}>
      <TouchableOpacity accessibilityRole="button" activeOpacity={0.9} onPress={openModal} style={styles.inset}>
        <View style={[global.buttonSecondary, styles.card]}>
          {icon ? <SvgXml xml={icon} width={72} height={72} /> : null}
          <Text numberOfLines={2} style={[global.h5pTitle, styles.label]}>
            {title}
          </Text>
        </View>
      </TouchableOpacity>
      <PortalScrollableModal
        ref={modalRef}
        HeaderComponent={header}
        adjustToContentHeight={false}
        panGestureEnabled={isIos}
        modalStyle={styles.sheet}
        scrollViewProps={{
          style: styles.grown,
          contentContainerStyle: [styles.grown, { backgroundColor: colors.bodyFrontBg }],
        }}
      >
        <H5PContent {...props} />
      </PortalScrollableModal>
    </View>
  );
}

/**
 * The title keeps 54 free at both sides and so stays centred. The close button starts 14 from the
 * end, which leaves it 40 before it would touch the title.
 */
const styles = StyleSheet.create({
  inset: { marginHorizontal: INSET },
  card: { height: 165, flexDirection: 'column', alignItems: 'center', justifyContent: 'center' },
  label: { marginTop: 14 },
  sheet: { borderTopLeftRadius: 15, borderTopRightRadius: 15, zIndex: 2 },
  grown: { flexGrow: 1 },
  header: { height: 65, justifyContent: 'center' },
  title: { marginHorizontal: 54, textAlign: 'center' },
  close: { position: 'absolute', end: 14, top: 19 },
});
