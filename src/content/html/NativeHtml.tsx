/*
 * Cuts HTML to a limited number of elements, prepares it and draws it with the rendering library.
 * NativeHtml gathers the renderers and sends the settled props to the memoized Tree, where the
 * parsing happens. The renderers themselves go round Tree by context, and NewestRenderer looks up
 * the right one when an element is drawn. So Tree knows only the names of the rendered tags, and a
 * changed function needs no new parse.
 */
import RenderHtml, {
  defaultSystemFonts,
  isDomElement,
  type CustomRendererProps,
  type Document,
  type Element,
  type RenderHTMLProps,
  type TNode,
} from '@native-html/render';
import { createContext, memo, use, useMemo, useState } from 'react';
import { useWindowDimensions, type GestureResponderEvent } from 'react-native';
import { isRefused, openLinkUrl } from '@/navigation/links/outside';
import { libraryDirection } from '@/platform/layoutDirection/libraries';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useTheme } from '@/ui/theme';
import { AppWebView } from '../webView/AppWebView';
import { nameLinkedPicture } from './linkedPictures';
import { createMeasureCheck } from './measures';
import {
  addMissingSource,
  displacingStyles,
  embeddedClasses,
  globalDefaultRenderersProps,
  growLines,
  growWithContent,
  keepEmoji,
  keepWithinText,
  lateSourceOf,
  modelsFor,
  shortenUnseen,
  swapTextSides,
} from './models';
import { firstElements, htmlParserOptions, MOST_ELEMENTS } from './parsing';
import { useGoToPlace } from './places';
import { ReadMore } from './ReadMore';
import { tableRenderer } from './renderers/table';
import { headingRenderers } from './renderers/headings';
import { audioRenderer, videoRenderer } from './renderers/text';
import { sanitizeHtml } from './sanitize';
import type { ElementProps, HtmlRendererProps, Renderers } from './types';
import { useSettled } from './useSettled';

type Newest = Pick<ElementProps, 'renderersProps' | 'contentWidth' | 'baseUrl'> & { renderers: Renderers };

const NewestProps = createContext<Newest>({ renderers: {}, renderersProps: {}, contentWidth: 0, baseUrl: '' });

/** The library sees only this one component, so a caller's new renderer doesn't remount a frame or a field. */
function NewestRenderer(element: CustomRendererProps<TNode>) {
  // The shared values are spread last, as those in the element date from the last parse. A tag
  // that has lost its renderer since then draws nothing.
  const { renderers, ...shared } = use(NewestProps);
  return renderers[element.tnode.tagName ?? '']?.({ ...element, ...shared }) ?? null;
}

type SiteFonts = Record<string, { name: string }[]> | undefined;

interface TreeProps extends Omit<HtmlRendererProps, 'renderers' | 'source'> {
  source: { html: string; baseUrl: string };
  /**
   * Names only: the functions would differ at each render of a caller that writes them inline.
   */
  renderedTags: string[];
  fonts: SiteFonts;
}

