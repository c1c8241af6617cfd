import { documentDirectory } from '@/platform/files';
import { isIos } from '@/platform/os';
import { decode, getUrlPathName } from '@/lib/urls';

const words = (text: string): readonly string[] => Object.freeze(text.split(' '));

/** The kinds of files that count as documents. */
export const extensionsList = words(
  '7z docm ico png rar video xltx abw docx ics potm rss wav xml ace dotm ipa pps rtf xlam yaml ai dotx jar ppsx ' +
    'sketch xls zip apk gif jpg ppt svg xlsb css gzip js pptm tar xlsm csv htm ods pptx txt xlsx doc html odt psd vcf ' +
    'xltm pdf jpeg mp3 mp4 m4v mov wmv avi mpg ogv 3gp 3g2',
);

/** What each phone can show once it is downloaded. */
export const FILE_TYPE_WHITELIST_IOS = words(
  'csv css doc docm docx dotm dotx htm html ics gif zip js mp3 pdf jpg jpeg png ppt pps ppsx pptm pptx rtf svg tiff ' +
    'txt vcf wav xlam xls xlsb xlsm xlsx xltm xltx xml yaml 7z gz gzip rar mp4 ogg mov',
);
export const FILE_TYPE_WHITELIST_ANDROID = words(
  '3gp ogg mp3 mkv mp4 m4a .aac ts amr flac wav webm mid xmf mxmf rtttl rtx ota imy bmp gif jpg jpeg png webp heic ' +
    'heif doc xls ppt docx xlsx pptx pdf',
);

const afterLast = (mark: string, text: string) => text.slice(text.lastIndexOf(mark) + 1);

export const getUrlFileFormat = (url: string) => {
  const path = getUrlPathName(url);
  return path ? { filename: afterLast('/', path), extension: afterLast('.', path).toLowerCase() } : undefined;
};

export const isSvgUrl = (url: string): boolean => getUrlFileFormat(url)?.extension === 'svg';

export const isInExtensionList = (url: string): boolean =>
  extensionsList.includes(getUrlFileFormat(url)?.extension ?? '');

export const documentFilename = (url: string): string | undefined =>
  isInExtensionList(url) ? getUrlFileFormat(url)?.filename : undefined;

/** The name that a file is previewed under: viewers show the text of some kinds only when they look like a text. */
export const previewName = (name: string) => decode(name).replace(/\.(css|html?|yaml)$/i, '.txt');

interface PickedImage {
  path: string;
  size: number;
  mime: string;
}

/** A picked picture as an upload takes it. */
export const imageToFile = ({ path, size, mime }: PickedImage) => ({
  uri: path,
  name: documentFilename(path),
  size,
  type: mime,
});

/** iOS moves an app's documents at each update, so a remembered path is good only for its last part. */
export const getFilePath = (path: string): string => (isIos ? documentDirectory + afterLast('/', path) : path);

const MEGABYTE = 1_000_000;

export const isImageExceedingSizeLimit = (bytes: number, megabytes: number): boolean => bytes / MEGABYTE > megabytes;
export const isImageExceedingCountLimit = (count: number, limit: number): boolean => count > limit;
