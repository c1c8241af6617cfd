/*
 * Renders a post's text. BlogBody collects the theme, config, login token, network state and link
 * handlers, and hands them to Body or to a custom body. Body prefers native blocks and falls back
 * to the post's web page, which Page holds back behind an offline notice until it has loaded once.
 */
import { useNavigation } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { BlocksRenderer } from '@/blocks/renderer/BlocksRenderer';
import { ContentWebView, type ContentWebViewProps } from '@/content/webView/ContentWebView';
import { useEmbedUrlHeaders } from '@/content/webView/embedHeaders';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { buildPostEmbedUrl } from '@/lib/embedUrls';
import { useDeeplinkClickHandler, type Navigation } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { transformBlocks } from '@/store/records/contentBlocks';
import { OfflineContent } from '@/ui/lists/OfflineContent';
import { GUTTER, useTheme } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { BlogViewModel } from '../../posts/useBlogViewModel';

/** Once it is there it stays without a network too, for whoever is reading it. */
function Page({ blog: _blog, ...page }: ContentWebViewProps & { blog: BlogViewModel }) {
  // Kept per mounted instance: while it is false, going offline unmounts the web view, and once it
  // is true the web view stays mounted.
  const [hasLoaded, setHasLoaded] = useState(false);
  if (!page.online && !hasLoaded) return <OfflineContent style={styles.offline} />;
  return <ContentWebView {...page} onLoad={() => setHasLoaded(true)} />;
}

/** Blocks keep this much free at each side themselves. */
const BLOCK_INSET = 15;

function Body({ blog, online, computedWidth }: { blog: BlogViewModel; online: boolean; computedWidth: number }) {
  const { id, link = '', content, contentNative, hasPassword } = blog;
  const look = useLook();
  const headers = useEmbedUrlHeaders(link);
  // Memoized so that the web view gets the same source object on each render, as a new one could
  // make it load the page again.
  const source = useMemo(() => ({ uri: buildPostEmbedUrl(link), headers }), [link, headers]);
  // Anything but an array counts as no blocks, and the post then falls through to the web page.
  const blocks = useMemo(
    () => transformBlocks(`post-${id}`, Array.isArray(contentNative) ? contentNative : []),
    [id, contentNative],
  );

  if (blocks.length > 0) {
    return (
      <View style={styles.blocks}>
        <BlocksRenderer blocks={blocks} width={computedWidth} scrollEnabled={false} isContent />
      </View>
    );
  }
  // The page of a post with a password asks for it.
  if ((!content && !hasPassword) || !link) return null;
  // Reached with a link and either content or a password. An empty post with a password still gets
  // its page, one without renders nothing.
  return (
    <HookComponent
      Default={Page}
      Custom={getExternalCodeSetup().blogSingleApi.BlogWebView}
      {...look}
      {...{ blog, online, source }}
    />
  );
}

/** A post's text: as blocks, or else as the site's page. */
export function BlogBody({ blog }: { blog: BlogViewModel }) {
  const navigation = useNavigation<Navigation>();
  const { tagsStyles, baseFontStyle, typography } = useTheme();
  const config = useAppSelector((state) => state.config);
  const { attemptDeepLink, onShouldStartLoadWithRequest } = useDeeplinkClickHandler(navigation);
  // A custom body gets the same props as Body, including those that Body itself ignores, such as
  // token and fonts.
  return (
    <HookComponent
      Default={Body}
      Custom={getExternalCodeSetup().blogSingleApi.BlogSingleBody}
      {...useLook()}
      {...{ blog, config, navigation, tagsStyles, baseFontStyle, onShouldStartLoadWithRequest }}
      online={useOnline()}
      token={useAppSelector(({ auth }) => auth.token)}
      fonts={typography}
      computedWidth={useWindowDimensions().width - 2 * GUTTER}
      linkClickHandler={attemptDeepLink(false)}
    />
  );
}

/**
 * The padding is GUTTER less the inset that blocks keep themselves, so the two add up to one
 * GUTTER.
 */
const styles = StyleSheet.create({
  blocks: { paddingTop: 16, paddingHorizontal: GUTTER - BLOCK_INSET },
  offline: { height: 220 },
});
