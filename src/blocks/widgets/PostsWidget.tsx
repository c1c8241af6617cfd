/*
 * Shows a block's blog posts as cards in a horizontal scroller, each with a picture above a title
 * and an author. The card turns its post into a view model, and that model feeds both the picture
 * and the details. HookComponent gets the default details and those from the external setup, so
 * only the part below the picture is open to replacement here.
 */
import { StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';
import type { BlogPost } from '@/api/records';
import { PostPicture } from '@/blog/posts/components/PostPicture';
import { useBlogViewModel } from '@/blog/posts/useBlogViewModel';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { plainTitle } from '@/lib/text';
import { openBlogSingleScreen } from '@/navigation';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import type { GlobalStyles } from '@/ui/theme';
import { calcImageDimensions, wStyles } from './cardSize';
import { blockWidgetHOC } from './frame/blockWidgetHOC';
import { CardScroller, inColor, WidgetFrame, type RowProps } from './frame/WidgetFrame';
import { createBlockBlogSelector } from './selectors';

/**
 * These props also go to the external details component, so renaming one changes what that
 * component receives.
 */
interface DetailsProps {
  blog: { title: string; authorName: string };
  global: GlobalStyles;
  styles: { title: StyleProp<TextStyle> };
}

const Details = ({ blog, global, styles: { title } }: DetailsProps) => (
  <>
    <Text numberOfLines={2} style={title}>
      {plainTitle(blog.title)}
    </Text>
    <Text numberOfLines={1} style={global.blogItemAuthorText}>
      {blog.authorName}
    </Text>
  </>
);

/**
 * The card and its picture take the same calculated width, so a title of up to two lines wraps
 * within the picture's edges. The hook for the view model is the reason that each post has its own
 * component. In the title's style list the later entries win, so the block's text color comes
 * last.
 */
function PostWidgetItem({ post, onPress, textColor, global }: RowProps & { post: BlogPost; onPress: () => unknown }) {
  const { calcWidth: width, calcHeight: height } = calcImageDimensions(true);
  const blog = useBlogViewModel(post);
  return (
    <DebouncedTouchable onPress={onPress} style={{ width, marginEnd: wStyles.item }}>
      <PostPicture image={blog.featuredImage} width={width} height={height} />
      <HookComponent
        Default={Details}
        Custom={getExternalCodeSetup().appPagesHooksApi.BlogItemWidgetDetailsComponent}
        blog={blog}
        global={global}
        styles={{ title: [global.blogItemTitle, styles.title, inColor(textColor)] }}
      />
    </DebouncedTouchable>
  );
}

/**
 * The press handler passes the original post to openBlogSingleScreen, and not the view model that
 * the card makes from it.
 */
export const PostsWidget = blockWidgetHOC('blogs', createBlockBlogSelector, ({ view, items = [], seeAll }) => (
  <WidgetFrame of={{ ...view, blogs: items }} name="blogs" count={items.length} onSeeAll={seeAll}>
    <CardScroller>
      {items.map((post) => (
        <PostWidgetItem
          key={post.id}
          {...view}
          post={post}
          onPress={() => openBlogSingleScreen(view.navigation, post)}
          textColor={view.parentStyle?.textColor}
        />
      ))}
    </CardScroller>
  </WidgetFrame>
));

const styles = StyleSheet.create({
  title: { marginTop: 8, marginBottom: 4 },
});
