import { StyleSheet } from 'react-native';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { aTagRenderer, iframeRender, imgRenderer } from '@/content/html/renderers';
import { TruncatedHtml } from '@/content/html/TruncatedHtml';
import { elementDomTempering } from '@/lib/html';
import type { useDeeplinkClickHandler } from '@/navigation';
import { getReferer } from '@/store/config';
import { useTheme } from '@/ui/theme';

export type AttemptDeepLink = ReturnType<typeof useDeeplinkClickHandler>['attemptDeepLink'];

interface Props {
  html: string;
  /** How many characters show before "Read More". */
  size: number;
  width: number;
  attemptDeepLink: AttemptDeepLink;
}

/** The text of a topic or a reply. */
export function PostHtml({ html, size, width, attemptDeepLink }: Props) {
  const { global, tagsStyles } = useTheme();
  return (
    // A row that grew after its first frame would move the rows below it.
    <TruncatedHtml content={html} size={size} skipLoading>
      {(shown) => (
        <HtmlRenderer
          source={{ html: shown }}
          contentWidth={width}
          allowedAllTags
          baseStyle={StyleSheet.flatten(global.textHtml) ?? undefined}
          tagsStyles={{ ...tagsStyles, div: tagsStyles.p, iframe: { marginVertical: 10 } }}
          domVisitors={{ onElement: elementDomTempering(width) }}
          renderers={{ a: aTagRenderer(width), iframe: iframeRender(getReferer()), img: imgRenderer() }}
          renderersProps={{ a: { onPress: attemptDeepLink(false) } }}
        />
      )}
    </TruncatedHtml>
  );
}
