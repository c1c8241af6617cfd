import RenderHtml, { defaultSystemFonts, type RenderHTMLProps } from '@native-html/render';
import { useWindowDimensions } from 'react-native';

export type NativeHtmlProps = Omit<RenderHTMLProps, 'source'> & { source: { html: string } };

/** What a page could run or load by itself has no place in a text. */
const leftOut = ['script', 'style', 'iframe', 'object', 'embed', 'form'];

/** The only file that reaches for the library, so that it is loaded when somebody first reads site HTML. */
export default function NativeHtml({ systemFonts = [], ignoredDomTags = leftOut, ...props }: NativeHtmlProps) {
  const { width } = useWindowDimensions();
  return (
    <RenderHtml
      contentWidth={width}
      enableExperimentalMarginCollapsing
      {...props}
      ignoredDomTags={ignoredDomTags}
      systemFonts={[...defaultSystemFonts, ...systemFonts]}
    />
  );
}
