import type { NotificationRecord } from '@/api/records';
import { filterActions, oneOf, type ActionButtonSpec } from '@/ui/actionSheet/actions';

/** A record with what the notifications screen lets one do with it. A widget's rows are plain records. */
export interface NotificationViewModel extends NotificationRecord {
  mark?: () => unknown;
  delete?: () => unknown;
  navigateToProfile?: () => unknown;
}

/** What a picture does that leads to nobody: a tap on it is one on its row. */
export const leadsNowhere = () => undefined;

type Button = ActionButtonSpec<NotificationViewModel>;

/** Sites say "no" in several ways. A record that doesn't say is taken to be read-only. */
export const isChangeable = ({ readonly }: NotificationRecord) => [false, 0, '0', ''].includes(readonly ?? true);

const markButton = (label: Button['label'], fontIconName: 'eye' | 'eye-slash'): Button => ({
  label,
  icon: { fontIconName, weight: 400 },
  // The store calls the returned function.
  doFunction: (notification) => () => notification.mark?.(),
});

const deleteButton = (label: Button['label']): Button => ({
  label,
  icon: { fontIconName: 'trash', weight: 400 },
  danger: true,
  doFunction: (notification) => () => notification.delete?.(),
});

export const notificationMarkConfig = () =>
  oneOf<NotificationViewModel>(
    [({ is_new }) => is_new === 1, markButton('notifications:markread', 'eye')],
    [(item) => isChangeable(item) && item.is_new === 0, markButton('notifications:markunread', 'eye-slash')],
  );

export const notificationDeleteConfig = () =>
  oneOf<NotificationViewModel>(
    [({ id }) => id, deleteButton('notifications:delete')],
    [() => true, deleteButton('notifications:deleted')],
  );

interface Inputs {
  notification: NotificationViewModel;
  onLinkPress: () => unknown;
}

export const notificationActionButtons = ({ notification, onLinkPress }: Inputs) => {
  const view: Button = {
    label: 'notifications:view',
    icon: { fontIconName: 'external-link', weight: 400 },
    isNavigation: true,
    doFunction: () => () => onLinkPress(),
  };
  const viewConfig = { permissionField: 'link_url', ...oneOf<NotificationViewModel>([isChangeable, view]) };
  return filterActions([viewConfig, notificationMarkConfig(), notificationDeleteConfig()], notification);
};
