/*
 * Builds one list component at module level and renders it with the tab props of a member's
 * profile. The rows come from the profileBlog slice, which the request action fills and the
 * selector reads.
 */
import type { BlogPost } from '@/api/records';
import type { Id } from '@/lib/id';
import { useProfileTab } from '@/members/tabs/useProfileTab';
import type { ScreenInputs } from '@/navigation';
import { listScreen } from '@/ui/lists';
import { profileBlogList } from '../actions';
import { postRows, postsPlaceholder } from '../components/postList';
import { getProfileBlogPosts } from '../selectors';

const AuthorsPosts = listScreen<BlogPost, { profileUser?: { id: Id } }>({
  ...postRows,
  slice: 'profileBlog',
  // Without a profile user the parent id falls back to 0 rather than undefined.
  parentId: ({ profileUser }) => profileUser?.id ?? 0,
  data: getProfileBlogPosts,
  request: profileBlogList.requested,
});

/** The posts that one member has written. */
export default function ProfileBlog(props: ScreenInputs<'ProfileBlog'>) {
  return <AuthorsPosts {...useProfileTab(props, 'blog:title')} placeholder={postsPlaceholder} />;
}
