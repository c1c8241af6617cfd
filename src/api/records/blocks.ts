import type { TextStyle } from 'react-native';
import type { Rendered } from './common';
import type { AccessRecord } from './links';
import type { MenuIcon } from './menu';

/** A number, or a text with a unit as in "1.5rem". */
export type CssLength = number | string;

export type CssRadius = CssLength | Partial<Record<'topLeft' | 'topRight' | 'bottomLeft' | 'bottomRight', CssLength>>;

export interface Duotone {
  highlights: string;
  shadows: string;
}

/** How a block looks, as the site's editor writes it. */
export interface BlockStyle extends Pick<TextStyle, 'fontWeight' | 'fontStyle' | 'textTransform'> {
  backgroundColor?: string;
  /** As in CSS. */
  gradient?: string;
  /** What the enclosing block hands down. */
  parent_style?: BlockStyle;
  align?: string;
  textAlign?: string;
  justifyContent?: string;
  flexWrap?: 'wrap' | 'nowrap';
  width?: CssLength;
  height?: CssLength;
  radius?: CssRadius;
  border?: { radius?: CssRadius };

  /** An image has its filter here. */
  color?: string | { duotone?: Duotone };
  textColor?: string;
  headerTextColor?: string;
  fontSize?: CssLength;
  letterSpacing?: CssLength;
  textDecoration?: TextStyle['textDecorationLine'];
  maxWidth?: number;

  // Of images
  alignSelf?: string;
  image_style?: string;
  // Of galleries
  columns?: number;
  cropped?: boolean;
  // Of covers
  minHeight?: number;
  dimRatio?: number;
  overlayColor?: string;
  customGradient?: string;
  contentAlign?: string;
  focalPoint?: { x?: unknown; y?: unknown };
  // Of pictures with text
  mediaPosition?: string;
  mediaWidth?: number;
  isStackedOnMobile?: boolean;
  verticalAlignment?: string;
  // Of tables
  hasFixedLayout?: boolean;
  layout?: string;
}

export interface GalleryItem {
  attribute?: {
    url?: string;
    /** An address, or "none". */
    linkSrc?: string;
    sizes?: { width?: number; height?: number };
    color?: { duotone?: Duotone };
    border?: { radius?: CssRadius };
  };
  data?: { item_caption?: string };
}

export interface QuickLink {
  data?: { title?: string; url?: string };
  icon?: MenuIcon;
}

/** A block of an app page or of a lesson's content, as the site sends it. */
export interface NativeBlock {
  type: string;
  /** Its attributes; columns have their lists of blocks here. What a customer's block has comes as the site sent it. */
  data?: {
    quick_links?: QuickLink[];
    media_text?: NativeBlock[];
    [column: number]: NativeBlock[];
    [attribute: string]: any;
  };
  style?: BlockStyle;
  /** Its HTML. */
  render?: string;
  /** By the block's type. */
  content?: string | any[] | object;
  group_blocks?: NativeBlock[];
  quote_blocks?: NativeBlock[];
  coverData?: NativeBlock[];
  buttonData?: Partial<NativeBlock>[];
  gallery_item?: GalleryItem[];
  [field: string]: unknown;
}

/** A block as the app keeps it, with an id. Blocks within others get their ids when they are loaded or drawn. */
export type AppPageBlock = NativeBlock & { generatedId?: string };

/** A page of the app, put together from blocks in the site's editor. */
export interface AppPage {
  id?: number | string;
  title?: Rendered;
  content?: AppPageBlock[];
  tq_access?: AccessRecord;
}

export interface SurveyField {
  id: number | string;
  /** "radio" and "select" take one choice, "checkbox" and "multiselect" several, and most others a text. */
  type?: string;
  label?: string;
  /** An empty text where there are none. */
  choices?: { text?: string; value?: string }[] | '';
  /** The parts of an answer, each sent under its own id: one for each box of a checkbox field. */
  inputs?: { id: string; label?: string; isHidden?: boolean }[] | null;
  /** What a "consent" field asks to agree to, as HTML, and more on it. */
  checkboxLabel?: string;
  description?: string;
  /** "visible", "hidden" or "administrative"; older forms mark the last ones as `adminOnly`. */
  visibility?: string;
  adminOnly?: boolean;
}

/** A form of the site's forms plug-in. */
export interface SurveyRecord {
  title?: string;
  description?: string;
  fields?: SurveyField[];
}
