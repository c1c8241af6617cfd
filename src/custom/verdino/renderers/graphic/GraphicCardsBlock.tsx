/*
 * Turns the block's data into the flat inputs that tile rows read, then leaves the choice among
 * the tileRows layouts to CardsBlock.
 */
import { CardsBlock } from '../../kit/CardsBlock';
import type { BlockProps, VerdinoBlockData } from '../../types';
import { tileRows, type GraphicItem } from './tiles';

/** A row of picture tiles. */
export function GraphicCardsBlock({ block: { data } }: BlockProps<VerdinoBlockData<GraphicItem[]>>) {
  // block_data and per_page decide which items show; the other keys are the Look that each tile
  // receives.
  const inputs = {
    block_data: data.block_data,
    per_page: data.per_page,
    fontFamily: data.styles?.body_text?.family,
    primaryColor: data.primary_text_color,
    metaColor: data.meta_text_color,
    metaBg: data.meta_text_background_color,
    borderColor: data.card_border_color,
    bgColor: data.bg_color,
    overlay_color: data.overlay_color,
    overlay_opacity: data.overlay_opacity,
  };
  return <CardsBlock data={data} views={tileRows} inputs={inputs} seeAll={{ category: data.selected_category }} />;
}
