/*
 * Lets a member download a course for offline study and shows how that download stands.
 * CourseDownloadButton works out the id of the download and renders nothing without offline
 * support; Control then follows the record under that id in the download manager's state. Presses
 * go to the manager, and the state it changes brings the next face: the cloud, the ring while
 * records arrive, or the updating icon. Components from the hook object may stand in for the cloud
 * and the ring, but not for the updating icon.
 */
import { useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { shallowEqual, useDispatch, useSelector } from 'react-redux';
import { getHookApiByName, HookComponent } from '@/hooks';
import type { Id } from '@/lib/id';
import { actionSheet, alert } from '@/platform/alert';
import type { IconButtonProps } from '@/ui/icons';
import { useLook, type Look } from '@/ui/theme/look';
import { courseActions } from '../../course/actions';
import { getDownloadManager } from '../downloads/DownloadManager';
import { DownloadStatus, DownloadTypes, type DownloadType, type Status } from '../downloads/kinds';
import { getOwner } from '../owner';
import { DownloadProgressRing, DownloadStatusIcon, DownloadUpdatingIcon } from './icons';
import { progressOf, useDownloadState, useIsUpdating, useOfflineSupport, useParentId } from './useDownload';

interface Props extends Pick<Look, 'colors'>, Pick<IconButtonProps, 'withUnderlay' | 'underlayTheme'> {
  postId: Id;
  postType?: DownloadType;
  size: number;
  /** For a place over a picture. */
  lightStyle?: boolean;
  /** Of the cloud, while it has no colour of its own. */
  iconColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
  /** Around the ring. */
  iconContainerStyle?: StyleProp<ViewStyle>;
  /** The hook object whose slots replace the icons. */
  hookApi?: 'courseSingleApi';
}

const RING_SIZE = 28;
/**
 * The least the ring shows, so that a download that has only begun can be seen.
 */
const SLIVER = 0.05;
const hitSlop = { top: 10, bottom: 10, left: 10, right: 10 };

/** Each record that arrives may name more to fetch, so the true share goes up and down. The ring only goes on. */
function useProgress(parentId: string, status: Status | undefined) {
  const share = useDownloadState((state) => progressOf(state, parentId));
  // With 2 of 4 children complete the ring stands at 0.5. When 4 more are named the share falls to
  // 0.25, and this keeps the 0.5.
  const [furthest, setFurthest] = useState(SLIVER);
  const isUnderWay = status === DownloadStatus.started || status === DownloadStatus.paused;
  // While paused, progressOf gives 0, so the maximum holds the ring where it was. Any other state
  // falls back to SLIVER, so that the next download starts low again.
  const progress = isUnderWay ? Math.max(furthest, share) : SLIVER;
  // React renders again at once when state is set during a render. Without the comparison that
  // would go on without end.
  if (progress !== furthest) setFurthest(progress);
  return progress;
}

function Control({ parentId, ...props }: Props & { parentId: string }) {
  const { postId, postType = DownloadTypes.course, size, lightStyle, hookApi } = props;
  const { colors, t } = useLook({ colors: props.colors });
  const dispatch = useDispatch();
  const { siteId, userId } = useSelector(getOwner, shallowEqual);
  const status = useDownloadState(({ parentDownloads }) => parentDownloads.get(parentId)?.status);
  const progress = useProgress(parentId, status);
  const isUpdating = useIsUpdating(postId);
  const slots = getHookApiByName(hookApi);
  const manager = getDownloadManager();

  const enrollCourse = (id: Id) => dispatch(courseActions.enrollCourse(id));
  const onStart = () => {
    if (postType === DownloadTypes.course) enrollCourse(postId);
    void manager.queueParentDownload({ type: postType, parentId, postId, recursive: true });
  };
  const onDelete = () =>
    manager.cancel({ id: parentId }).catch(() => alert(t('course:deleteErrorTitle'), t('course:deleteErrorMessage')));
  const openOptions = () =>
    void actionSheet([t('course:delete'), t('course:cancel')], 1, 0).then((chosen) =>
      chosen === 0 ? onDelete() : undefined,
    );

  const onCancel = () => {
    // While a complete course is only updated, this would delete all of it.
    if (manager.state.parentDownloads.get(parentId)?.lastModified) return openOptions();
    // A stop that fails stays silent here; a failed delete from the sheet shows an alert.
    void manager.cancel({ id: parentId }).catch(() => {});
  };

  // Comes before the ring, so while offline work is being sent there is nothing to press, whatever
  // the status.
  if (isUpdating || status === DownloadStatus.update) return <DownloadUpdatingIcon {...{ size, lightStyle, colors }} />;
  if (status === DownloadStatus.started) {
    return (
      <HookComponent
        Default={DownloadProgressRing}
        Custom={slots?.DownloadProgressComponent}
        {...{ progress, colors, lightStyle, hitSlop }}
        size={RING_SIZE}
        containerStyle={[styles.centred, props.iconContainerStyle]}
        onPress={onCancel}
      />
    );
  }
  // The caller's props are spread first, so that the colors and callbacks named after them win.
  return (
    <HookComponent
      {...props}
      Default={DownloadStatusIcon}
      Custom={slots?.DownloadIcon}
      {...{ postType, siteId, userId, enrollCourse, status, openOptions, colors, hitSlop }}
      offlineSupportEnabled
      start={onStart}
      cancel={onCancel}
      idleIconColor={props.iconColor}
    />
  );
}

/** Starts, shows, stops and deletes the download of a course. */
export function CourseDownloadButton(props: Props) {
  const parentId = useParentId(props.postId);
  if (!useOfflineSupport()) return null;
  return (
    <View style={[styles.centred, props.containerStyle]}>
      {/* Lists reuse their rows for other courses. */}
      <Control key={parentId} {...props} parentId={parentId} />
    </View>
  );
}

const styles = StyleSheet.create({ centred: { alignItems: 'center', justifyContent: 'center' } });
