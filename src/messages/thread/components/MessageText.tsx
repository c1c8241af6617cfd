import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import {
  aTagRenderer,
  blockquoteTagRenderer,
  iframeRender,
  imgRenderer,
  preTagRenderer,
} from '@/content/html/renderers';
import { TruncatedHtml } from '@/content/html/TruncatedHtml';
import { iframeDomTempering } from '@/lib/html';
import type { useDeeplinkClickHandler } from '@/navigation';
import { useTheme } from '@/ui/theme';
import type { ComponentProps } from 'react';
import type { ThreadMessageViewModel } from '../../viewModels';

export type AttemptDeepLink = ReturnType<typeof useDeeplinkClickHandler>['attemptDeepLink'];
type Visitor = NonNullable<NonNullable<ComponentProps<typeof HtmlRenderer>['domVisitors']>['onElement']>;

const ignoredStyles: ['fontFamily'] = ['fontFamily'];
const drawImage = imgRenderer();

/** A post of another site comes as a quotation and a frame that repeats it; only the quotation is shown. */
const visitorFor =
  (width: number): Visitor =>
  (element) => {
    if (element.name !== 'iframe') return;
    iframeDomTempering(element, width, Math.round((width * 9) / 16));
    const quotation = element.prev ? undefined : element.parent?.prev;
    if (quotation && !quotation.prev && 'attribs' in quotation && quotation.name === 'blockquote') {
      quotation.attribs.id = 'beforeChild';
      element.attribs = {};
    }
  };

interface Props {
  message: Pick<ThreadMessageViewModel, 'message' | 'isLiveMessage'>;
  size: number;
  referer: string;
  computedWidth: number;
  attemptDeepLink: AttemptDeepLink;
}

export function MessageText({ message, size, referer, computedWidth: width, attemptDeepLink }: Props) {
  const { global, colors, tagsStyles } = useTheme();
  return (
    // An item that grew after its first frame would move the items above it.
    <TruncatedHtml content={message.message} size={size} skipLoading>
      {(html) => (
        <HtmlRenderer
          source={{ html }}
          contentWidth={width}
          // A live message has not passed the site's filters.
          allowedAllTags={!message.isLiveMessage}
          ignoredStyles={ignoredStyles}
          baseStyle={global.messageExcerpt}
          tagsStyles={{ ...tagsStyles, p: { ...global.messageExcerpt, marginTop: 0, marginBottom: 2 } }}
          domVisitors={{ onElement: visitorFor(width) }}
          renderersProps={{
            a: { onPress: attemptDeepLink(false) },
            // With it, the quotation of a clip becomes the clip, which runs another site's script.
            blockquote: { html: message.isLiveMessage ? undefined : html, color: colors.textColor },
          }}
          renderers={{
            a: aTagRenderer(),
            img: drawImage,
            iframe: iframeRender(referer, true, true, false, width),
            blockquote: blockquoteTagRenderer,
            pre: preTagRenderer,
          }}
        />
      )}
    </TruncatedHtml>
  );
}
