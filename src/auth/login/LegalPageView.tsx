import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppWebView } from '@/content/webView/AppWebView';
import { wrapHtml } from '@/content/webView/pages';
import { AppActivityIndicator } from '@/ui/loaders';
import { useTheme } from '@/ui/theme';

export interface ModalContent {
  /** The page's own text, and where the whole page is. */
  content?: string;
  uri?: string;
}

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

/** The site's terms or its privacy policy, in all the room that there is. */
export const LegalPageView = ({ baseUrl, ...page }: ModalContent & { baseUrl: string }) => {
  const { colors } = useTheme();
  const source = useSource(page, baseUrl);
  return (
    <View style={styles.panel}>
      <AppWebView
        source={source}
        nestedScrollEnabled
        startInLoadingState
        renderLoading={() => <AppActivityIndicator colors={colors} style={StyleSheet.absoluteFill} />}
        style={styles.page}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  panel: { flex: 1, padding: 20, borderRadius: 12 },
  page: { flex: 1, backgroundColor: 'transparent' },
});
