/*
 * Draws one post as a row, with its picture, title, author, date and an optional bookmark button.
 * `BlogRow` gathers what a row needs from the store, the theme and the navigation, and hands it to
 * `HookComponent` along with the built-in row and a custom one that outside code may have set. The
 * built-in row works from its props, apart from the styles, which it reads itself.
 */
import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { BlogPost } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { plainTitle } from '@/lib/text';
import { getCurrentUserId } from '@/members/users/selectors';
import { AccessAuthWrapper, openBlogSingleScreen, type Navigation } from '@/navigation';
import { isBlogPostsBookmarkEnabled } from '@/store/config';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { bookmarkActions } from '../../bookmarks/actions';
import { BookmarkButton } from '../../bookmarks/components/BookmarkButton';
import { useBlogViewModel, type BlogViewModel } from '../useBlogViewModel';
import { ItemTitle } from './ItemTitle';
import { PostPicture } from './PostPicture';

/**
 * Also given to the placeholders in `postList`, so that a loading row and a loaded one reserve the
 * same size for the picture.
 */
export const PICTURE_SIZE = 84;

/**
 * The part of `BlogRow`'s props that the built-in row uses. The others, such as `index` and
 * `currentUserId`, are passed for a custom row, which may break if one is dropped.
 */
interface ItemProps {
  /**
   * Made from `post` by `useBlogViewModel` for display. The access check, the opening of the post
   * and the bookmark button take the record itself.
   */
  item: BlogViewModel;
  post: BlogPost;
  allowBookmark: boolean;
  navigation: Navigation;
}

/**
 * The bookmark button stands beside the touchable and not inside it, so pressing it doesn't open
 * the post.
 */
function BlogItem({ item, post, allowBookmark, navigation }: ItemProps) {
  const { global } = useLook();
  return (
    <View style={[styles.row, global.bottomBorder]}>
      <View style={styles.fill}>
        <AccessAuthWrapper item={post}>
          <DebouncedTouchable onPress={() => openBlogSingleScreen(navigation, post)} style={styles.opener}>
            <PostPicture image={item.featuredImage} width={PICTURE_SIZE} height={PICTURE_SIZE} />
            <View style={styles.texts}>
              <ItemTitle global={global}>{plainTitle(item.title)}</ItemTitle>
              <Text numberOfLines={linesOf(1)} style={global.blogItemAuthorText}>
                {item.authorName}
              </Text>
              <Text numberOfLines={linesOf(1)} style={global.blogItemAuthorText}>
                {item.date}
              </Text>
            </View>
          </DebouncedTouchable>
        </AccessAuthWrapper>
      </View>
      {allowBookmark && <BookmarkButton post={post} hookApi="blogApi" />}
    </View>
  );
}

/** A post in the blog, in a profile or among the saved ones. */
export const BlogRow = memo((props: { item: BlogPost; index: number; isSavedItems?: boolean }) => {
  // The hooks among the props below run on each render, whichever row is shown, so none of them
  // may be put behind a condition.
  const { item: post, index, isSavedItems = false } = props;
  return (
    <HookComponent
      Default={BlogItem}
      Custom={getExternalCodeSetup().blogApi.BlogItemComponent}
      {...useLook()}
      {...{ post, index, isSavedItems }}
      item={useBlogViewModel(post)}
      currentUserId={useAppSelector(getCurrentUserId)}
      allowBookmark={Boolean(useAppSelector(isBlogPostsBookmarkEnabled))}
      navigation={useNavigation<Navigation>()}
      bookmarkActions={useActions(bookmarkActions)}
    />
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginStart: GUTTER, paddingEnd: 6 },
  fill: { flex: 1 },
  opener: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingVertical: 12 },
  texts: { flex: 1, gap: 3 },
});
