/*
 * Translates the data of a featured block into the props that its card views share, and hands them
 * to `CardsBlock` with a table of views by style. The cards thus read names such as `bgColor` and
 * not the block's raw keys. Views for one card are adapted to the list props by `ofFirstItem`,
 * while the carousel and the slider take the whole list.
 */
import type { ComponentType } from 'react';
import { CardsBlock } from '../../kit/CardsBlock';
import { listOf } from '../../kit/utils';
import type { BlockProps, VerdinoBlockData } from '../../types';
import { CommunityCard } from './CommunityCard';
import { FeaturedCarousel } from './FeaturedCarousel';
import { HeadlineBanner, HeadlineSlider } from './headlineCards';
import type { CardProps, FeaturedItem, ListProps } from './parts';
import { ArticleCard, LogoCard, OverlayCard } from './pictureCards';
import { BadgeCard, PanelCard, SidePictureCard } from './splitCards';

interface FeaturedData extends VerdinoBlockData<FeaturedItem[]> {
  subtitle?: string;
  filter_posts?: unknown;
}

/**
 * Later items are ignored. An empty list gives the card `{}`, so it can read its fields as
 * `undefined` where a missing item would throw.
 */
const ofFirstItem = (Card: ComponentType<CardProps>) =>
  function FirstItem({ block_data, ...look }: ListProps) {
    return <Card {...look} block_data={block_data[0] ?? {}} />;
  };

/**
 * The wrappers are made here, once, so that each view stays the same component between renders.
 * `style9` and `style11` draw the same card through separate wrappers.
 */
const views = {
  style1: ofFirstItem(LogoCard),
  style2: ofFirstItem(PanelCard),
  style3: ofFirstItem(SidePictureCard),
  style4: FeaturedCarousel,
  style5: HeadlineSlider,
  style6: ofFirstItem(HeadlineBanner),
  style7: ofFirstItem(BadgeCard),
  style8: ofFirstItem(OverlayCard),
  style9: ofFirstItem(CommunityCard),
  style10: ofFirstItem(ArticleCard),
  style11: ofFirstItem(CommunityCard),
};

/** A promotional card, or several in a carousel or a slider. */
export function FeaturedCardsBlock({ block: { data } }: BlockProps<FeaturedData>) {
  // `textColor` and `fontFamily` come from the app's styles and the rest from the block itself. A
  // block without `styles` leaves those two undefined.
  const inputs: ListProps = {
    block_data: listOf(data.block_data),
    title: data.title,
    subtitle: data.subtitle,
    primaryColor: data.primary_text_color,
    metaColor: data.meta_text_color,
    metaBg: data.meta_text_background_color,
    ctaBg: data.cta_background_color,
    ctaColor: data.cta_text_color,
    bgColor: data.card_bg_color,
    overlayColor: data.overlay_color,
    overlayOpacity: data.overlay_opacity,
    textColor: data.styles?.body_text_color,
    border_radius: data.button_border_radius,
    external_browser: data.external_browser,
    per_page: data.per_page,
    fontFamily: data.styles?.body_text?.family,
  };
  const seeAll = {
    categoryId: data.filter_posts,
    categoryFilter: 'featured_cards_cat',
    mapData: { ctaColor: data.cta_text_color },
  };
  // The carousel has a heading of its own.
  const header = data.style_type === 'style4' ? null : undefined;
  return <CardsBlock data={data} views={views} inputs={inputs} seeAll={seeAll} header={header} />;
}
