/*
 * Draws a title row with a "See all" button above a list whose component depends on the block's
 * style_type. A component supplied by the user is looked up first, then the built-in table.
 * Whichever is chosen gets the same three props: the posts, the press handler and the block's
 * data. Presses run through useRestrictedAccess, whose dialog has to be rendered here as well.
 */
import { createElement, useMemo, type ComponentType } from 'react';
import { BlockArea } from '../../kit/CardsBlock';
import { useRestrictedAccess } from '../../kit/restrictedAccess';
import { SeeAllButton, TitleRow } from '../../kit/SectionHeader';
import { mapDataOf } from '../../kit/seeAll';
import type { BlockProps } from '../../types';
import { DynamicVideoList } from './DynamicVideoList';
import { GenericOneBlock, GenericTwoBlock } from './genericLists';
import { shownItems } from './items';
import { ProductList } from './ProductList';
import type { DynamicBlockData, DynamicBlockItem, StyleProps, UserComponents } from './types';
import { wrapUserComponent } from './wrapUserComponent';

/**
 * A style missing from both this table and the user's components leaves just the title row, with
 * no list under it.
 */
const views = new Map<string | undefined, ComponentType<StyleProps>>([
  ['generic', GenericOneBlock],
  ['generic1', GenericTwoBlock],
  ['generic2', GenericTwoBlock],
  ['video1', DynamicVideoList],
  ['product1', ProductList],
]);

/**
 * mapDataOf is spread first so that the keys written out below win where both set the same one.
 */
const navDataOf = (data: DynamicBlockData, website?: string) => ({
  pageType: 'dynamic' as const,
  category: data.selected_category,
  directoryVisibility: data.directory_visibility,
  website,
  mapData: {
    ...mapDataOf(data),
    nav_title: data.post_name,
    style_type: data.style_type,
    cta_bg: data.description_text_color,
    meta_text_color: data.styles?.meta_text_color,
    body_text_color: data.styles?.body_text_color,
    borderColor: data.styles?.border_color,
    navbarTextColor: data.styles?.nav_bar_text_color,
    meta_text_prefix: data.meta_text_prefix,
    meta_text_suffix: data.meta_text_suffix,
    meta_text_prefix_2: data.meta_text_prefix_2,
    meta_text_suffix_2: data.meta_text_suffix_2,
  },
});

type Props = BlockProps<DynamicBlockData> & { userComponents?: UserComponents };

/** A block of a type that the site has defined itself. */
export function DynamicBlock({ block: { data }, navigation, website, userComponents }: Props) {
  const { styles, style_type = '' } = data;
  const { dialog, handlePress } = useRestrictedAccess(styles, website);
  const list = {
    posts: shownItems(data),
    // Passes the handler a copy with the permalink also under link, leaving the block's own post
    // untouched.
    handlePress: (post: DynamicBlockItem) => handlePress({ ...post, link: post.permalink }),
  };

  const entry = userComponents?.[style_type];
  // Wrapping makes a new component type, and React remounts the list when the type changes, losing
  // its state and scroll position. The memo keeps the type stable until data or entry changes.
  const UserList = useMemo(
    () => entry && wrapUserComponent(data, entry.wrapperType, entry.numColumns, entry.numRows)(entry.component),
    [data, entry],
  );
  // The user's component comes first, so one registered as "generic" replaces the built-in
  // GenericOneBlock.
  const Items = UserList ?? views.get(style_type);

  return (
    <BlockArea>
      {dialog}
      <TitleRow title={data.title} bStyles={styles}>
        <SeeAllButton
          show={data.show_see_all}
          isCustom={data.custom_see_all}
          customLink={data.custom_see_all_link}
          fontSize={data.see_all_font_size}
          fontFamily={styles?.body_text?.family}
          color={styles?.accent_color}
          translation_text={data.see_all_translation_text}
          navigate={(route, params) => navigation.navigate(route, params)}
          navData={navDataOf(data, website)}
        />
      </TitleRow>
      {Items && createElement(Items, { ...list, data })}
    </BlockArea>
  );
}
