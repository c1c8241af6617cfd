/** What the renderer's library is told of tags and classes, for the whole app. Only NativeHtml imports this. */
import {
  defaultHTMLElementModels as usual,
  Element,
  HTMLContentModel,
  HTMLElementModel,
  isDomElement,
  isDomText,
  type Document,
  type RenderHTMLProps,
} from '@native-html/render';
import { StyleSheet } from 'react-native';
import { getUrlFileFormat } from '@/ui/sharing/fileTypes';
import { FontWeights } from '@/ui/theme';
import { TABLE_LINE } from './renderers/table';

type Models = NonNullable<RenderHTMLProps['customHTMLElementModels']>;

const block = { contentModel: HTMLContentModel.block };

const iframeModal = usual.iframe.extend(block);
const inputModal = usual.input.extend(block);
const sourceModal = usual.source.extend({ ...block, isVoid: false });
const blockquoteModal = usual.blockquote;
const videoModal = usual.video.extend({ ...block, isOpaque: false });
const audioModal = usual.audio.extend({ ...block, isOpaque: false });

const globalCustomHTMLElementModels: Models = {
  iframe: iframeModal,
  input: inputModal,
  source: sourceModal,
  blockquote: blockquoteModal,
  video: videoModal,
  audio: audioModal,
};

const globalDefaultHTMLElementModels: Models = {
  p: usual.p.extend({ mixedUAStyles: { marginTop: 0, marginBottom: 0 } }),
  strong: usual.strong.extend({ mixedUAStyles: { whiteSpace: 'pre', fontWeight: 'bold' } }),
  // The block editor puts every picture, table and player into one. A browser's side margins would leave them no room.
  figure: usual.figure.extend({ mixedUAStyles: { marginVertical: 8 } }),
  // The library drops this old tag with all that is in it.
  center: HTMLElementModel.fromCustomModel({ tagName: 'center', ...block, mixedUAStyles: { textAlign: 'center' } }),
  figcaption: usual.figcaption.extend({ mixedUAStyles: { textAlign: 'center', fontSize: 13, opacity: 0.7 } }),
};

const cell = { paddingHorizontal: 10, paddingVertical: 8 };
/** A cell over several columns also takes their paddings, so that it lines up with the other rows. */
const spanning = ({ attributes }: { attributes: Record<string, string> }) => {
  const columns = Number(attributes.colspan) || 1;
  return { flexGrow: columns, flexBasis: columns * 2 * cell.paddingHorizontal };
};

const tableModels: Models = {
  tr: usual.tr.extend({
    mixedUAStyles: { flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth, borderColor: TABLE_LINE },
  }),
  td: usual.td.extend({ mixedUAStyles: cell, getMixedUAStyles: spanning }),
  th: usual.th.extend({
    mixedUAStyles: { ...cell, fontWeight: 'bold', backgroundColor: 'rgba(128,128,128,0.1)' },
    getMixedUAStyles: spanning,
  }),
};

/** Frames, fields and players are drawn only where the caller has a renderer for them. */
export const modelsFor = (renderedTags: string[]): Models => ({
  ...tableModels,
  ...globalDefaultHTMLElementModels,
  ...Object.fromEntries(Object.entries(globalCustomHTMLElementModels).filter(([tag]) => renderedTags.includes(tag))),
});

const markers = { enableDynamicMarkerBoxWidth: true, markerTextStyle: { textAlign: 'center' } };

export const globalDefaultRenderersProps = {
  ul: { ...markers, markerBoxStyle: { justifyContent: 'center', paddingTop: 1, paddingEnd: 8 } },
  ol: { ...markers, markerBoxStyle: { justifyContent: 'center' } },
};

const previewInfo = { marginHorizontal: 15, marginBottom: 15 };

/** For the link previews and discussions that the site writes into posts. */
export const embeddedClasses = {
  'activity-link-preview-container': {},
  'activity-link-preview-image': {},
  'activity-link-preview-image-cover': {},
  'activity-discussion-title-wrap': { marginHorizontal: 15, marginVertical: 10 },
  'tq-content-inr-wrap': { marginHorizontal: 15, marginBottom: 5 },
  'tq-link-preview-info': previewInfo,
  'activity-link-preview-info': previewInfo,
  'activity-link-preview-title': { marginBottom: -5 },
  'activity-link-preview-link-name': { fontWeight: 'bold', color: '#838A98', fontSize: 15, marginBottom: -5 },
  'activity-link-preview-excerpt': { fontWeight: FontWeights.medium, color: '#6F7581', fontSize: 15 },
};

const mediaTypes: Record<string, string> = { mp3: 'audio/mpeg', wav: 'audio/wav', mp4: 'video/mp4' };

/** The block editor writes a player's address on the player itself: it gets the source element that is drawn. */
export function addMissingSource(element: Element): void {
  const { src } = element.attribs;
  if (!src || (element.name !== 'audio' && element.name !== 'video')) return;
  if (element.children.some((child) => isDomElement(child) && child.name === 'source')) return;
  const source = new Element('source', { src, type: mediaTypes[getUrlFileFormat(src)?.extension ?? ''] ?? '' });
  source.parent = element;
  element.children = [source];
}

/** Inline styles that would draw an element over the texts and buttons around its own text. */
export const displacingStyles = ['transform', 'zIndex', 'top', 'right', 'bottom', 'left'] as const;

/** On a phone, what is higher than the element around it lies over the text below. So such an element grows. */
export function growWithContent({ name, attribs, children }: Element): void {
  // What stands within a frame or a player isn't drawn.
  if (!attribs.style || !children.length || ['iframe', 'video', 'audio'].includes(name)) return;
  attribs.style = attribs.style.replace(/(^|;)\s*(max-?)?height\s*:/gi, (_, end: string, max?: string) =>
    max ? `${end}ignored:` : `${end}min-height:`,
  );
}

/** Right to left, phones take the left of a text for its start, which is on the right. */
export function swapTextSides({ attribs }: Element): void {
  attribs.style &&= attribs.style.replace(/(text-?align\s*:\s*)(left|right)/gi, (_, name: string, side: string) =>
    side.toLowerCase() === 'left' ? `${name}right` : `${name}left`,
  );
}

/** The library takes seconds over endless white space and styles. Nobody sees the difference. */
export function shortenUnseen(node: Element | Document): void {
  for (const child of node.children) {
    if (isDomText(child)) child.data = child.data.replace(/[ \t]{200,}/g, ' ');
  }
  if (isDomElement(node) && node.attribs.style) node.attribs.style = node.attribs.style.slice(0, 1000);
}
