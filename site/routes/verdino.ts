/*
 * Serves two block names and, for each post type in the seeded lists, a paged route with its items
 * as WordPress-like records.
 */
import { seedVerdinoLists, type VerdinoItem } from '../data/verdinoItems.ts';
import { paged, type Routes } from '../server/route.ts';
import { renderedTitle } from '../server/wordpress.ts';

const showItem = (
  { title, link, deep_link, image, categories, first, second, tq_access }: VerdinoItem,
  at: number,
) => ({
  id: at + 1,
  title: renderedTitle(title),
  link,
  featured_image: image,
  categories,
  tq_access,
  verdino_fields: {
    block_field_1: first,
    block_field_2: second,
    deep_link_key: deep_link ?? link,
    primary_graphic_key: image,
    background_image_key: image,
    cta_key: 'Join us',
  },
});

export const verdino: Routes = {
  'GET verdino/dynamic-blocks': () => ['verdino/recipes', 'verdino/shop'],
};

for (const [postType, items] of Object.entries(seedVerdinoLists())) {
  // Items are numbered before paging, so an item keeps its id on whichever page it appears.
  verdino[`GET wp/v2/${postType}`] = (call) => paged(call, items.map(showItem));
}
