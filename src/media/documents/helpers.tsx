/*
 * Helpers for showing documents and folders: an icon for an extension, shortened text, a drawn
 * SVG, a display name and what a press does. They keep no state apart from the icon table, which
 * is built once when the module loads. Folders and documents share one view model, so the naming
 * and opening helpers branch on its `type`.
 */
import type { Id } from '@/lib/id';
import { cleanSvg, limitCharacterUpto } from '@/lib/text';
import { openScreen, type Target } from '@/navigation';
import type { GlyphName } from '@/ui/icons';
import { SvgText } from '@/ui/images/RemoteSvg';
import type { DocumentViewModel } from './viewModel';

/**
 * Extensions are separated by exactly one space. The folder entry relies on `''.split(' ')` giving
 * `['']`, which makes the empty string a key of its own. An extension listed twice would get the
 * later icon.
 */
const extensionsOf: [GlyphName, string][] = [
  ['file-archive', '7z rar ace zip gzip tar'],
  ['file-word', 'docm docx dotm dotx doc'],
  ['file-image', 'ico png jpeg jpg'],
  ['file-video', 'video mp4 m4v mov wmv avi mpg ogv 3gp 3g2'],
  ['file-excel', 'xltx xml xlam xls xlsb xlsm csv xltm'],
  ['file-doc', 'abw'],
  ['file-code', 'ics yaml jar js html'],
  ['file-powerpoint', 'potm ppsx ppt pptm pptx'],
  ['file-rss', 'rss'],
  ['file-audio', 'wav'],
  ['file-mobile', 'ipa apk'],
  ['file-presentation', 'pps'],
  ['file-font', 'rtf'],
  ['file-vector', 'ai sketch svg psd'],
  ['file-gif', 'gif'],
  ['file-css', 'css'],
  ['file-globe', 'htm'],
  ['file-spreadsheet', 'ods xlsx odt'],
  ['file-text', 'txt'],
  ['file-contact', 'vcf'],
  ['file-pdf', 'pdf'],
  ['folder-alt', ''],
];

/**
 * The key type admits undefined so that a document without an extension can be looked up; it finds
 * nothing and gets 'file'.
 */
const glyphs = new Map<string | undefined, GlyphName>(
  extensionsOf.flatMap(([glyph, extensions]) => extensions.split(' ').map((one) => [one, glyph] as const)),
);

/** The icon of a file extension, given in lower case without its dot. Folders have the empty one. */
export const getIcon = (extension: string | undefined) => ({
  fontIconName: glyphs.get(extension) ?? 'file',
  weight: 400,
});

/**
 * The suffix is added only to text that was cut, and is not counted in `length`.
 */
export const truncateString = (text: string, length: number, suffix = '') =>
  text.length <= length ? text : limitCharacterUpto(text, length) + suffix;

/** Draws the site's SVG markup of a file icon in one colour. */
export const renderImageJSX = (svg: string, size: number, fill = '#A6ADB5') => (
  <SvgText svg={cleanSvg(svg)} size={size} fill={fill} />
);

/** Opens a folder's screen, or tells the row to open its document. Gives true for a document. */
export const navigateHandler = (
  viewModel: DocumentViewModel,
  navigation: Target | undefined,
  openDocument: (isOpen: true) => unknown,
  profileUserId?: Id,
  currentUserId?: Id,
  isGroup?: boolean,
) => {
  // This returns before `navigation` is looked at, so a caller that shows only documents needs
  // none.
  if (viewModel.type !== 'folder') {
    openDocument(true);
    return true;
  }
  const { id: folderId, groupId } = viewModel;
  const params = { folderViewModel: viewModel, groupId, profileUserId, currentUserId, folderId, isGroup };
  // Without a navigation target a folder opens nothing, and the result is still false. The last
  // argument differs by folder, such as `Documents-12` for folder 12.
  if (navigation) openScreen(navigation, 'NestedDocuments', params, `Documents-${folderId}`);
  return false;
};

export const nameOf = ({ type, title, filename }: DocumentViewModel) => (type === 'folder' ? title : filename) ?? '';
