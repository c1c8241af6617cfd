/*
 * Describes one post card and the props that the post layouts share, so that PostCardsBlock can
 * swap one layout for another.
 */
import type { Numeric, Texts } from '../../types';

export type PostCardItem = Texts<
  | 'title'
  | 'subtitle'
  | 'description'
  | 'deep_link'
  | 'metadata_1'
  | 'metadata_2'
  | 'primary_graphic'
  | 'secondary_graphic'
  | 'tertiary_graphic'
>;

export interface ViewProps extends Texts<'title_color' | 'meta_color' | 'bg_color' | 'fontFamily'> {
  block_data?: PostCardItem[];
  per_page?: Numeric;
  external_browser?: boolean;
}
