/*
 * Draws the strip under a page: who shared the item, its date and description, and below them the
 * reactions and comments of its post. The record passes through `useViewedItem` first, and
 * everything shown comes from the item that this returns. An edited description goes out through
 * `update`, and whatever leads away from the viewer closes it through `onClose`.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { MediaRecord } from '@/api/records';
import { formatDate } from '@/lib/dates';
import { isIos } from '@/platform/os';
import { useAppSelector } from '@/store/react/useAppSelector';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { BlurLayer } from '@/ui/overlays/BlurLayer';
import { correctBottomSafeArea, GUTTER } from '@/ui/theme';
import type { ProfileOpener } from './context';
import { DocumentDescription } from './DocumentDescription';
import { PhotoActivity } from './PhotoActivityPanel';
import { useViewedItem } from './records';

interface Props {
  record: MediaRecord;
  deviceIsPortrait: boolean;
  /**
   * Gets the whole item along with the changed field, not just its id.
   */
  update: (item: MediaRecord, updates: { content: string }) => unknown;
  toUserBasedOnSettings: ProfileOpener;
  onClose: () => void;
}

/** Under a page: the item's owner and description, and the reactions and comments of its post. */
export const ViewerFooter = ({ record, deviceIsPortrait, update, toUserBasedOnSettings, onClose }: Props) => {
  const { item, canMute, isMuted, isScheduled } = useViewedItem(record);
  const { bottom } = useSafeAreaInsets();
  const language = useAppSelector(({ config }) => config.language);
  // A guest gets `hideActivityActions`, which leaves only comments that exist already. If the
  // item's privacy is 'comment' as well, those are hidden too and the panel draws nothing.
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  // A scheduled item has neither description nor reactions here. The check follows the hooks,
  // which have to run on every render.
  if (isScheduled) return null;
  // iOS darkens the background with a blur layer, other platforms with the shade. In portrait the
  // padding is at least 24, the minimum of 14 plus 10; landscape adds none. Without an embedded
  // user the owner is put together from the item's `user_id` and `display_name`. An item without
  // `activity_id` ends after its description.
  return (
    <GuestAuthWrapper actionOnGuestLogin="showAuthScreen">
      <View
        style={[
          !isIos && styles.shaded,
          deviceIsPortrait && { paddingBottom: Math.max(correctBottomSafeArea(bottom), 14) + 10 },
        ]}
      >
        {isIos && <BlurLayer over="#000" />}
        <View style={styles.description}>
          <DocumentDescription
            lightMode
            user={item._embedded?.user?.[0] ?? { id: item.user_id ?? 0, name: item.display_name }}
            date={formatDate(language, false, 'LL')(item.date_created)}
            item={item}
            userPermissions={item.user_permissions}
            showMuted={canMute && isMuted}
            toUserBasedOnSettings={toUserBasedOnSettings}
            handleClose={onClose}
            updateDescription={(content) => update(item, { content })}
          />
        </View>
        {item.activity_id ? (
          <PhotoActivity
            item={{ id: item.id, activityId: item.activity_id }}
            hideActivityActions={!isLoggedIn || item.hide_activity_actions}
            hidePhotoComments={item.privacy === 'comment'}
            closeModal={onClose}
            containerStyle={styles.activity}
          />
        ) : null}
      </View>
    </GuestAuthWrapper>
  );
};

const styles = StyleSheet.create({
  // White text has to stay readable over a tall, bright photo.
  shaded: { backgroundColor: 'rgba(0,0,0,0.6)' },
  description: { marginTop: 15, marginHorizontal: GUTTER, marginBottom: 10 },
  activity: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: '#555' },
});
