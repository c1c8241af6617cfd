/*
 * Decides which buttons the action sheet of a post or comment offers, and what they do. Each
 * config pairs a permission field of the activity with one or more buttons, each under a check on
 * the activity's state. `filterActions` then gets the list of configs together with the activity.
 * A button either makes a store action for a request or calls a handler that the screen passed in.
 */
import type { PlatformOptions } from '@/api/records';
import type { TextKey } from '@/i18n';
import { Settings } from '@/store/config';
import { filterActions, oneOf, type ActionButtonSpec, type ActionConfig } from '@/ui/actionSheet';
import { glyph, type IconRecord } from '@/ui/icons';
import type { GlyphName } from '@/ui/icons/FontIcon';
import { activityActions as actions } from '../actions';
import { BuddyPressScopes, CloseCommentStatus, defaultFilter, MuteStatus, PinStatus } from '../constants';
import { getPrivacyIcon } from '../icons';
import { reportAction, type Report } from '../reporting';
import type { ActivityViewModel } from '../viewModel';

type Config = ActionConfig<ActivityViewModel>;
type Button = ActionButtonSpec<ActivityViewModel>;
type Callback = (() => unknown) | undefined;
type RequestName = 'favorite' | 'pin' | 'notificationStatus' | 'commentStatus';

const always = () => true;

/** A button that leads elsewhere. */
const opens = (label: TextKey, icon: IconRecord | undefined, open: Callback): Button => ({
  label,
  icon,
  isNavigation: true,
  // The store calls the returned function.
  doFunction: () => () => open?.(),
});

/**
 * Unlike `toggle`, this passes a single pair, so there is no second button to fall back on when
 * the check is falsy.
 */
const offered = (
  permissionField: keyof ActivityViewModel,
  check: (item: ActivityViewModel) => unknown,
  button: Button,
): Config => ({
  permissionField,
  ...oneOf([check, button]),
});

/**
 * One state of a toggle. `more` is spread last, so it can add to the button or override its label,
 * icon or error.
 */
type Side = [label: TextKey, icon: GlyphName, request: Button['doFunction'], more?: Partial<Button>];

/** Something that is on or off, with the button that is shown in each state. */
function toggle(
  permissionField: keyof ActivityViewModel,
  state: keyof ActivityViewModel,
  request: RequestName,
  whileOn: Side,
  whileOff: Side,
): Config {
  const button = ([label, icon, doFunction, more]: Side): Button => ({
    label,
    icon: glyph(icon),
    doFunction,
    // `request` must name the part of the state that the button's own action reports to: the like
    // button reads `activities.favorite.error`.
    getError: ({ activities }) => activities[request].error,
    ...more,
  });
  // The pair with `always` accepts any item, so it has to stay last. An item with `is_pinned` set
  // gets the unpin button from the first pair, and any other falls through to the pin button.
  return { permissionField, ...oneOf([(item) => item[state], button(whileOn)], [always, button(whileOff)]) };
}

/**
 * Labels name what a press will do, not the present state: a post that is already a favorite shows
 * `unlike`.
 */
const like = toggle(
  'can_favorite',
  'isFavorite',
  'favorite',
  [
    'activities:unlike',
    'thumbs-down',
    ({ id }) => actions.activityFavoriteRequest(id, 'unfavorite'),
    { highlight: true },
  ],
  ['activities:like', 'thumbs-up', ({ id }) => actions.activityFavoriteRequest(id, 'favorite')],
);

/**
 * Being on means being muted here, so the first side is the one that unmutes.
 */
export const notifications = toggle(
  'can_mute',
  'is_muted',
  'notificationStatus',
  ['activities:unmute', 'bell', ({ id }) => actions.activityNotificationStatusRequest(id, MuteStatus.unmute)],
  ['activities:mute', 'bell-slash', ({ id }) => actions.activityNotificationStatusRequest(id, MuteStatus.mute)],
);

/**
 * The state is the reverse of the wording: on means that comments are closed, so the first side
 * opens them again.
 */
const commenting = toggle(
  'can_close_comment',
  'is_comment_closed',
  'commentStatus',
  [
    'activities:enableComment',
    'comment-square',
    ({ id }) => actions.activityCloseCommentRequest(id, CloseCommentStatus.open),
  ],
  [
    'activities:disableComment',
    'comment-square-slash',
    ({ id }) => actions.activityCloseCommentRequest(id, CloseCommentStatus.close),
  ],
);

