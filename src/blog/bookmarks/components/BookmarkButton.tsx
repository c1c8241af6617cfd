/*
 * Shows the button that saves or removes a post, either the default one or a custom component from
 * the hooks. It reads from the store whether the post is saved and whether a change is under way,
 * and dispatches the request that fits.
 */
import { StyleSheet } from 'react-native';
import type { BlogPost } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useLook } from '@/ui/theme/look';
import { PostButton } from '../../single/components/PostButton';
import { bookmarkActions } from '../actions';
import { isPostSaved } from '../selectors';

function Mark({ isBookmarked, loading, onPress }: { isBookmarked: boolean; loading: boolean; onPress: () => void }) {
  const { t } = useLook();
  return (
    <PostButton
      aria-label={t('blog:bookmark')}
      aria-selected={isBookmarked}
      aria-busy={loading}
      icon={{ fontIconName: 'bookmark', weight: isBookmarked ? 300 : 400 }}
      onPress={onPress}
    />
  );
}

/** Saves a post or removes it. It changes at once, and changes back if the site refuses. */
export function BookmarkButton({ post, hookApi }: { post: BlogPost; hookApi: 'blogApi' | 'blogSingleApi' }) {
  const { global } = useLook();
  const { newBookmark, deleteBookmark } = useActions(bookmarkActions);
  const isSaved = useAppSelector((state) => isPostSaved(state, post));
  const loading = useAppSelector(({ bookmarks }) => bookmarks.changing.has(post.id));
  // While a change runs, `isSaved !== loading` shows its outcome in advance: unsaved and loading
  // gives true, saved and loading gives false. After a refusal nothing needs undoing, since
  // `loading` ends and `isSaved` counts again. A second press meanwhile is dropped by the effects.
  return (
    <HookComponent
      Default={Mark}
      Custom={getExternalCodeSetup()[hookApi].BookmarkComponent}
      {...{ global, styles, loading }}
      isBookmarked={isSaved !== loading}
      onPress={() => (isSaved ? deleteBookmark(post) : newBookmark(post))}
    />
  );
}

/** For a custom button, to take the same room. */
const styles = StyleSheet.create({
  container: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
