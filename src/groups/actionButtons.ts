/** What the member can do with a group, on its card and in its header. */
import { GroupStatuses } from '@/activity/constants';
import { reportAction, type Report } from '@/activity/reporting';
import type { GroupInvite } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import { isSameId, type Id } from '@/lib/id';
import { Permissions } from '@/members/permissions';
import { subscriptionActions } from '@/notifications/subscriptions/actions';
import type { RootState } from '@/store/state';
import type { GroupViewModel } from '@/store/viewModels';
import { filterActions, oneOf, type ActionButtonSpec, type ActionConfig } from '@/ui/actionSheet';
import { groupsActions } from './directory/actions';
import requestIcon from './images/request.png';
import { inviteActions } from './invites/actions';
import { requestActions } from './requests/actions';

/** Custom code knows `isGroupSubcribed` in this spelling. */
type Item = GroupViewModel & { isGroupSubcribed?: boolean };
/**
 * A name may be missing, which mayJoin treats differently from false.
 */
type Granted = Record<string, boolean | undefined>;

/**
 * Only an explicit false refuses. With canJoin set and no entry for the permission, the member may
 * join.
 */
const mayJoin = ({ canJoin }: Item, permissions: Granted) => canJoin && permissions[Permissions.canJoinGroup] !== false;
const isPrivate = ({ status }: Item) => status === GroupStatuses.private;

/**
 * A subscribed member passes both checks, so the pair for unsubscribing has to stand first. Unless
 * isOffered is set, neither check passes and there is no button.
 */
export const subscribeGroup = (isOffered?: boolean): ActionConfig<Item> =>
  oneOf<Item>(
    [
      ({ isMember, isGroupSubcribed }) => isOffered && isMember && isGroupSubcribed,
      {
        label: 'forums:unsubscribe',
        icon: { fontIconName: 'bell-slash', weight: 400 },
        // Removing goes by subscribedId, while adding below goes by the group's own id.
        doFunction: ({ subscribedId, title }) =>
          subscriptionActions.requestNotificationSubscriptionRemove(subscribedId, title, 'group'),
        getError: ({ socialGroups }) => socialGroups.unsubscribe.errorCode,
      },
    ],
    [
      ({ isMember }) => isOffered && isMember,
      {
        label: 'forums:subscribe',
        icon: { fontIconName: 'bell', weight: 400 },
        doFunction: ({ id, title }) => subscriptionActions.addNewNotificationSubscription('group', id, title),
        getError: ({ socialGroups }) => socialGroups.subscribe.errorCode,
      },
    ],
  );

/**
 * The ids are fixed when the button is built and not read from the item at the press. That lets
 * one button serve both a group, which has id and inviteId, and an invite, which has group_id and
 * id.
 */
const acceptButton = (groupId: Id, inviteId: Id): ActionButtonSpec => ({
  label: 'group:acceptInvite',
  icon: { fontIconName: 'plus', weight: 400 },
  doFunction: () => inviteActions.groupInviteModify('accept', groupId, inviteId),
  // Accepting and cancelling have separate errors in the store, so a failure of one doesn't show
  // on the other.
  getError: ({ groupInvites }) => groupInvites.modify.acceptError,
});

/**
 * Serves the invited member who declines and the group that takes its invite back, as both send
 * 'cancel'. Only the look differs, by way of danger.
 */
const rejectButton = (groupId: Id, inviteId: Id, danger = true): ActionButtonSpec => ({
  label: 'group:cancelInvite',
  icon: { fontIconName: 'times', weight: 300 },
  danger,
  doFunction: () => inviteActions.groupInviteModify('cancel', groupId, inviteId),
  getError: ({ groupInvites }) => groupInvites.modify.cancelError,
});

