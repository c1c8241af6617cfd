/** The buttons that photos, videos, documents and folders share. */
import type { TextKey } from '@/i18n';
import type { Id } from '@/lib/id';
import { openScreen, type Target } from '@/navigation';
import { oneOf, type ActionButtonSpec } from '@/ui/actionSheet';
import type { GlyphName } from '@/ui/icons';
import { shareToFiles } from '@/ui/sharing';

/**
 * The names are the keys under which an item carries its rights; `may` takes one of them.
 */
type Right =
  | 'download'
  | 'copy_download_link'
  | 'rename'
  | 'move'
  | 'delete'
  | 'upload_poster'
  | 'edit_privacy'
  | 'edit_post_privacy';

export interface Item {
  id: Id;
  type?: string;
  title?: string;
  filename?: string;
  downloadUrl?: string;
  activity_id?: Id;
  isDownloading?: boolean;
  /**
   * A right holds a flag or an id. `edit_post_privacy` is read as a post's id further down, so
   * don't narrow these values to booleans.
   */
  userPermissions?: Partial<Record<Right, boolean | Id>>;
}

/**
 * Gives the raw value, and undefined where the item lists no rights. The buttons mostly test
 * whether it is truthy, but `postPrivacyConfig` tells 0 from undefined, so a conversion to boolean
 * here would break it.
 */
export const may = (right: Right) => (item: Item) => item.userPermissions?.[right];

/** A button that closes the sheet at once, and whose work the store only calls. */
export const callingButton = <Given>(
  label: TextKey,
  fontIconName: GlyphName,
  call: (item: Given) => unknown,
): ActionButtonSpec<Given> => ({
  label,
  icon: { fontIconName, weight: 400 },
  isNavigation: true,
  // The first call only wraps the item. `call` runs when the returned function is run, and it gets
  // the item alone.
  doFunction: (item) => () => call(item),
});

/** Asks first, then dispatches what `remove` gives. */
export const deleteButton = <Given>(label: TextKey, remove: (item: Given) => unknown): ActionButtonSpec<Given> => ({
  ...callingButton(label, 'trash', remove),
  doFunction: remove,
  danger: true,
  confirmMessage: 'photos:deleteConfirm',
});

/** Opens the picker, and dispatches the request for its tree. */
export const moveButton = <Given>(
  glyph: GlyphName,
  openMoveModal: () => void,
  treeRequest: (item: Given) => unknown,
): ActionButtonSpec<Given> => ({
  ...callingButton('documents:move', glyph, treeRequest),
  // Replaces the wrapped function of `callingButton`, so the request itself is returned, while the
  // other settings of that button stay.
  doFunction: (item) => {
    // The picker opens on the next frame, after the request has been returned.
    requestAnimationFrame(openMoveModal);
    return treeRequest(item);
  },
});

/**
 * The template spells out three keys, one for each stage of a download, and all take the post's id
 * before the item's.
 */
export type DownloadActions = Record<
  `activityMediaDownload${'Request' | 'Success' | 'Failure'}`,
  (activityId: Id, mediaId: Id) => unknown
>;

export const downloadConfig = (token: string | undefined, actions?: DownloadActions) => {
  const download = ({ id, type, title = '', filename = '', downloadUrl = '', activity_id = 0 }: Item) => {
    // A folder arrives as an archive named after its title without spaces: "My Trip 2" gives
    // "MyTrip2.zip". Other items keep their file name, or an empty one if they have none.
    const name = type === 'folder' ? `${title.replaceAll(' ', '')}.zip` : filename;
    // Without `actions` this is undefined, and the download runs with no reports to the store.
    const callbacks = actions && {
      beginCallback: () => actions.activityMediaDownloadRequest(activity_id, id),
      doneCallback: () => actions.activityMediaDownloadSuccess(activity_id, id),
      failCallback: () => actions.activityMediaDownloadFailure(activity_id, id),
    };
    return shareToFiles(downloadUrl, token, name, true, callbacks, true);
  };
  // An idle item that may be downloaded passes both tests. While `isDownloading` is set only the
  // second holds, which leaves the inactive button.
  return oneOf<Item>(
    [
      (item) => may('download')(item) && !item.isDownloading,
      callingButton('documents:download', 'cloud-download', download),
    ],
    [
      may('download'),
      { ...callingButton('documents:downloadInProgress', 'cloud-download', () => {}), isInactive: true },
    ],
  );
};

export interface PostPrivacyInputs {
  isActivityComponentEnabled?: boolean;
  handleClose: () => unknown;
  navigation: Target;
}

/** For an item that has the privacy of its post: `edit_post_privacy` is that post's id. */
export const postPrivacyConfig = ({ isActivityComponentEnabled, handleClose, navigation }: PostPrivacyInputs) =>
  oneOf<Item>([
    (item) => isActivityComponentEnabled && may('edit_privacy')(item) === 0 && may('edit_post_privacy')(item),
    callingButton('documents:editPostPrivacy', 'lock', (item) => {
      // The sheet is told to close before the post's screen opens.
      handleClose();
      openScreen(navigation, 'ActivitySingleScreen', { id: Number(may('edit_post_privacy')(item)) });
    }),
  ]);

/**
 * This needs a truthy `edit_privacy`, while `postPrivacyConfig` needs exactly 0, so one item can't
 * pass both tests.
 */
export const privacyConfig = (openPrivacyModal: (item: Item) => unknown) =>
  oneOf<Item>([may('edit_privacy'), callingButton('documents:editPrivacy', 'lock', openPrivacyModal)]);