/**
 * Built for each post, because labels and scope depend on it. A group post gets
 * `activities:pinGroup` with the groups scope, any other post `activities:pinFeed` with the
 * default filter.
 */
function pin({ id, isGroupPost }: ActivityViewModel) {
  const [place, scope] = isGroupPost
    ? (['Group', BuddyPressScopes.groups] as const)
    : (['Feed', defaultFilter] as const);
  return toggle(
    'can_pin',
    'is_pinned',
    'pin',
    [`activities:unpin${place}`, 'thumbtack-times', () => actions.activityPinRequest(id, PinStatus.unpin, scope)],
    [`activities:pin${place}`, 'thumbtack-star', () => actions.activityPinRequest(id, PinStatus.pin, scope)],
  );
}

/**
 * The activity is needed up front for the icon, which shows the present privacy. Group posts and
 * posts whose privacy is `media` or `document` fail the check even when they are the member's own.
 */
export const changePrivacy = (activity: ActivityViewModel, onChangePrivacy: Callback): Config =>
  offered(
    'isMine',
    ({ isGroupPost, privacy }) => !isGroupPost && privacy !== 'media' && privacy !== 'document',
    opens('activities:changePrivacy', getPrivacyIcon(activity.privacy), onChangePrivacy),
  );

/**
 * `isOffered` lets the comment sheet withdraw the button while commenting is disabled; posts leave
 * it at true.
 */
const edit = (onEdit: Callback, isOffered = true) =>
  offered('can_edit', () => isOffered, opens('activities:edit', glyph('edit'), onEdit));

/**
 * The id itself is the check, so an item whose id is 0 or missing gets no delete button.
 */
export const deleteActivityAction = (): Config =>
  offered('can_delete', ({ id }) => id, {
    label: 'activities:delete',
    icon: glyph('trash'),
    danger: true,
    confirmMessage: 'activities:deleteConfirm',
    doFunction: ({ id, firstParentId }) => actions.deleteActivityRequest(id, firstParentId),
  });

export interface ActivityHandlers {
  /**
   * The sheet's button calls this without an argument, so `autoFocus` is undefined there.
   */
  onComment?: (autoFocus?: boolean) => unknown;
  onJoinDiscussion?: Callback;
  onQuickReply?: Callback;
  onReport: Report;
  onEdit?: Callback;
  onChangePrivacy?: Callback;
}

/** With emotions, the footer is the only place to react. */
const offersLike = (settings: PlatformOptions) =>
  (settings[Settings.ENABLE_ACTIVITY_LIKE] || settings[Settings.ENABLE_ACTIVITY_REACTIONS]) &&
  settings[Settings.REACTIONS_MODE] !== 'emotions';

/**
 * The like button is decided by the site's settings before the activity is looked at. The other
 * configs are always in the list and depend on their permission fields and checks.
 */
export function activityActionButtons({
  activity,
  settings,
  ...on
}: ActivityHandlers & { activity: ActivityViewModel; settings: PlatformOptions }) {
  // A scheduled post leaves here with edit and delete at most, whatever its other fields permit.
  if (activity.isSchedulePost) return filterActions([edit(on.onEdit), deleteActivityAction()], activity);
  return filterActions<ActivityViewModel>(
    [
      ...(offersLike(settings) ? [like] : []),
      notifications,
      pin(activity),
      offered(
        'can_comment',
        (item) => !item.is_comment_closed,
        opens('activities:comment', glyph('comment-square-dots'), on.onComment),
      ),
      offered(
        'isDiscussionActivity',
        always,
        opens('activities:joinDiscussion', glyph('comments'), on.onJoinDiscussion),
      ),
      offered('canQuickReply', always, opens('activities:quickReply', glyph('comment-square-dots'), on.onQuickReply)),
      reportAction(on.onReport, activity.report_button_text),
      changePrivacy(activity, on.onChangePrivacy),
      edit(on.onEdit),
      deleteActivityAction(),
      commenting,
    ],
    activity,
  );
}

interface CommentInputs extends Pick<ActivityHandlers, 'onEdit' | 'onReport'> {
  activity: ActivityViewModel;
  commentDisabled?: boolean;
}

/**
 * Uses the same configs as a post for reporting, editing and deleting. `commentDisabled` takes
 * away only the edit button.
 */
export const activityCommentActionButton = ({ activity, onEdit, onReport, commentDisabled }: CommentInputs) =>
  filterActions<ActivityViewModel>(
    [reportAction(onReport, activity.report_button_text), edit(onEdit, !commentDisabled), deleteActivityAction()],
    activity,
  );
