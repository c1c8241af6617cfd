/*
 * Renders what stands between a post's cover and its text: category, title, author, date and
 * buttons. BlogHeader reads the settings and gathers the shared props in one object, which goes to
 * the built-in parts or to the custom ones that replace them. The scroll position drives the
 * fading of the title, and the list of buttons passes through a hook before it is drawn.
 */
import { useNavigation } from '@react-navigation/native';
import { Children } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewProps } from 'react-native';
import Animated, { useAnimatedStyle, type AnimatedProps, type SharedValue } from 'react-native-reanimated';
import type { BlogPost } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { plainTitle, titleTrim } from '@/lib/text';
import { useToUserBasedOnSettings, type Navigation } from '@/navigation';
import { share } from '@/platform/share';
import { isBlogPostsBookmarkEnabled, isBlogPostsShareEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { integer } from '@/store/viewModels/shared';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { between } from '@/ui/header';
import { Avatar } from '@/ui/images/Avatar';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER, type GlobalStyles } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { BookmarkButton } from '../../bookmarks/components/BookmarkButton';
import type { BlogViewModel } from '../../posts/useBlogViewModel';
import { PostButton } from './PostButton';

/**
 * Shared by the details and the author, so that a custom version of either gets the same three
 * props.
 */
interface PartProps {
  blog: BlogViewModel;
  globalStyle: GlobalStyles;
  textStyle: StyleProp<TextStyle>;
}

function BlogDetails({
  blog,
  globalStyle,
  textStyle,
  animatedOpacity,
}: PartProps & { animatedOpacity: AnimatedProps<ViewProps>['style'] }) {
  const { t } = useLook();
  // Categories such as Soil and Bees are joined to "Soil, Bees" before trimming. An empty result
  // leaves the whole line out.
  const category = titleTrim(blog.categoriesList.join(', '));
  return (
    <Animated.View style={[styles.details, animatedOpacity]}>
      {category ? <Text style={globalStyle.itemMeta}>{t('blog:publishedIn', { category })}</Text> : null}
      <Text role="heading" style={[globalStyle.widgetTitle, styles.title, textStyle]}>
        {plainTitle(blog.title)}
      </Text>
    </Animated.View>
  );
}

/**
 * A post without an author id still shows name, picture and date but cannot be pressed. The
 * handler checks the id again, which also narrows its type for the call.
 */
function Author({ blog: { author, authorName, avatar, date }, globalStyle, textStyle }: PartProps) {
  const toUserBasedOnSettings = useToUserBasedOnSettings(useNavigation<Navigation>());
  return (
    <DebouncedTouchable
      accessibilityRole="link"
      disabled={!author}
      onPress={() => author && toUserBasedOnSettings(null, { id: author })}
      style={styles.author}
    >
      <Avatar size={38} source={{ uri: avatar }} />
      <View style={styles.fill}>
        <Text numberOfLines={linesOf(1)} style={[globalStyle.blogItemTitle, textStyle]}>
          {authorName}
        </Text>
        <Text style={globalStyle.blogItemAuthorText}>{date}</Text>
      </View>
    </DebouncedTouchable>
  );
}

interface Props {
  /**
   * The record itself is needed beside its view model, because the bookmark button takes the
   * record.
   */
  post: BlogPost;
  blog: BlogViewModel;
  scrollY: SharedValue<number>;
  /** How far the page is scrolled when the navigation bar shows the title. */
  scrollRange: number;
  /** None where there are no comments and none can be written. */
  openComments?: () => void;
}

/** The title fades over this much scrolling, as it slides under the bar. */
const FADE = 120;

/** What stands between a post's cover and its text. */
export function BlogHeader({ post, blog, scrollY, scrollRange, openComments }: Props) {
  const { t, global, colors } = useLook();
  const hooks = getExternalCodeSetup().blogSingleApi;
  const allowBookmark = useAppSelector(isBlogPostsBookmarkEnabled);
  // Sharing needs a link as well as the setting, so this holds the link itself or something falsy.
  const allowShare = useAppSelector(isBlogPostsShareEnabled) && blog.link;
  // With a scrollRange of 200, the opacity goes from 1 at an offset of 200 to 0 at 320. It follows
  // the shared value without rendering the header again.
  const animatedOpacity = useAnimatedStyle(() => ({
    opacity: between(scrollY.value, [scrollRange, scrollRange + FADE], [1, 0]),
  }));
  // The heading colour travels in textStyle, which the parts put last in their style arrays, so it
  // wins over the global style.
  const part = { blog, globalStyle: global, textStyle: { color: colors.headingsColor } };

  // A button that does not apply leaves a falsy entry, which the filter drops, so the hook
  // receives real buttons only. Their order matters to a hook that picks by position. The keys are
  // needed because the elements live in an array.
  const buttons = [
    openComments && (
      <PostButton
        key="comments"
        aria-label={t('blog:comments')}
        icon={{ fontIconName: 'comment-square', weight: 400 }}
        count={integer(blog.commentCount)}
        onPress={openComments}
      />
    ),
    allowBookmark && <BookmarkButton key="bookmark" post={post} hookApi="blogSingleApi" />,
    allowShare && (
      <PostButton
        key="share"
        aria-label={t('common:share')}
        icon={{ fontIconName: 'share', weight: 400 }}
        onPress={() => void share({ title: plainTitle(blog.title), url: blog.link }).catch(() => {})}
      />
    ),
  ].filter(Boolean);

  // Slots without a Default add something around the built-in parts, while those with one can
  // replace them. Children.toArray drops null and booleans from what the button hook returns and
  // gives the elements keys, so the hook may return them without.
  return (
    <>
      <View style={[styles.header, global.bottomBorder]}>
        <HookComponent Custom={hooks.BeforeDetailsComponent} blog={blog} />
        <HookComponent Default={BlogDetails} Custom={hooks.BlogDetailsComponent} {...part} {...{ animatedOpacity }} />
        <HookComponent Custom={hooks.AfterDetailsComponent} blog={blog} />
        <View style={styles.byline}>
          <View style={styles.fill}>
            <HookComponent Default={Author} Custom={hooks.BlogHeaderAvatar} {...part} />
          </View>
          {Children.toArray(hooks.transformBlogHeaderButtons(buttons, blog))}
        </View>
      </View>
      <HookComponent Custom={hooks.AfterProfileHeader} blog={blog} />
    </>
  );
}

/**
 * The byline reaches 10 past the gutter at its end. That nearly makes up for the free space beside
 * a 22 wide icon in a 44 wide button, (44 - 22) / 2 = 11.
 */
const styles = StyleSheet.create({
  header: { marginHorizontal: GUTTER, paddingTop: 18, paddingBottom: 12 },
  details: { gap: 6 },
  title: { flexGrow: 0, flexBasis: 'auto' },
  byline: { flexDirection: 'row', alignItems: 'center', marginTop: 14, marginEnd: -10 },
  author: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
  fill: { flex: 1 },
});
