/** What the renderer's library is told of tags and classes, for the whole app. Only NativeHtml imports this. */
import {
  defaultHTMLElementModels as usual,
  Element,
  HTMLContentModel,
  HTMLElementModel,
  isDomElement,
  isDomText,
  Text,
  type Document,
  type RenderHTMLProps,
} from '@native-html/render';
import { StyleSheet } from 'react-native';
import { getUrlFileFormat } from '@/ui/sharing/fileTypes';
import { FontWeights } from '@/ui/theme';
import { emojiOf } from './parsing';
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

/** The width that its author gave to a picture. With a height in its style, the width follows from that. */
const widthOfPicture = ({ attributes: { width, style = '' } }: { attributes: Record<string, string> }) =>
  Number(width) > 0 && !style.includes('height') ? { width: Number(width) } : undefined;

const globalDefaultHTMLElementModels: Models = {
  p: usual.p.extend({ mixedUAStyles: { marginTop: 0, marginBottom: 0 } }),
  strong: usual.strong.extend({ mixedUAStyles: { whiteSpace: 'pre', fontWeight: 'bold' } }),
  // The block editor puts every picture, table and player into one. A browser's side margins would leave them no room.
  figure: usual.figure.extend({ mixedUAStyles: { marginVertical: 8 } }),
  // The library drops these tags with all that is in them.
  center: HTMLElementModel.fromCustomModel({ tagName: 'center', ...block, mixedUAStyles: { textAlign: 'center' } }),
  font: HTMLElementModel.fromCustomModel({ tagName: 'font', contentModel: HTMLContentModel.mixed }),
  details: usual.details.extend(block),
  summary: usual.summary.extend(block),
  fieldset: usual.fieldset.extend(block),
  legend: usual.legend.extend(block),
  caption: usual.caption.extend({ ...block, mixedUAStyles: { textAlign: 'center', paddingTop: 8 } }),
  figcaption: usual.figcaption.extend({ mixedUAStyles: { textAlign: 'center', fontSize: 13, opacity: 0.7 } }),
  img: usual.img.extend({ getMixedUAStyles: widthOfPicture }),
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
  ol: markers,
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

/** The address of a picture that a plug-in lets the site's pages load late. Until then it has a blank one, or none. */
export const lateSourceOf = ({ name, attribs }: Element): string | undefined =>
  name === 'img'
    ? [attribs['data-src'], attribs['data-lazy-src']].find((address = '') => /^(https?:|\/\/)/i.test(address))
    : undefined;

/** Inline styles that would draw an element over the texts and buttons around its own text. */
export const displacingStyles = ['transform', 'zIndex', 'top', 'right', 'bottom', 'left'] as const;

/** On a phone, what is higher than the element around it lies over the text below. So such an element grows. */
export function growWithContent({ name, attribs, children }: Element): void {
  // Phones take a percentage of all the room that there is, where a browser ignores it.
  attribs.style &&= attribs.style.replace(/(^|;)\s*(min-?|max-?)?height\s*:\s*[\d.]+%[^;]*/gi, '$1');
  // What stands within a frame or a player isn't drawn.
  if (!attribs.style || !children.length || ['iframe', 'video', 'audio'].includes(name)) return;
  attribs.style = attribs.style.replace(/(^|;)\s*(max-?)?height\s*:/gi, (_, end: string, max?: string) =>
    max ? `${end}ignored:` : `${end}min-height:`,
  );
}

/** Keeps an element with a fixed width from being wider than the text. The library sizes tables and pictures itself. */
export function keepWithinText({ name, attribs }: Element): void {
  if (name === 'table' || name === 'img' || !/(^|;)\s*width\s*:/i.test(attribs.style ?? '')) return;
  attribs.style = `max-width:100%;${attribs.style}`;
}

const pointsOfUnit = { px: 1, pt: 4 / 3 };

/** Words that are larger than the text's lines would be cut off. The library reads no line height without a unit. */
export function growLines({ attribs }: Element, usualLine: unknown): void {
  const [, size, unit] = /(?:^|;)\s*font-size\s*:\s*([\d.]+)(px|pt)/i.exec(attribs.style ?? '') ?? [];
  if (!size || /line-height\s*:\s*[\d.]+[a-z]/i.test(attribs.style!)) return;
  const line = 1.3 * Number(size) * pointsOfUnit[unit!.toLowerCase() as 'px' | 'pt'];
  if (line > (Number(usualLine) || 23)) attribs.style += `;line-height:${line}px`;
}

/** WordPress sends an emoji as a picture, which would stand on a line of its own. */
export function keepEmoji(element: Element): void {
  const sign = emojiOf(element.name, element.attribs);
  const around = element.parent?.children ?? [];
  const at = around.lastIndexOf(element);
  if (!sign || at < 0) return;
  const text = new Text(sign);
  text.parent = element.parent;
  around[at] = text;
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
