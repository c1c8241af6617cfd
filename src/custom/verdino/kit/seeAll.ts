import type { VerdinoBlockData } from '../types';

/** The words that a dynamic block puts around its items' two values. */
export interface MetaTexts {
  meta_text_prefix?: string;
  meta_text_suffix?: string;
  meta_text_prefix_2?: string;
  meta_text_suffix_2?: string;
}

/** What the screen with all items needs to know of the block that opens it. */
export const mapDataOf = ({ styles, ...data }: VerdinoBlockData) => ({
  nav_title: data.title,
  rest_endpoint: data.rest_endpoint,
  external_browser: data.external_browser,
  cta_bg: data.cta_background_color,
  primaryColor: styles?.heading_text_color,
  nav_bar_color: styles?.nav_bar_bg_color,
  nav_bar_text_color: styles?.nav_bar_text_color,
  nav_bar_link_color: styles?.nav_bar_link_color,
  navFontFamily: styles?.nav_bar_title?.family,
  border_color: styles?.border_color,
  bodyText: styles?.body_text?.family,
  bStyles: styles,
});

export type MapData = Partial<ReturnType<typeof mapDataOf>> & MetaTexts & { style_type?: string; ctaColor?: string };

export interface AllPostsParams {
  pageType?: 'general' | 'dynamic';
  mapData?: MapData;
  /** The list opens narrowed to it. */
  category?: string;
  directoryVisibility?: string;
  website?: string;
  /** Some blocks send these two; the screen doesn't read them. */
  categoryId?: unknown;
  categoryFilter?: string;
}
