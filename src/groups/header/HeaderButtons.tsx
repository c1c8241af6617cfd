/*
 * Draws the row of buttons in a group's header: the about button alone, join and about for
 * somebody outside the group, or role menu, invite and about for a member. HeaderButtons reads the
 * loading flags from the store, builds the callbacks that dispatch, and gives both to
 * HookComponent with Buttons as the default and a component from the external code setup as the
 * custom one. Buttons picks the row from canJoin, filteredActions and group.isMember, and
 * joinButton decides between joining, requesting and cancelling a request.
 */
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { GroupStatuses } from '@/activity/constants';
import type { MemberRecord } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Translate } from '@/i18n';
import { openScreen, type Navigation } from '@/navigation';
import { isUserAdmin } from '@/store/records/isUserAdmin';
import type { GroupViewModel } from '@/store/viewModels';
import type { ActionButtonSpec } from '@/ui/actionSheet';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Icon } from '@/ui/icons';
import { useFocusedSelector } from '@/ui/react/useFocusedSelector';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { groupsActions } from '../directory/actions';
import { GroupActionSheet, type OnLinkPress } from '../directory/components/GroupActionSheet';
import { requestActions } from '../requests/actions';
import { isRequestChanging } from '../requests/selectors';
import { ButtonFace, IconTextButton } from './IconTextButton';

export interface HeaderButtonsInputs {
  group: GroupViewModel;
  currentUser?: MemberRecord;
  /** The group can be joined without asking. */
  canJoin: boolean;
  filteredActions: ActionButtonSpec[];
  navigation: Navigation;
  onLinkPress: OnLinkPress;
}

interface Props extends HeaderButtonsInputs {
  /** Joins, or asks to be let in. */
  joinGroup: () => unknown;
  joinGroupLoading: boolean;
  deleteJoinRequest: () => unknown;
  deleteJoinLoading: boolean;
}

/**
 * Returns false, not an element, when the group isn't private and canJoin is false, so the caller
 * has to test the result. A private group doesn't consult canJoin: with a requestId of 7 it offers
 * to cancel that request, and without one it offers to ask for membership.
 */
const joinButton = (props: Props, t: Translate) => {
  const { group, canJoin, joinGroup, joinGroupLoading, deleteJoinRequest, deleteJoinLoading } = props;
  // Spread first in each button below, so that the cancel button can replace onPress and loading
  // with its own and still keep the style.
  const join = { onPress: joinGroup, loading: joinGroupLoading, style: styles.joinButton };
  if (group.status !== GroupStatuses.private)
    return canJoin && <IconTextButton {...join} before="plus" label={t('group:join')} />;
  return group.requestId ? (
    <IconTextButton
      {...join}
      before="check"
      label={t('group:cancelMembershipRequest')}
      onPress={deleteJoinRequest}
      loading={deleteJoinLoading}
    />
  ) : (
    <IconTextButton {...join} before="lock" label={t('group:requestMembership')} />
  );
};

