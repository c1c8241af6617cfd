/** What the member who is logged in can do with another one, in a list and on that one's profile. */
import { reportAction, type Report } from '@/activity/reporting';
import type { PlatformOptions } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { threadRequested } from '@/messages/actions';
import { openConversation, type Target } from '@/navigation';
import { Settings } from '@/store/config';
import type { MemberViewModel } from '@/store/viewModels';
import { filterActions, oneOf, type ActionButtonSpec, type ActionConfig } from '@/ui/actionSheet';
import { glyph } from '@/ui/icons';
import { friendsActions } from './connections/actions';
import type { ModifyAction } from './connections/modify';
import { membersActions, type FollowAction } from './directory/actions';

type Button = ActionButtonSpec<MemberViewModel>;
type Config = ActionConfig<MemberViewModel>;

/**
 * The shared half of the cancel, accept and reject buttons. The friendship's id goes first and the
 * member's second, the order `friendRequestModify` takes them in; both parameters are of type
 * `Id`, so the compiler would not notice a swap.
 */
const modifying = (action: ModifyAction): Pick<Button, 'doFunction' | 'getError'> => ({
  doFunction: ({ friendshipId, id }) => friendsActions.friendRequestModify(friendshipId, id, action),
  // Only 'accept' has an error text of its own; 'reject' shares the one for 'cancel'.
  getError: ({ friendRequests: { modify } }) => (action === 'accept' ? modify.acceptError : modify.cancelError),
});

/**
 * One step of a flow: its buttons count only while `friendStatus` is exactly this status. The four
 * uses below have different statuses, so at most one of them fits a member, and a status outside
 * those four gives no button.
 */
const withStatus = (status: MemberViewModel['friendStatus'], ...buttons: Button[]) => ({
  check: ({ friendStatus }: MemberViewModel) => friendStatus === status,
  buttons,
});

/** On a profile, a tie is shown as a state; the button that ends it lies in a sheet behind that. */
export const friendshipConfig = ({ isProfile = false } = {}): Config => ({
  permissionField: 'someonelse',
  flow: [
    withStatus('is_friend', {
      label: 'members:remove',
      icon: glyph('user-minus'),
      // Ending a tie goes by the member's id; the friendship's id is needed only for changing a
      // request.
      doFunction: ({ id }) => friendsActions.removeFriend(id),
      // In a list `isProfile` is false, and spreading false adds no fields, so the button keeps
      // just its own label and icon there.
      getError: ({ friendRequests }) => friendRequests.remove.error,
      ...(isProfile && { opensBottomSheet: true, actionIcon: glyph('user'), actionLabel: 'members:connected' }),
    }),
    withStatus('not_friends', {
      label: 'members:add',
      icon: glyph('user-plus'),
      // No friendship exists yet at this point, so the member's id is all there is to send.
      doFunction: ({ id }) => friendsActions.friendRequestCreate(id),
      getError: ({ friendRequests }) => friendRequests.create.error,
    }),
    withStatus('pending', { label: 'members:cancel', icon: glyph('user-times'), ...modifying('cancel') }),
    withStatus(
      'awaiting_response',
      { label: 'members:accept', icon: glyph('user-check'), ...modifying('accept') },
      { label: 'members:reject', icon: glyph('user-slash'), ...modifying('reject') },
    ),
  ],
});

/**
 * Follow and unfollow differ only in the action sent; when either fails, the same error text is
 * used.
 */
const following = (action: FollowAction): Pick<Button, 'doFunction' | 'getError'> => ({
  doFunction: ({ id }) => membersActions.memberFollowRequest(id, action),
  getError: ({ members }) => members.follow.error,
});

/**
 * The two checks are each other's opposite, so a member gets either the follow button or the
 * unfollow one, never both. As with `friendshipConfig`, calling it without an argument gives the
 * list form.
 */
export const followMemberConfig = ({ isProfile = false } = {}): Config => ({
  permissionField: 'someonelse',
  ...oneOf<MemberViewModel>(
    [({ isFollowing }) => !isFollowing, { label: 'members:follow', icon: glyph('star', 500), ...following('follow') }],
    [
      ({ isFollowing }) => isFollowing,
      {
        label: 'members:unfollow',
        icon: glyph('bullhorn', 300),
        ...following('unfollow'),
        ...(isProfile && { opensBottomSheet: true, actionIcon: glyph('star', 500), actionLabel: 'members:following' }),
      },
    ],
  ),
});

/** The screen opens at once, while the conversation that there may be with the member is looked for. */
export const messagesConfig = (navigation: Target): Config =>
  oneOf([
    ({ someonelse }) => someonelse,
    {
      label: 'members:message',
      icon: glyph('envelope'),
      isNavigation: true,
      // Opening the screen happens inside the call, while the search for a thread is only
      // returned, as the other buttons return their actions. The screen therefore starts with
      // `isNewMessage` and this one member as its users, before any answer about an older thread.
      doFunction: ({ id, fullname }) => {
        const initialUsers = [{ id, text: fullname }];
        openConversation(navigation, { initialUsers, isNewMessage: true, focusInput: true });
        return threadRequested(id, 'recipientId');
      },
    },
  ]);
