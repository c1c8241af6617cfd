/*
 * Draws the reactions and comments bar of the post behind a media item, and fetches that post when
 * the store doesn't have it. The shared panel reads the post from the store, requests it when
 * shown, when the post's id changes and through the retry hook, and opens the comments in its own
 * modal. Two thin adapters rename `item` to `photoItem`: one forces the light look, the other puts
 * the panel into a delayed loader.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';
import { getActivityByIdWithComments } from '@/activity/cache/selectors';
import { ActivityFooter } from '@/activity/reactions/components/ActivityFooter';
import { useActivityViewModel } from '@/activity/useActivityViewModel';
import type { Id } from '@/lib/id';
import { isActivityComponentEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DelayedLoader } from '@/ui/loaders';
import { useScrollableModal } from '@/ui/modals';
import { useRetryOnline } from '@/ui/react/useRetryOnline';
import { ActivitySingleModal } from '@/activity/single/components/ActivitySingleModal';
import { GUTTER, useTheme } from '@/ui/theme';
import { photoActions } from '../photos/actions';

interface Props {
  photoItem: { id: Id; activityId?: Id };
  /** For a dark background. */
  lightMode?: boolean;
  /** Leaves only the way to comments that exist already. */
  hideActivityActions?: boolean;
  /**
   * Counts only together with `hideActivityActions`; alone it changes nothing.
   */
  hidePhotoComments?: boolean;
  /** Closes what the panel stands in, when the comments lead elsewhere. */
  closeModal?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
}

/** The reactions and comments of the post that carries a photo, a video or a document. */
export const PhotoActivityPanel = ({ photoItem: { id, activityId = 0 }, lightMode, ...props }: Props) => {
  const { global } = useTheme();
  const dispatch = useDispatch();
  // An item without a post gets the id 0 by default, which switches off both the request and the
  // panel.
  const isEnabled = useAppSelector(isActivityComponentEnabled) && Boolean(activityId);
  // Progress is kept under the media item's id, not the post's, and the request passes both.
  const isLoading = useAppSelector(({ photos }) => photos.photoActivity.fetchActivityInProgress.has(id));
  const activity = useActivityViewModel(useAppSelector((state) => getActivityByIdWithComments(state)(activityId)));
  const { modalRef, openModal, closeModal } = useScrollableModal();
  const [autoFocus, setAutoFocus] = useState(false);

  const load = () => {
    if (isEnabled && !activity) dispatch(photoActions.photoActivityFetchRequest(activityId, id));
  };
  // An effect event sees the latest props and store state, so the effect below can depend on the
  // post's id alone without working on old values.
  const onShown = useEffectEvent(load);
  useEffect(() => onShown(), [activityId]);
  // A running request leaves nothing to retry, and `load` itself does nothing once the post is
  // there.
  useRetryOnline(isLoading ? undefined : load);

  if (!isEnabled) return null;
  // Without a post and without a running request, as after a failed one, the panel stays empty
  // until `load` runs again.
  if (!activity)
    return isLoading ? <ActivityIndicator color={lightMode ? '#fff' : undefined} style={styles.spinner} /> : null;

  // Works on a copy, so the shared post isn't changed. With a `commentCount` of "3" the comments
  // stay reachable; with 0 or none at all the comparison is false and they go too.
  const item = props.hideActivityActions
    ? { ...activity, can_favorite: false, can_comment: !props.hidePhotoComments && Number(activity.commentCount) > 0 }
    : activity;
  const openComments = (shouldFocus: boolean) => {
    setAutoFocus(shouldFocus);
    openModal();
  };
  // The comments close before the surrounding viewer does, since their modal is mounted inside it.
  const leave = () => {
    closeModal();
    props.closeModal?.();
  };
  // This also drops the notice on closed comments, which stands inside the panel.
  if (!item.can_favorite && !item.can_comment) return null;
  return (
    <View style={[styles.panel, props.containerStyle]}>
      {item.comment_closed_notice ? (
        <Text style={[global.text, styles.notice, lightMode && styles.white]}>{item.comment_closed_notice}</Text>
      ) : null}
      <ActivityFooter item={item} lightMode={lightMode} buttonSize="large" onComment={openComments} />
      <ActivitySingleModal ref={modalRef} item={item} autoFocus={autoFocus} closeModal={leave} />
    </View>
  );
};

type AdapterProps = Omit<Props, 'photoItem' | 'lightMode'> & { item: Props['photoItem'] };

/** The panel under a page of the viewer, which is always dark. */
export const PhotoActivity = ({ item, ...props }: AdapterProps) => (
  <PhotoActivityPanel {...props} photoItem={item} lightMode />
);

export const DocumentActivityPanel = ({ item, ...props }: AdapterProps) => (
  <DelayedLoader loaderDelay={300} renderChildrenDirectly>
    <PhotoActivityPanel {...props} photoItem={item} />
  </DelayedLoader>
);

const styles = StyleSheet.create({
  panel: { paddingHorizontal: GUTTER },
  spinner: { marginVertical: 20 },
  notice: { marginVertical: 12, fontSize: 15, fontWeight: '600', textAlign: 'center' },
  white: { color: '#fff' },
});
