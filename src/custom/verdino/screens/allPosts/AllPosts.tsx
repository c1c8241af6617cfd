/*
 * Chooses the full-page list behind a block: a product grid for dynamic blocks of type product1,
 * otherwise a list of cards or rows. Both get their data from useAllPosts and send presses through
 * the handler of useRestrictedAccess, whose dialog is drawn beside them.
 */
import { useRestrictedAccess } from '../../kit/restrictedAccess';
import type { AllPostsParams } from '../../kit/seeAll';
import { affixesOf } from '../../renderers/dynamic/ProductList';
import type { Navigator } from '../../types';
import { AllPostsList } from './AllPostsList';
import { AllPostsProductGrid } from './AllPostsProductGrid';
import { useAllPosts } from './list';

/** What a block's "See all" opens. */
export function AllPosts({ navigation, route }: { navigation: Navigator; route: { params?: AllPostsParams } }) {
  const params = route.params ?? {};
  const { pageType, mapData = {}, website } = params;
  const { bStyles } = mapData;
  const list = useAllPosts(params);
  const { dialog, handlePress } = useRestrictedAccess(bStyles, website);
  // Has to stay below the hooks, which React needs in the same order at each render. Other page
  // types show nothing but the dialog.
  if (pageType !== 'general' && pageType !== 'dynamic') return dialog;

  const isGeneric = pageType === 'dynamic';
  const shared = { goBack: () => navigation.goBack(), bStyles, handlePress };
  return (
    <>
      {dialog}
      {isGeneric && mapData.style_type === 'product1' ? (
        <AllPostsProductGrid
          {...shared}
          {...affixesOf(mapData)}
          isLoading={list.isLoading}
          products={list.data}
          categories={list.categories}
        />
      ) : (
        <AllPostsList {...shared} {...list} mapData={mapData} title={mapData.nav_title} isGeneric={isGeneric} />
      )}
    </>
  );
}