/** Each render of this parses the HTML. */
const Tree = memo(({ source, allowedAllTags, renderedTags, fonts, ...props }: TreeProps) => {
  const { renderersProps, domVisitors, classesStyles, baseStyle, systemFonts = [] } = props;
  // Flattens the faces of all families into one list of names. Without fonts from the site it is
  // empty.
  const siteFonts = Object.values(fonts ?? {}).flatMap((faces) => faces.map(({ name }) => name));

  const goToPlace = useGoToPlace();
  const onPress = (event: GestureResponderEvent, url: string, ...more: []) => {
    // The library passes the link's attributes after the resolved address. Their href is still as
    // it was written, and goToPlace gets that one.
    const [written] = more as [{ href?: string }?];
    // The order matters: a refused address goes no further, not even to the caller's handler, and
    // a link that goToPlace handles opens nothing. Only then comes the caller's onPress, or
    // openLinkUrl if there is none.
    if (isRefused(url) || goToPlace(written?.href)) return;
    if (renderersProps?.a?.onPress) renderersProps.a.onPress(event, url, ...more);
    else openLinkUrl(url);
  };
  const checkMeasures = createMeasureCheck();
  // Runs for each element while the library parses, and changes it in place. The caller's visitor
  // comes last, so it sees the element as the steps before it left it.
  const onElement = (element: Element) => {
    shortenUnseen(element);
    checkMeasures(element);
    growWithContent(element);
    if (!props.ignoredStyles?.includes('fontSize')) growLines(element, baseStyle?.lineHeight);
    keepWithinText(element);
    keepEmoji(element);
    addMissingSource(element);
    // The source found here replaces src. ignoreDomNode asks the same function, so a picture whose
    // src is still empty isn't dropped for that.
    const lateSource = lateSourceOf(element);
    if (lateSource) element.attribs.src = lateSource;
    nameLinkedPicture(element);
    if (libraryDirection === 'rtl') swapTextSides(element);
    domVisitors?.onElement?.(element);
  };
  const onDocument = (document: Document) => {
    shortenUnseen(document);
    domVisitors?.onDocument?.(document);
  };
  // Shortened content keeps its pictures without their addresses: they leave no empty box.
  const ignoreDomNode: RenderHTMLProps['ignoreDomNode'] = (node, parent) =>
    (isDomElement(node) && node.name === 'img' && !node.attribs.src && !lateSourceOf(node)) ||
    props.ignoreDomNode?.(node, parent);

  // The library has narrower types for styles than the theme, and reads the theme's all the same.
  const assembled = {
    enableExperimentalMarginCollapsing: true,
    enableExperimentalGhostLinesPrevention: true,
    enableExperimentalBRCollapsing: true,
    ...props,
    WebView: AppWebView,
    ignoreDomNode,
    ignoredStyles: [...displacingStyles, ...(props.ignoredStyles ?? [])],
    htmlParserOptions,
    source: { ...source, html: allowedAllTags ? source.html : sanitizeHtml(source.html) },
    customHTMLElementModels: modelsFor(renderedTags),
    renderers: Object.fromEntries(renderedTags.map((tag) => [tag, NewestRenderer])),
    renderersProps: { ...globalDefaultRenderersProps, ...renderersProps, a: { onPress } },
    domVisitors: { ...domVisitors, onElement, onDocument },
    classesStyles: { ...embeddedClasses, ...classesStyles },
    systemFonts: [...defaultSystemFonts, ...siteFonts, ...systemFonts, baseStyle?.fontFamily ?? 'System'],
  } as RenderHTMLProps;
  // Whatever follows the spread props in assembled can't be replaced by a caller, unlike the three
  // switches before them. Ignored styles, classes and fonts are merged with the caller's. The
  // entry for links is replaced as a whole, and its onPress calls the caller's handler itself.
  return <RenderHtml {...assembled} />;
});

/** With models.ts the only file that reaches for the library, so that it is loaded when somebody first reads HTML. */
export default function NativeHtml({ source, renderers: own = {}, ...props }: HtmlRendererProps) {
  const { width } = useWindowDimensions();
  const { colors } = useTheme();
  const fonts = useAppSelector(({ config }) => config.styles.fonts) as SiteFonts;
  const baseUrl = useAppSelector(({ config }) => config.server_url);
  const { contentWidth = width, renderersProps = {} } = props;
  const all = source.html ?? '';
  // Lists hand a row's components on to the next row, whose text starts at its beginning.
  const [{ text, most }, setShown] = useState({ text: all, most: MOST_ELEMENTS });
  // A raised limit holds only for the text it was raised for. Another text starts at MOST_ELEMENTS
  // again in the same render, without an effect to reset the state. Two presses on ReadMore give
  // three times MOST_ELEMENTS.
  const limit = text === all ? most : MOST_ELEMENTS;
  // ReadMore appears below when this is shorter than the whole, so firstElements has to return the
  // full length if nothing is cut off.
  const html = useMemo(() => firstElements(all, limit), [all, limit]);
  // Later entries win, so a caller can replace the renderers for tables and headings. Those for
  // video and audio join only if the caller brings one for source.
  const renderers = {
    table: tableRenderer,
    ...headingRenderers,
    ...(own.source && { video: videoRenderer, audio: audioRenderer }),
    ...own,
  };

  // Tree's memo compares props by identity, and the objects built here are new at each render.
  // Without useSettled between them, each render would parse the HTML again.
  const tree = useSettled({
    ...props,
    source: { html, baseUrl },
    baseStyle: { color: colors.textColor, ...props.baseStyle },
    contentWidth,
    renderedTags: Object.keys(renderers),
  });
  return (
    <NewestProps value={{ renderers, renderersProps, contentWidth, baseUrl }}>
      <Tree {...tree} fonts={fonts} />
      {html.length < all.length && <ReadMore onPress={() => setShown({ text: all, most: limit + MOST_ELEMENTS })} />}
    </NewestProps>
  );
}
