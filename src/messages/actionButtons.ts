/*
 * Builds the action sheet of a message thread. Small builders pair a condition on the thread with
 * a button, and `messagesActionButtons` gathers those that the settings and the kind of thread
 * allow. External code may then alter the list before it is filtered against the thread. Buttons
 * either dispatch a thread action or call a function that was passed in to open something.
 */
import type { Report } from '@/activity/reporting';
import type { AppSettings } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { isPlatformDisabled, platformSettings, Settings } from '@/store/config';
import { filterActions, oneOf, type ActionButtonSpec, type ActionConfig } from '@/ui/actionSheet';
import { glyph, type GlyphName } from '@/ui/icons';
import { actionThreadRequested, deleteThreadRequested } from './actions';
import type { ThreadAction } from './types';
import type { ThreadViewModel } from './viewModels';

type Config = ActionConfig<ThreadViewModel>;
type Button = ActionButtonSpec<ThreadViewModel>;

/**
 * For buttons that change the thread on the site. The error is read from the state shared by these
 * actions, so it does not tell which of them failed.
 */
const doing = (label: Button['label'], iconName: GlyphName, action: ThreadAction, value?: number): Button => ({
  label,
  icon: glyph(iconName),
  doFunction: ({ id }) => actionThreadRequested(id, action, value),
  getError: ({ thread }) => thread.actionThread.error,
});

const opening = (label: Button['label'], iconName: GlyphName, open: () => unknown): Button => ({
  label,
  icon: glyph(iconName),
  isNavigation: true,
  // The store calls the returned function.
  doFunction: () => () => open(),
});

/**
 * A group thread counts as having several others even when its recipients number one; otherwise it
 * takes two or more.
 */
export const hasSeveralOthers = ({ isGroupThread, recipientsCount }: ThreadViewModel) =>
  isGroupThread || recipientsCount > 1;

/**
 * Both buttons send the same 'unread' action, and the value gives the direction: 1 marks the
 * thread unread, 0 marks it read.
 */
export const markReadUnreadConfig = (): Config => ({
  permissionField: 'can_unread',
  ...oneOf<ThreadViewModel>(
    [({ unread }) => !unread, doing('messages:markUnread', 'eye-slash', 'unread', 1)],
    [({ unread }) => unread, doing('messages:markRead', 'eye', 'unread', 0)],
  ),
});

/**
 * As with reading, one action serves both ways: 'hide_thread' with 1 archives and with 0 brings
 * back. No permission field is asked for here.
 */
export const archiveUnArchiveConfig = () =>
  oneOf<ThreadViewModel>(
    [({ is_hidden }) => !is_hidden, doing('messages:archive', 'download', 'hide_thread', 1)],
    [({ is_hidden }) => is_hidden, doing('messages:unArchive', 'upload', 'hide_thread', 0)],
  );

export const deleteMessagesConfig = (): Config => ({
  permissionField: 'can_delete_messages',
  ...oneOf<ThreadViewModel>([
    ({ deletedMyMessages }) => !deletedMyMessages,
    { ...doing('messages:deleteMessages', 'trash', 'delete_messages'), confirmMessage: 'messages:deleteYours' },
  ]),
});

export const deleteConversationConfig = (): Config => ({
  permissionField: 'can_delete_thread',
  ...oneOf<ThreadViewModel>([
    ({ id }) => id,
    {
      label: 'messages:deleteConversation',
      icon: glyph('trash'),
      danger: true,
      confirmMessage: 'messages:deleteAll',
      doFunction: ({ id }) => deleteThreadRequested(id),
      // Deleting the whole conversation keeps its error apart from the other thread actions, in
      // `deleteThread`.
      getError: ({ thread }) => thread.deleteThread.error,
    },
  ]),
});

/**
 * The conditions overlap: when `canBlock` holds and not everyone is blocked, both are true, so the
 * active button has to stand before the inactive one. The label is chosen when the list is built,
 * from the number of others.
 */
const blockConfig = (thread: ThreadViewModel, open: () => unknown) =>
  oneOf<ThreadViewModel>(
    [
      ({ allBlocked, canBlock }) => canBlock && !allBlocked,
      opening(hasSeveralOthers(thread) ? 'profile:filterBlockMembers' : 'profile:filterBlockMember', 'cancel', open),
    ],
    [
      ({ canBlock }) => canBlock,
      { label: 'profile:filterBlocked', icon: glyph('user-slash'), isNavigation: true, isInactive: true },
    ],
  );

/**
 * Concerns the first of the other recipients. With an empty list `other` is undefined, and the
 * condition then fails without an error.
 */
export const reportMessageUserAction = ({ otherRecipientsList: [other] }: ThreadViewModel, report: Report) =>
  oneOf<ThreadViewModel>([
    () => other?.current_user_permissions?.can_user_report && !other.current_user_permissions.user_reported,
    opening('messages:reportMember', 'flag', () => other && report(other.user_id, other)),
  ]);

interface Inputs {
  thread: ThreadViewModel;
  settings: AppSettings;
  blockingEnabled: boolean;
  openMemberModal: () => unknown;
  openBlockMemberModal: () => unknown;
  navigateToReport: Report;
}

export function messagesActionButtons({
  thread,
  settings,
  blockingEnabled,
  openMemberModal,
  openBlockMemberModal,
  navigateToReport,
}: Inputs) {
  // Reporting picks a single member, so it is offered only where there is one other: a non-group
  // thread with `recipientsCount` 1 qualifies, one with 2 does not.
  const mayReport =
    !hasSeveralOthers(thread) && platformSettings(settings)?.platform?.[Settings.BPM_BLOCKING_MEMBER_REPORTING];
  // Settings that hold for the whole sheet decide here whether an entry is listed at all;
  // conditions on the thread stay inside the entries.
  const configs: Config[] = [
    markReadUnreadConfig(),
    ...(isPlatformDisabled(settings) ? [] : [archiveUnArchiveConfig()]),
    oneOf([hasSeveralOthers, opening('members:viewText', 'users', openMemberModal)]),
    ...(blockingEnabled ? [blockConfig(thread, openBlockMemberModal)] : []),
    ...(mayReport ? [reportMessageUserAction(thread, navigateToReport)] : []),
    deleteMessagesConfig(),
    deleteConversationConfig(),
  ];
  // The external filter sees the configs before their conditions are tested, so entries it adds or
  // changes are still checked against the thread.
  return filterActions<ThreadViewModel>(getExternalCodeSetup().messagesSingleScreenApi.actionsFilter(configs), thread);
}
