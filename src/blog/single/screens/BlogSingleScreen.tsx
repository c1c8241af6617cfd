import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { MiniController } from '@/content/audio/MiniController';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { plainTitle } from '@/lib/text';
import { AccessWrapper, getAccess, PAGES, type ScreenInputs } from '@/navigation';
import { isBlogRelatedPostsEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { integer } from '@/store/viewModels/shared';
import { AppButton } from '@/ui/buttons';
import { CoverScreen } from '@/ui/cover';
import { MIN_HEADER_HEIGHT } from '@/ui/cover/CoverImageHeader';
import type { RemoteImage } from '@/ui/images';
import { FailedView } from '@/ui/lists/failures';
import { ContentPlaceholder } from '@/ui/loaders';
import { ModalBgState, ModalScaleView } from '@/ui/modals';
import { Behind } from '@/ui/overlays/Behind';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { BlogCommentsModal } from '../../comments/components/BlogCommentsModal';
import { getBlogCache } from '../../posts/selectors';
import { useBlogViewModel } from '../../posts/useBlogViewModel';
import { postActions } from '../actions';
import { BlogBody } from '../components/BlogBody';
import { BlogHeader } from '../components/BlogHeader';
import { PostPage } from '../components/PostPage';
import { RelatedPosts } from '../components/RelatedPosts';

type Inputs = ScreenInputs<'BlogSingleScreen'>;

const COVER_HEIGHT = 270;
/**
 * The header's scroll range is the height less MIN_HEADER_HEIGHT, so a page without a cover still
 * has a range of 20 to scroll through.
 */
const WITHOUT_COVER = MIN_HEADER_HEIGHT + 20;

/** Shows what is known of the post at once, and asks the site for the rest. */
function usePost({ id: givenId, blog: given }: Inputs['route']['params'] = {}) {
  // An id in the params wins over that of a given post, and a string such as '12' becomes 12. With
  // neither, the id is 0.
  const id = Number(givenId ?? given?.id ?? 0);
  const dispatch = useDispatch();
  const online = useOnline();
  const cached = useAppSelector((state) => getBlogCache(state).get(String(id)));
  const fetchState = useAppSelector(({ blog }) => blog.fetches.get(String(id)));
  // A guest who logs in here may read more than before.
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  const refresh = useCallback(() => void dispatch(postActions.fetchPost(id)), [dispatch, id]);
  // Runs on mount and whenever the id changes, since refresh is then a new function. The effect
  // never reads isLoggedIn; it is listed only to cause another fetch.
  useEffect(() => refresh(), [refresh, isLoggedIn]);
  // A post that has loaded is not fetched again when the connection returns, but one that failed
  // or was never asked for is.
  useWhenSet(online, () => fetchState !== 'loaded' && refresh());

  // The cached record replaces the given one entirely; the two are not merged. The memo keeps the
  // same object between renders while its sources stay the same.
  const post = useMemo(() => cached ?? { ...given, id }, [cached, given, id]);
  return {
    post,
    refresh,
    loading: fetchState === 'loading',
    isWhole: fetchState === 'loaded' || Boolean(post.content || post.content_native),
    hasFailed: fetchState === 'failed' || !online,
  };
}

/** One post, with its comments and what is related to it. */
export default function BlogSingleScreen(inputs: Inputs) {
  const { params } = inputs.route;
  const look = useLook();
  const { post, refresh, loading, isWhole, hasFailed } = usePost(params);
  const blog = useBlogViewModel(post);
  const title = plainTitle(blog.title);
  const settings = useAppSelector((state) => state.settings.settings);
  const showsRelated = useAppSelector(isBlogRelatedPostsEnabled);
  const accessObject = getAccess(post.tq_access, settings, PAGES.post);
  // Only an explicit false restricts the page; an undefined can_access leaves it open.
  const isRestricted = accessObject.can_access === false;

  // The param counts on the first render only. The wish is kept while the post loads, and the
  // modal appears once the post is whole and not restricted.
  const [wantsComments, setWantsComments] = useState(Boolean(params?.openComments));
  // Comments that are closed to new ones can still be read: a count of 3 keeps them within reach,
  // a count of 0 does not.
  const mayHaveComments = blog.allowComments || integer(blog.commentCount) > 0;
  const openComments = mayHaveComments ? () => setWantsComments(true) : undefined;
  const closeCommentsModal = useCallback(() => setWantsComments(false), []);
  const hasComments = wantsComments && isWhole && !isRestricted;

  const hooks = getExternalCodeSetup().blogSingleApi;
  // A header from the custom code goes before the post's own picture. The view model gives ''
  // where there is no picture, which selects the lower height.
  const cover = (hooks.customHeaderBackground as RemoteImage | undefined) ?? blog.coverImage;
  const height = cover ? COVER_HEIGHT : WITHOUT_COVER;
  const slotProps = { ...inputs, ...look, blog };

  const article = (
    <>
      <HookComponent Custom={hooks.BeforeBlogSingleBody} {...slotProps} />
      <BlogBody blog={blog} />
      <HookComponent Custom={hooks.AfterBlogSingleBody} {...slotProps} />
      {openComments && !isRestricted && (
        <AppButton
          isSecondary
          debounce={500}
          label={look.t('blog:comments')}
          onPress={openComments}
          style={styles.comments}
        />
      )}
      {showsRelated && !isRestricted ? <RelatedPosts id={blog.id} /> : null}
    </>
  );
  const standIn = (
    <View style={styles.standIn}>
      {hasFailed ? <FailedView onRetry={refresh} /> : <ContentPlaceholder base={look.colors.headingsColor} />}
    </View>
  );

  // The comments modal stands outside Behind, so it is not part of what it covers, while the
  // player's bar is. The AccessWrapper comes last and is therefore drawn above its siblings.
  return (
    <View style={styles.screen}>
      <Behind isCovered={hasComments}>
        <ModalScaleView modalState={hasComments ? ModalBgState.open : ModalBgState.closed} disableScaling>
          <CoverScreen source={cover} {...{ height, title }}>
            {({ scrollY }) => (
              <PostPage scrollY={scrollY} headerHeight={height}>
                {post.title && (
                  <BlogHeader {...{ post, blog, scrollY, openComments }} scrollRange={height - MIN_HEADER_HEIGHT} />
                )}
                {isWhole ? article : standIn}
              </PostPage>
            )}
          </CoverScreen>
          <MiniController />
        </ModalScaleView>
      </Behind>
      {hasComments && <BlogCommentsModal blog={blog} closeCommentsModal={closeCommentsModal} />}
      <AccessWrapper
        {...{ accessObject, loading, refresh }}
        pageType={PAGES.post}
        screenTitle={title}
        contentInset={0}
        showRefreshButton
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000' },
  comments: { minHeight: 44, marginTop: 16, marginHorizontal: GUTTER },
  standIn: { padding: GUTTER },
});
