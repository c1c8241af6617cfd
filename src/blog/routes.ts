import { laterScreen as later } from '@/navigation';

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
};
