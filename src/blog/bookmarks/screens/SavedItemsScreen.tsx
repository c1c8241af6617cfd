/*
 * Shows the bookmarked posts as a list screen with a search. Typing only dispatches the term to
 * the store; getSavedPosts reads it from there and hands back the narrowed list.
 */
import { useDispatch } from 'react-redux';
import type { BlogPost } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { listScreen } from '@/ui/lists';
import { BlogRow } from '../../posts/components/BlogItem';
import { postsPlaceholder } from '../../posts/components/postList';
import { bookmarkedItemsList, bookmarkEvents } from '../actions';
import { getSavedPosts } from '../selectors';

/**
 * Built once for the module, so the component type stays the same between renders. Made inside
 * SavedItemsScreen it would be a new type each time, and React would mount the whole list afresh.
 */
const SavedPosts = listScreen<BlogPost>({
  slice: 'bookmarks',
  data: getSavedPosts,
  // The site sends all saved posts at once, so a search needs no request.
  request: (type, params, refresh, searchTerm) =>
    searchTerm ? makeAction(ActionTypes.NOTHING) : bookmarkedItemsList.requested(type, params, refresh),
  Row: (row) => <BlogRow {...row} isSavedItems />,
  empty: {
    title: 'empty:savedBlogsPostsItems',
    text: 'empty:savedBlogPostsItemsText',
    icon: { fontIconName: 'bookmark', weight: 400 },
  },
});

export default function SavedItemsScreen() {
  const dispatch = useDispatch();
  return (
    <SavedPosts
      filter="post"
      screenTitle="bookmark:title"
      showSearch={getExternalCodeSetup().blogApi.showSearch}
      onSearchCallback={(term) => dispatch(bookmarkEvents.searched(term))}
      placeholder={postsPlaceholder}
    />
  );
}