/**
 * The same function under a second name: a change to `messagesConfig` changes the profile's button
 * as well.
 */
export const profileMessagesConfig = messagesConfig;

/** Of a member, `can_report` and `reported` tell of blocking; reports have fields of their own. */
export const reportUserAction = (onReport: Report, label?: string): Config => ({
  flow: reportAction(onReport, label).flow.map(({ buttons }) => ({
    // Keeps the buttons that `reportAction` builds but puts this check in place of theirs. A
    // member with `can_user_report` true and `isReportedUser` true gets no button, so someone
    // already reported can't be reported again from here.
    check: ({ someonelse, can_user_report, isReportedUser }) => someonelse && can_user_report && !isReportedUser,
    buttons,
  })),
});

/**
 * `doFunction` returns the callback and doesn't call it, so the modal opens only once whoever runs
 * the button calls what it got.
 */
export const blockMember = (openBlockModal: () => unknown): Config =>
  oneOf([
    ({ can_report, reported }) => can_report && !reported,
    { label: 'profile:filterBlock', icon: glyph('user-slash'), isNavigation: true, doFunction: () => openBlockModal },
  ]);

/**
 * The check lets every member through, because the choice is made earlier: `profileActionButtons`
 * adds this config only if it was given `onViewAs`.
 */
const viewAsConfig = (onViewAs: () => unknown): Config =>
  oneOf([
    () => true,
    {
      label: 'viewAs:viewAs',
      icon: glyph('eye', 500),
      // Returned uncalled, as in `blockMember`.
      doFunction: () => onViewAs,
      getError: ({ user }) => user.viewAsError,
    },
  ]);

/**
 * Lets the callers write each config as a condition: [config, undefined, false] becomes [config],
 * with the order kept. A null would slip through, since its typeof is 'object' too, but the
 * parameter's type rules it out.
 */
const given = (configs: (Config | false | undefined)[]) => configs.filter((config) => typeof config === 'object');

interface RowInputs {
  member: MemberViewModel;
  settings: PlatformOptions;
  navigation: Target;
}

/**
 * The buttons for a member's row, in the order connect, follow, message. The conditions here
 * decide whether a config is offered at all; the checks inside the config then pick the button
 * that fits the member's state.
 */
export const memberActionButtons = ({ member, settings, navigation }: RowInputs) => {
  const configs = given([
    member.createFriendship ? friendshipConfig() : undefined,
    settings[Settings.ENABLE_ACTIVITY_FOLLOW] && member.canFollow ? followMemberConfig() : undefined,
    member.canSendMessage && messagesConfig(navigation),
  ]);
  // External code may change the configs first, and the member's checks are applied to what it
  // returns. Only these row buttons pass through that hook; those for requests and profiles don't.
  return filterActions(getExternalCodeSetup().membersListHooksApi.actionsFilter(configs), member);
};

/** For the sender of a request to connect. */
export const friendshipRequestActionButtons = ({ member }: Pick<RowInputs, 'member'>) =>
  filterActions([friendshipConfig()], member);

interface ProfileInputs {
  user: MemberViewModel;
  isPlatformSettingEnabled: (setting: string) => unknown;
  navigation: Target;
  onReport: Report;
  openBlockModal: () => unknown;
  onViewAs?: () => unknown;
}

/**
 * The buttons for a profile, in the order connect, follow, message, report, block, view as. Report
 * and block each depend on a setting of their own, and neither is offered for a member with
 * `isWpAdmin`.
 */
export const profileActionButtons = (inputs: ProfileInputs) => {
  const { user, navigation, onReport, openBlockModal, onViewAs } = inputs;
  // The setting arrives as unknown. Made a real boolean, a setting that is off leaves false in the
  // list, which `given` accepts and drops, and not 0 or an empty string.
  const isOn = (setting: string) => Boolean(inputs.isPlatformSettingEnabled(setting));
  const configs = given([
    user.createFriendship ? friendshipConfig({ isProfile: true }) : undefined,
    isOn(Settings.ENABLE_ACTIVITY_FOLLOW) && user.canFollow ? followMemberConfig({ isProfile: true }) : undefined,
    user.canSendMessage && profileMessagesConfig(navigation),
    !user.isWpAdmin &&
      isOn(Settings.BPM_BLOCKING_MEMBER_REPORTING) &&
      reportUserAction(onReport, 'report:title_member'),
    !user.isWpAdmin && isOn(Settings.BPM_BLOCKING_MEMBER_BLOCKING) && blockMember(openBlockModal),
    onViewAs && viewAsConfig(onViewAs),
  ]);
  return filterActions(configs, user);
};
