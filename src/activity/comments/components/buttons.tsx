/*
 * Builds the two button groups of a comment: like and reply below the bubble, and the options menu
 * in its header. Both describe their buttons as an id, a permission and an element, and leave the
 * choice to ButtonRow, so custom code and the screen's list act on both groups alike. The tree
 * from useCommentTree supplies that list, the switch that disables commenting and the callback to
 * run before another screen opens.
 */
import { useNavigation } from '@react-navigation/native';
import { Fragment, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { openScreen } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { useLook } from '@/ui/theme/look';
import { activityCommentActionButton } from '../../item/actionButtons';
import { ActivityMoreButton } from '../../item/components/ActivityOptionsMenu';
import { ReactionButton } from '../../reactions/components/ReactionButton';
import { getReactionSettings } from '../../reactions/selectors';
import { useReport } from '../../reporting';
import type { ActivityViewModel } from '../../viewModel';
import { useCommentTree } from '../context';

interface CommentButton {
  id: string;
  /** Whether the member may use it. */
  permissionField: unknown;
  /**
   * Created before the filtering, but mounted only if ButtonRow keeps the button.
   */
  view: ReactNode;
}

/** Those of the buttons that custom code, the screen and the member's rights leave. */
function ButtonRow({ item, buttons }: { item: ActivityViewModel; buttons: CommentButton[] }) {
  const { activityButtonsFilter, activityCommentButtonsFilter } = getExternalCodeSetup().activitiesScreenApi;
  // An empty list from the tree counts as given, so ?? doesn't replace it with the default.
  const actionsList = useCommentTree().actionsList ?? activityCommentButtonsFilter(['reply', 'showmore']);
  // Custom code sees the buttons before permissions are applied, so one that it adds needs a
  // truthy permissionField to appear.
  const offered: CommentButton[] = activityButtonsFilter(buttons, item, actionsList);
  // With the list ['reply', 'showmore'], a permitted like is dropped because its id isn't listed;
  // with [] it stays.
  const shown = offered.filter(
    ({ id, permissionField }) => permissionField && (!actionsList.length || actionsList.includes(id)),
  );
  // Without this, GuestAuthWrapper would be left around an empty row.
  if (!shown.length) return null;
  return (
    <GuestAuthWrapper>
      <View style={styles.row}>
        {shown.map(({ id, view }) => (
          <Fragment key={id}>{view}</Fragment>
        ))}
      </View>
    </GuestAuthWrapper>
  );
}

export function ActivityCommentButtons({ item, openForm }: { item: ActivityViewModel; openForm: () => void }) {
  const { t, global, colors } = useLook();
  const { commentDisabled } = useCommentTree();
  const { isCommentReactionEnabled } = useAppSelector(getReactionSettings);
  const like = (
    <ReactionButton
      reactionItem={{
        id: item.id,
        component: 'activity_comment',
        reactions: item.reactionId,
        isFavorite: item.isFavorite,
      }}
      tintColor={{ active: colors.linkColor, inactive: colors.textColor }}
      showReactionIcon={false}
      buttonStyle={styles.button}
    />
  );
  const reply = (
    <DebouncedTouchable hitSlop={8} onPress={openForm} style={styles.button}>
      <Text style={[global.activityButtonLabel, styles.label]}>{t('activities:reply')}</Text>
    </DebouncedTouchable>
  );
  // Replying needs both the right on this item and a tree that isn't closed to comments.
  const buttons = [
    { id: 'like', permissionField: item.can_favorite && isCommentReactionEnabled, view: like },
    { id: 'reply', permissionField: item.can_comment && !commentDisabled, view: reply },
  ];
  return <ButtonRow item={item} buttons={buttons} />;
}

export function ActivityCommentMoreButton({ item }: { item: ActivityViewModel }) {
  const navigation = useNavigation();
  const { commentDisabled, onCommentExitCommentPress } = useCommentTree();
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  const onReport = useReport('activity_comment');

  // The callback runs first so that the editor doesn't open beneath a modal. The edit action is
  // called right here with a copy of the item marked as a comment, and what it returns becomes the
  // editor's submit.
  function onEdit() {
    onCommentExitCommentPress?.();
    openScreen(navigation, 'ActivitiesCreatePostScreen', {
      editingActivity: item,
      commentAttachmentPermissions: item.commentAttachmentPermissions,
      submit: item.actions.edit({ ...item, isEditComment: true }),
      isEditComment: true,
      groupId: item.activityData?.groupId,
    });
  }

  const actionButtons = activityCommentActionButton({ activity: item, onEdit, onReport, commentDisabled });
  const view = <ActivityMoreButton item={item} actionButtons={actionButtons} />;
  // Being logged in is the sole condition here; which entries the menu holds is decided by
  // activityCommentActionButton.
  return <ButtonRow item={item} buttons={[{ id: 'showmore', permissionField: isLoggedIn, view }]} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  button: { minHeight: 28, justifyContent: 'center', paddingHorizontal: 5 },
  label: { fontSize: 15, marginTop: 0 },
});