/** The ways into a private group. */
export const groupMembershipConfig = ({ id, inviteId }: Item, permissions: Granted): ActionConfig<Item> => ({
  flow: [
    {
      // An invite goes before a request: both checks below demand that there is no inviteId, so an
      // invited member sees accept and reject alone. The buttons are built even without an invite,
      // when a missing inviteId becomes NaN, and this check keeps them from being offered.
      check: (group) => group.inviteId && isPrivate(group) && mayJoin(group, permissions),
      buttons: [acceptButton(id, Number(inviteId)), rejectButton(id, Number(inviteId))],
    },
    ...oneOf<Item>(
      [
        (group) =>
          !group.inviteId && !group.isMember && !group.requestId && isPrivate(group) && mayJoin(group, permissions),
        {
          label: 'group:requestMembership',
          icon: requestIcon,
          doFunction: () => requestActions.groupRequestCreateRequest(id),
          getError: ({ groupRequests }) => groupRequests.createError,
        },
      ],
      [
        (group) => !group.inviteId && group.requestId && isPrivate(group) && permissions[Permissions.canJoinGroup],
        {
          label: 'group:cancelMembershipRequest',
          icon: { fontIconName: 'times', weight: 300 },
          // The requestId comes from the item at the press, while id is that of the group the
          // config was built for.
          doFunction: ({ requestId }) => requestActions.groupRequestModifyRequest('cancel', id, requestId),
          getError: ({ groupRequests }) => groupRequests.modifyError,
        },
      ],
    ).flow,
  ],
});

/**
 * Joining here is for groups of any status but private, which have their own ways in above.
 * Leaving asks only for membership, so it covers private groups too.
 */
export const joinGroupConfig = ({ id }: Item, permissions: Granted): ActionConfig<Item> => {
  // The store holds one joinFailure for all groups, so it is matched by id; otherwise a failure in
  // one group would show on the buttons of the others. Joining and leaving share it.
  const getError = ({ socialGroups }: RootState) => isSameId(socialGroups.joinFailure.groupId, id);
  return oneOf<Item>(
    [
      (group) => !group.isMember && !isPrivate(group) && mayJoin(group, permissions),
      {
        label: 'group:join',
        icon: requestIcon,
        doFunction: () => groupsActions.groupJoinRequest(id, 'join_group'),
        getError,
      },
    ],
    [
      ({ isMember }) => isMember,
      {
        label: 'group:leave',
        icon: { fontIconName: 'sign-out', weight: 400 },
        doFunction: () => groupsActions.groupJoinRequest(id, 'leave_group'),
        getError,
        onPressValidation: {
          // Fails for a sole organizer, and the two texts below say why the group can't be left.
          isValid: ({ isSoloOrganizer }) => !isSoloOrganizer,
          errorTitle: t('toasts:leave_group_error'),
          errorMessage: t('group:leaveErrorMessage'),
        },
      },
    ],
  );
};

interface Inputs {
  group: Item;
  permissions: Granted;
  can_subscribed?: boolean;
}

/**
 * Custom code gets the whole configs, before any check has run against the group, so it can add,
 * drop or reorder them. Permissions are built into the configs by then, and filterActions tests
 * what comes back.
 */
export const groupActionButtons = ({ group, permissions, can_subscribed }: Inputs) => {
  const configs = [
    subscribeGroup(can_subscribed),
    groupMembershipConfig(group, permissions),
    joinGroupConfig(group, permissions),
  ];
  return filterActions<Item>(getExternalCodeSetup().groupsListHooksApi.actionsFilter(configs), group);
};

export const groupAdditionalActionButtons = ({ group, onReport }: { group: Item; onReport: Report }) =>
  filterActions([reportAction(onReport, group.report_button_text)], group);

/** For the member who was invited. */
export const groupInviteActionButtons = ({ groupInvite: { group_id, id } }: { groupInvite: GroupInvite }) => [
  acceptButton(group_id, id),
  rejectButton(group_id, id),
];

/** For the group that has invited. */
export const groupInviteMemberActionButtons = ({ groupInvite: { group_id, id } }: { groupInvite: GroupInvite }) => [
  rejectButton(group_id, id, false),
];
