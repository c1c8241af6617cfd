import type { BlogPost } from '@/api/records';
import type { Id } from '@/lib/id';
import { lazyScreen, type RouteRows } from '@/navigation';

/** A post by its id, or by what is known of it. */
interface PostParams {
  id?: Id;
  blog?: Omit<BlogPost, 'id'> & { id?: Id };
}

declare module '@/navigation/routeParams' {
  interface RouteParams {
    /** `filter` holds a choice of `year` and of `categories`. */
    BlogScreen: { filter?: Record<string, { label?: Id; value?: Id }> };
    HomeBlogScreen: RouteParams['BlogScreen'];
    BlogSingleScreen: PostParams & { openComments?: boolean };
    BlogSingleDeeplink: RouteParams['BlogSingleScreen'];
    /** `parent` is the comment that is answered. */
    BlogReplyScreen: PostParams & { parent?: number };
    SavedItemsScreen: NoParams;
    HomeSavedItemsScreen: NoParams;
    ProfileBlog: ProfileParams;
  }
}

const blog = lazyScreen(() => import('./posts/screens/BlogScreen'));
const blogPost = lazyScreen(() => import('./single/screens/BlogSingleScreen'));
const savedItems = lazyScreen(() => import('./bookmarks/screens/SavedItemsScreen'));

export const routes = {
  BlogScreen: blog,
  HomeBlogScreen: blog,
  BlogSingleScreen: blogPost,
  BlogSingleDeeplink: blogPost,
  BlogReplyScreen: lazyScreen(() => import('./comments/screens/BlogReplyScreen')),
  SavedItemsScreen: savedItems,
  HomeSavedItemsScreen: savedItems,
  ProfileBlog: lazyScreen(() => import('./posts/screens/ProfileBlog')),
} satisfies RouteRows;
