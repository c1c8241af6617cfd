/*
 * Renders an answer's message as HTML in the theme's text style, with frames given the device
 * width less 32. Callers can hand over whatever the record holds, since the value is checked here.
 */
import { memo } from 'react';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { iframeRender, imgRenderer } from '@/content/html/renderers';
import { cleanHtmlWhitespace } from '@/lib/html';
import { getReferer } from '@/store/config';
import { DEVICE_WIDTH, FontWeights, useTheme } from '@/ui/theme';

/** What the site says about one answer. */
export const AnswerMessage = memo(({ message }: { message: unknown }) => {
  const { global, colors } = useTheme();
  // This check stays below the hook, which must run on every render. Undefined, an object or an
  // empty string draws nothing.
  if (typeof message !== 'string' || !message) return null;
  return (
    <HtmlRenderer
      allowedAllTags
      source={{ html: cleanHtmlWhitespace(message) }}
      baseStyle={{ ...global.text, fontWeight: FontWeights.medium }}
      tagsStyles={{ p: { marginTop: 0, marginBottom: 10 }, a: { color: colors.linkColor, textDecorationLine: 'none' } }}
      renderers={{ img: imgRenderer(), iframe: iframeRender(getReferer(), false, false, false, DEVICE_WIDTH - 32) }}
      containerStyle={{ marginTop: 16 }}
    />
  );
});
