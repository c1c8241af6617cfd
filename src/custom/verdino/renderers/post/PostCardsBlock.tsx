/*
 * Feeds the cards of a post block to one of four layouts. It renames the block's colours to the
 * props that the layouts share and passes them to CardsBlock with the table of views.
 */
import { CardsBlock } from '../../kit/CardsBlock';
import type { BlockProps, VerdinoBlockData } from '../../types';
import type { PostCardItem, ViewProps } from './parts';
import { PostExcerptsView } from './PostExcerptsView';
import { PostFeatureCardsView } from './PostFeatureCardsView';
import { PostListView, PostTilesView } from './smallCards';

type PostData = VerdinoBlockData<PostCardItem[]> & { filter_posts?: unknown };

/**
 * All four take the same ViewProps, so a new layout needs only an entry here.
 */
const views = { style1: PostTilesView, style2: PostListView, style3: PostExcerptsView, style4: PostFeatureCardsView };

/** Events, challenges and the like, each with a picture and two short facts. */
export function PostCardsBlock({ block: { data } }: BlockProps<PostData>) {
  const inputs: ViewProps = {
    block_data: data.block_data,
    per_page: data.per_page,
    external_browser: data.external_browser,
    title_color: data.primary_text_color,
    meta_color: data.meta_text_color,
    bg_color: data.bg_color,
    fontFamily: data.styles?.body_text?.family,
  };
  // filter_posts goes along as it came, typed unknown, next to the name of the filter it belongs
  // to.
  const seeAll = { categoryId: data.filter_posts, categoryFilter: 'post_cards_cat' };
  return <CardsBlock data={data} views={views} inputs={inputs} seeAll={seeAll} />;
}