const Buttons = (props: Props) => {
  const { group, canJoin, filteredActions, navigation, onLinkPress } = props;
  const { t, global, colors } = useLook();
  const openAbout = () => openScreen(navigation, 'SingleGroupAboutScreen', { id: group.id }, String(group.id));

  // Comes before the membership test, so a member with canJoin false and no actions also gets the
  // about button alone, without role menu or invite button.
  if (!canJoin && !filteredActions.length) {
    return <IconTextButton isSecondary label={t('groups:infoTitle')} after="angle-right" onPress={openAbout} />;
  }
  // Shared by both rows below; only the row for non-members puts it in a GuestAuthWrapper.
  const info = (
    <DebouncedTouchable
      accessibilityLabel={t('groups:infoTitle')}
      debounce={500}
      onPress={openAbout}
      style={[global.buttonSecondary, styles.infoButton, { borderColor: colors.borderColor }]}
    >
      <Icon icon={{ fontIconName: 'info', weight: 400 }} size={20} tintColor={colors.textColor} rtlStyleFix="handled" />
    </DebouncedTouchable>
  );
  if (!group.isMember) {
    // Called as a function instead of rendered as a component: a false result can then be seen
    // here, and no empty wrapper is left in the row.
    const join = joinButton(props, t);
    // Each in a wrapper of its own, which a screen reader calls by the button's name.
    return (
      <View style={styles.row}>
        {join && <GuestAuthWrapper>{join}</GuestAuthWrapper>}
        <GuestAuthWrapper>{info}</GuestAuthWrapper>
      </View>
    );
  }
  // The site names the role only when the group is loaded again, so not right after an accepted invitation.
  const role = group.role || t('group:isMember');
  // filteredActions can still be empty here, when canJoin is true for a member.
  return (
    <View style={styles.row}>
      <GroupActionSheet
        {...{ group, onLinkPress }}
        actionButtons={filteredActions}
        showContent={false}
        withCancelButton
        accessibilityLabel={role}
        touchableStyle={[global.button, styles.joinedButton]}
      >
        <ButtonFace label={role} after="angle-down" />
      </GroupActionSheet>
      <IconTextButton
        isSecondary
        before="plus"
        label={t('group:invite')}
        style={styles.inviteButton}
        onPress={() => openScreen(navigation, 'SelectGroupMembers', { group, groupId: group.id })}
      />
      {info}
    </View>
  );
};

/**
 * Calling this gives the component itself, not an element, so custom code can render the default
 * buttons inside its own.
 */
const OldButtonComponent = () => Buttons;

export const HeaderButtons = ({
  group,
  currentUser,
  canJoin,
  filteredActions,
  navigation,
  onLinkPress,
}: HeaderButtonsInputs) => {
  // Spread into HookComponent ahead of the explicit props, which therefore win wherever a name
  // occurs in both.
  const look = useLook();
  const dispatch = useDispatch();
  const id = String(group.id);
  // Chooses the action behind joinGroup and the flag behind joinGroupLoading. The two must stay in
  // step, or the spinner would follow a request that the press didn't start. The selectors among
  // the props below are hooks, so they have to run on each render and can't move behind a
  // condition.
  const isPrivate = group.status === GroupStatuses.private;
  return (
    <HookComponent
      Default={Buttons}
      Custom={getExternalCodeSetup().socialGroupSingleApi.GroupHeaderButtons}
      {...look}
      {...{ group, currentUser, canJoin, filteredActions, navigation, onLinkPress, styles, OldButtonComponent }}
      joinGroup={() =>
        dispatch(
          isPrivate ? requestActions.groupRequestCreateRequest(id) : groupsActions.groupJoinRequest(id, 'join_group'),
        )
      }
      joinGroupLoading={useFocusedSelector((state) =>
        isPrivate ? state.groupRequests.createLoading : state.socialGroups.joinLoading,
      )}
      deleteJoinRequest={() => dispatch(requestActions.groupRequestModifyRequest('cancel', id, group.requestId))}
      deleteJoinLoading={useFocusedSelector((state) => isRequestChanging(state, group.requestId))}
      isAdmin={isUserAdmin(currentUser)}
      buttonTextColor={look.colors.primaryColor}
      buttonStyle={look.global.singleScreenActionButton}
    />
  );
};

/**
 * Repeats the button style of IconTextButton for the two touchables here that don't go through it.
 * Change both together to keep the row's buttons alike.
 */
const shape = { minHeight: 44, borderRadius: 8, paddingHorizontal: 10 };

/**
 * Also handed to custom code as a prop, so renaming a key can affect more than this row. The info
 * button's width of 44 equals the minimum height in shape.
 */
const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', gap: GUTTER / 2 },
  joinButton: { flex: 1 },
  // Both start as wide as their texts, and only the name of the role is cut where they have no room.
  joinedButton: { ...shape, flexGrow: 1, flexShrink: 1 },
  inviteButton: { flexGrow: 1, flexShrink: 0 },
  infoButton: { ...shape, width: 44, borderWidth: StyleSheet.hairlineWidth },
});
