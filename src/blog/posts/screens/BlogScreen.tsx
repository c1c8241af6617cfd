import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { useDispatch } from 'react-redux';
import type { BlogPost } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { titleTrim } from '@/lib/text';
import type { ParamsOf, ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FilteredListContainer } from '@/ui/filters';
import { listScreen } from '@/ui/lists';
import { blogCategoriesList, blogDetailsActions, blogList } from '../actions';
import { postRows, postsPlaceholder } from '../components/postList';
import { getBlogPosts, getBlogSubFilters, unfiltered } from '../selectors';

const BlogList = listScreen<BlogPost>({ ...postRows, slice: 'blog', data: getBlogPosts, request: blogList.requested });

const filters = ['all'];

/** Links name a year or a category by a number; the filters' options hold strings. */
const choicesOf = (filter: ParamsOf<'BlogScreen'>['filter'] = {}) => ({
  ...unfiltered,
  ...Object.fromEntries(
    Object.entries(filter).map(([key, { value, label }]) => [
      key,
      { value: String(value ?? ''), label: titleTrim(String(label ?? '')) },
    ]),
  ),
});

/** All blog screens share one list. Tells whether another one has filled it while this one was out of view. */
function useIsListTaken() {
  const isFocused = useIsFocused();
  const query = useAppSelector(({ blog }) => blog.query);
  const [last, setLast] = useState({ isFocused, query, isTaken: false });
  if (last.isFocused !== isFocused || (isFocused && last.query !== query)) {
    setLast({ isFocused, query, isTaken: !last.isFocused && last.query !== query });
  }
  return last.isTaken;
}

/** The site's posts, by category and year. */
export default function BlogScreen({ navigation, route }: ScreenInputs<'BlogScreen'>) {
  const dispatch = useDispatch();
  const filter = route.params?.filter;
  const loadFilters = () => {
    dispatch(blogCategoriesList.requested('all', {}, true));
    dispatch(blogDetailsActions.requested());
  };
  return (
    <FilteredListContainer
      // A link may bring other filters to a screen that is open.
      key={JSON.stringify(filter)}
      navigation={navigation}
      screenTitle="blog:title"
      showSearch={getExternalCodeSetup().blogApi.showSearch}
      filters={filters}
      subfilters={useAppSelector(getBlogSubFilters)}
      initialSubFilter={choicesOf(filter)}
      details={{ loaded: useAppSelector(({ blog }) => blog.details.subfilters !== undefined) }}
      detailsRequest={loadFilters}
      filterType="blog"
      keepSubFilterHighlightedOnSelection
      hideFilterModalOnSelectionChange
      shouldRefreshOnBack={useIsListTaken()}
      placeholder={postsPlaceholder}
      defaultRenderer={BlogList}
    />
  );
}
