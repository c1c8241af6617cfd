import { titleTrim } from '@/kit';
import { isRestricted } from '../kit/restrictedAccess';
import type { AppStyleSet, Navigator, Restrictable, Texts } from '../types';
import type { Movie } from '../video/VideoPlayer';

/** A collection or a video as a block holds it. */
export interface StreamerItem
  extends Restrictable, Texts<'title' | 'featured_image' | 'category' | 'short_description' | 'json_link'> {}

export interface Playable extends Movie, Restrictable {}

type Label =
  | 'play_button'
  | 'genre'
  | 'read_more'
  | 'show_less_text'
  | 'video_block_heading'
  | 'preview'
  | 'collection_block_heading'
  | 'see_all_link_translation';

/** The site's whole record. Where that could not be loaded, the screens get the block's item in its place. */
export interface StreamerRecord
  extends Playable, Omit<StreamerItem, 'title'>, Texts<'type' | 'date_gmt' | 'categories'> {
  content?: { rendered?: string };
  excerpt?: { rendered?: string };
  tq_styles?: AppStyleSet;
  verdino_streamer_settings?: Texts<Label>;
  creators?: Texts<'image' | 'name' | 'role'>[];
  videos?: Playable[];
  trailer_option?: boolean;
  trailer?: Movie & { duration?: string };
}

/** What every screen of the streamer hands on to the next. */
export interface Passed {
  website?: string;
  token?: string;
}

export interface ScreenProps<Params> {
  navigation: Navigator & { isFocused(): boolean };
  route: { params: Params & Passed };
}

/** Of names that are joined by commas. */
export const firstCategory = (names: unknown) => (typeof names === 'string' ? titleTrim(names.split(',')[0]) : '');

/** Unlike a dynamic block, a filtered strip also drops what has no access record. */
export const visibleItems = <Item extends Restrictable>(items: Item[], access_control_filter?: boolean) =>
  access_control_filter ? items.filter((item) => item.tq_access && !isRestricted(item)) : items;
