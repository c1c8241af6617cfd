import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import type { BlogPost } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { titleTrim } from '@/lib/text';
import { openBlogSingleScreen } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { blogToViewModel } from '@/store/viewModels';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { AppImage } from '@/ui/images';
import type { GlobalStyles } from '@/ui/theme';
import { calcImageDimensions, wStyles } from './cardSize';
import { blockWidgetHOC } from './frame/blockWidgetHOC';
import { CardScroller, inColor, WidgetFrame, type RowProps } from './frame/WidgetFrame';
import { createBlockBlogSelector } from './selectors';

interface DetailsProps {
  blog: { title: string; authorName: string };
  global: GlobalStyles;
  styles: { title: StyleProp<TextStyle> };
}

const Details = ({ blog, global, styles: { title } }: DetailsProps) => (
  <>
    <Text numberOfLines={2} style={title}>
      {titleTrim(blog.title)}
    </Text>
    <Text numberOfLines={1} style={global.blogItemAuthorText}>
      {blog.authorName}
    </Text>
  </>
);

function PostWidgetItem({
  post,
  onPress,
  textColor,
  global,
  colors,
}: RowProps & { post: BlogPost; onPress: () => unknown }) {
  const { calcWidth: width, calcHeight: height } = calcImageDimensions(true);
  const blog = blogToViewModel(post, { language: useAppSelector(({ config }) => config.language) });
  const { featuredImage } = blog;
  return (
    <DebouncedTouchable onPress={onPress} style={{ width, marginEnd: wStyles.item }}>
      <View style={[styles.picture, global.blogItemImageStyle, { height, backgroundColor: colors.bodyBg }]}>
        {'uri' in featuredImage ? (
          <AppImage source={featuredImage} resizeMode="cover" style={{ width, height }} />
        ) : (
          <Icon icon={featuredImage} size={height / 2} tintColor={colors.textIconColor} />
        )}
      </View>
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
  picture: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  title: { marginTop: 8, marginBottom: 4 },
});
