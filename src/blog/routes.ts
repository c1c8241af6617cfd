import type { Id } from '@/lib/id';
import { laterScreen as later, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    BlogScreen: { filter?: object };
    HomeBlogScreen: RouteParams['BlogScreen'];
    BlogSingleScreen: { id?: Id; blog?: object; openComments?: boolean };
    BlogSingleDeeplink: RouteParams['BlogSingleScreen'];
    BlogReplyScreen: NoParams;
    SavedItemsScreen: NoParams;
    HomeSavedItemsScreen: NoParams;
    ProfileBlog: ProfileParams;
  }
}

const blog = later('blog:title');
const blogPost = later('blog:title');
const savedItems = later('bookmark:title');

export const routes = {
  BlogScreen: blog,
  HomeBlogScreen: blog,
  BlogSingleScreen: blogPost,
  BlogSingleDeeplink: blogPost,
  BlogReplyScreen: later('blog:commentTitle'),
  SavedItemsScreen: savedItems,
  HomeSavedItemsScreen: savedItems,
  ProfileBlog: blog,
} satisfies RouteRows;
