/** The site sends some numbers as texts. */
export type Count = number | string;

export interface Rendered {
  raw?: string;
  rendered?: string;
  /** There is a password before it. */
  protected?: boolean;
}

/** Addresses of a picture by what it is for or by its size in pixels. */
export interface AvatarUrls {
  thumb?: string;
  full?: string;
  is_default?: boolean;
  '48'?: string;
  '96'?: string;
}

/** A member may report the item, or has done so. */
export interface Reportable {
  can_report?: boolean;
  reported?: boolean;
  report_button_text?: string;
  report_type?: string;
}

export type { NativeBlock } from './blocks';

/** The picture of a post, as the site embeds it. */
export interface FeaturedMedia {
  source_url?: string;
}
