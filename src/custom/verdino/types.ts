/** What the site sends with a Verdino block. Any field may be missing or empty. */

export type Texts<Name extends string> = Partial<Record<Name, string>>;

/** Numbers may come as digits, and a setting that was left blank comes as "". */
export type Numeric = number | string;

export interface FontSetting {
  family?: string;
}

export interface AppStyleSet extends Texts<
  | 'heading_text_color'
  | 'body_text_color'
  | 'meta_text_color'
  | 'accent_color'
  | 'border_color'
  | 'bg_color'
  | 'alternate_bg_color'
  | 'description_text_color'
  | 'nav_bar_bg_color'
  | 'nav_bar_text_color'
  | 'nav_bar_link_color'
  | 'tab_bar_bg_color'
  | 'tab_bar_icon_color'
  | 'tab_bar_icon_active_color'
  | 'primary_button_bg_color'
  | 'primary_button_text_color'
  | 'secondary_button_bg_color'
  | 'secondary_button_text_color'
> {
  app_heading?: FontSetting;
  body_text?: FontSetting;
  nav_bar_title?: FontSetting;
}

type BlockColors = Texts<
  | 'primary_text_color'
  | 'meta_text_color'
  | 'meta_text_background_color'
  | 'cta_text_color'
  | 'cta_background_color'
  | 'bg_color'
  | 'card_bg_color'
  | 'card_border_color'
  | 'overlay_color'
  | 'accent_color'
  | 'description_text_color'
  | 'body_text_color'
  | 'primary_bg_color'
  | 'secondary_bg_color'
  | 'border_radius_color'
  | 'primary_button_bg_color'
  | 'primary_button_text_color'
  | 'secondary_button_bg_color'
  | 'secondary_button_text_color'
>;

/** The fields that all blocks share. `Content` is what its `block_data` holds: mostly a list of items. */
export interface VerdinoBlockData<Content = unknown> extends BlockColors {
  style_type?: string;
  title?: string;
  hide_title?: boolean;
  block_data?: Content;
  per_page?: Numeric;
  show_see_all?: boolean;
  see_all_translation_text?: string;
  see_all_font_size?: Numeric;
  rest_endpoint?: string;
  selected_category?: string;
  external_browser?: boolean;
  access_control_filter?: boolean;
  directory_visibility?: string;
  styles?: AppStyleSet;
  overlay_opacity?: Numeric;
  border_radius?: Numeric;
  button_border_radius?: Numeric;
  alternate_border_radius?: Numeric;
}

export interface RestrictMessage {
  title?: string;
  content?: string;
  button_text?: string;
  button_action?: string;
  app_page_id?: Numeric;
  iap_product_id?: Numeric;
}

/** An item that the site may keep from the member. */
export interface Restrictable {
  tq_access?: { can_access?: boolean; restrict_message?: { content?: RestrictMessage } };
}

/** What the library uses of a screen's `navigation`. */
export interface Navigator {
  navigate(route: string, params?: object): void;
  goBack(): void;
}

/** What a block's view receives. It gets `website` and `token` where its row in the registry says so. */
export interface BlockProps<Data = VerdinoBlockData> {
  block: { type: string; data: Data };
  navigation: Navigator;
  website?: string;
  token?: string;
}
