/** What a customer's item view receives. Their code relies on these keys. */
import type { AppStyleSet, FontSetting } from '../../types';
import type { DynamicBlockData, DynamicBlockItem } from './types';

/**
 * Pairs a colour with a font family in the shape of a React Native text style. A missing font, or
 * one without a family, gives 'DefaultFontFamily', so `fontFamily` is never left empty.
 */
const text = (color: string, font?: FontSetting) => ({ color, fontFamily: font?.family || 'DefaultFontFamily' });

/**
 * The fonts are taken out of the set first, so that `set` holds the rest. Each colour that is
 * missing or empty gets a fixed one, so a view can read `APP_STYLES.bodyTextStyle.color` without a
 * check. `app_heading` serves the headings and `nav_bar_title` the navigation bar; the other text
 * styles take `body_text`. An empty set gives a `headingTextStyle` of '#000' in
 * 'DefaultFontFamily'.
 */
const appStyles = ({ app_heading, body_text, nav_bar_title, ...set }: AppStyleSet) => ({
  headingTextStyle: text(set.heading_text_color || '#000', app_heading),
  bodyTextStyle: text(set.body_text_color || '#000', body_text),
  bgStyle: { color: set.bg_color || '#000' },
  metaTextStyle: text(set.meta_text_color || '#333', body_text),
  alternateBgStyle: { color: set.alternate_bg_color || '#f5f5f5' },
  borderStyle: { color: set.border_color || '#dd9933' },
  accentStyle: { color: set.accent_color || '#ddcb00' },
  navBarBgStyle: { backgroundColor: set.nav_bar_bg_color || '#3aa3c9' },
  navBarTextStyle: text(set.nav_bar_text_color || '#ffffff', nav_bar_title),
  navBarLinkStyle: { color: set.nav_bar_link_color || '#eeee22' },
  tabBarBgStyle: { backgroundColor: set.tab_bar_bg_color || '#f9f9fa' },
  tabBarIconStyle: { color: set.tab_bar_icon_color || '#2a2b2a' },
  tabBarIconActiveStyle: { color: set.tab_bar_icon_active_color || '#3aa3c9' },
  primaryButtonBgStyle: { backgroundColor: set.primary_button_bg_color || '#ddcb00' },
  primaryButtonTextStyle: text(set.primary_button_text_color || '#ffffff', body_text),
  secondaryButtonBgStyle: { backgroundColor: set.secondary_button_bg_color || '#f5f5f5' },
  secondaryButtonTextStyle: text(set.secondary_button_text_color || '#ddcb00', body_text),
  descriptionTextStyle: text(set.description_text_color || '#81d742', body_text),
});

/**
 * Unlike `appStyles`, this has no fallbacks: a colour that the block doesn't set arrives as
 * `undefined` inside an object that is still there. `accent_color` is given twice, once for text
 * and once for backgrounds.
 */
const blockStyles = (data: DynamicBlockData) => ({
  primaryTextColor: { color: data.primary_text_color },
  bodyTextColor: { color: data.body_text_color },
  metaTextColor: { color: data.meta_text_color },
  primaryBackgroundColor: { backgroundColor: data.primary_bg_color },
  secondaryBackgroundColor: { backgroundColor: data.secondary_bg_color },
  borderRadiusColor: { borderColor: data.border_radius_color },
  primaryButtonBgColor: { backgroundColor: data.primary_button_bg_color },
  secondaryButtonBgColor: { backgroundColor: data.secondary_button_bg_color },
  primaryButtonTextColor: { color: data.primary_button_text_color },
  secondaryButtonTextColor: { color: data.secondary_button_text_color },
  accentColor: { color: data.accent_color },
  accentBgColor: { backgroundColor: data.accent_color },
});

/**
 * `as const` keeps the literal types. With plain numbers, `image_field_${number}` in
 * `numberedFields` would not be typed as a key of `DynamicBlockItem`.
 */
const numbers = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10] as const;

/** `IMAGE_URL_1` to `IMAGE_URL_10` from `image_field_1` to `image_field_10`, and likewise `CUSTOM_FIELD_1` to `CUSTOM_FIELD_10`. */
const numberedFields = (post: DynamicBlockItem) =>
  Object.fromEntries(
    numbers.flatMap((number) => [
      [`IMAGE_URL_${number}`, post[`image_field_${number}`]],
      [`CUSTOM_FIELD_${number}`, post[`block_field_${number}`]],
    ]),
  );

/**
 * `wrapUserComponent` spreads this onto the customer's view, so each key here is a prop there. A
 * field that the post lacks keeps its key, with `undefined` as the value. Prefix and suffix are
 * handed over apart from any value, and the view has to join them itself. A block without `styles`
 * passes an empty set, which yields the fallbacks of `appStyles`.
 */
export const itemRecord = (post: DynamicBlockItem, data: DynamicBlockData) => ({
  TITLE: post.title,
  DEEP_LINK: post.permalink,
  FEATURED_IMAGE: post.featured_image,
  USERNAME: post.username,
  FIRST_NAME: post.first_name,
  LAST_NAME: post.last_name,
  DISPLAY_NAME: post.display_name,
  AUTHOR: post.author,
  CATEGORIES: post.categories,
  AVATAR_URL: post.avatar,
  ...numberedFields(post),
  META_TEXT_1: { before: data.meta_text_prefix, after: data.meta_text_suffix },
  META_TEXT_2: { before: data.meta_text_prefix_2, after: data.meta_text_suffix_2 },
  APP_STYLES: appStyles(data.styles ?? {}),
  BLOCK_STYLES: blockStyles(data),
  post,
});
