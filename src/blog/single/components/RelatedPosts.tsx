/*
 * Requests and shows the posts related to one post. The section asks for them when it mounts or
 * gets another id, reads them from the store by that id, and asks again when the network returns
 * while nothing is loaded. Each card builds its own view model and opens its post when pressed.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { BlogPost } from '@/api/records';
import { calcImageDimensions, wStyles } from '@/blocks/widgets/cardSize';
import { CardScroller } from '@/blocks/widgets/frame/WidgetFrame';
import { plainTitle } from '@/lib/text';
import { AccessAuthWrapper, openBlogSingleScreen, type Navigation } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { useLook } from '@/ui/theme/look';
import { PostPicture } from '../../posts/components/PostPicture';
import { useBlogViewModel } from '../../posts/useBlogViewModel';
import { postActions } from '../actions';
import { getRelatedPosts } from '../selectors';

/**
 * A component of its own because it calls hooks for each post, which the loop in the parent could
 * not do.
 */
function Card({ post }: { post: BlogPost }) {
  const { global } = useLook();
  const navigation = useNavigation<Navigation>();
  const { title, authorName, featuredImage } = useBlogViewModel(post);
  const { calcWidth: width, calcHeight: height } = calcImageDimensions(true);
  return (
    <AccessAuthWrapper item={post}>
      <DebouncedTouchable onPress={() => openBlogSingleScreen(navigation, post)} style={[styles.card, { width }]}>
        <PostPicture image={featuredImage} {...{ width, height }} />
        <Text numberOfLines={2} style={[global.blogItemTitle, styles.title]}>
          {plainTitle(title)}
        </Text>
        <Text numberOfLines={1} style={global.blogItemAuthorText}>
          {authorName}
        </Text>
      </DebouncedTouchable>
    </AccessAuthWrapper>
  );
}

/** What else to read after a post. It takes no room while there is nothing. */
export function RelatedPosts({ id }: { id: number }) {
  const { t, global } = useLook();
  const dispatch = useDispatch();
  const posts = useAppSelector((state) => getRelatedPosts(state, id));
  // What counts is that an entry exists, not its length, so an entry without posts causes no new
  // request when the network returns. The entries are keyed by string, hence the conversion.
  const isLoaded = useAppSelector(({ blogSingleRelatedPosts }) => blogSingleRelatedPosts.has(String(id)));
  // Keeps its identity until the id changes, so the effect below runs for a new id and not after
  // each render.
  const load = useCallback(() => void dispatch(postActions.relatedPostsRequested(id)), [dispatch, id]);
  useEffect(() => load(), [load]);
  useWhenSet(useOnline(), () => !isLoaded && load());

  // Has to come after the hooks, which must run in the same order whether there are posts or not.
  if (!posts.length) return null;
  return (
    <View style={styles.section}>
      <Text role="heading" style={[global.screenTitle, styles.heading]}>
        {t('blog:relatedPostsTitle')}
      </Text>
      <CardScroller>
        {posts.map((post) => (
          <Card key={post.id} post={post} />
        ))}
      </CardScroller>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { marginTop: 28 },
  heading: { marginBottom: 14, marginHorizontal: wStyles.container },
  card: { marginEnd: wStyles.item },
  title: { marginTop: 8, marginBottom: 4 },
});
