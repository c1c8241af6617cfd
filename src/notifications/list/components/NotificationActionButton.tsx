/*
 * Shows the request that a notification carries, either as two buttons or as its outcome. A press
 * dispatches the request, and the store then lists the notification among those being worked on.
 * Both buttons watch that list, so neither sends anything while one request is running, while a
 * local flag remembers which of them was pressed.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { NotificationRecord, NotificationRequest } from '@/api/records';
import { isSameId } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppButton, type AppButtonProps } from '@/ui/buttons/AppButton';
import { useLook } from '@/ui/theme/look';
import { notificationActions } from '../actions';

interface Props extends AppButtonProps {
  request?: NotificationRequest;
  item: NotificationRecord;
}

/** Sends a request that the notification carries. Of its two buttons, the pressed one spins. */
export const NotificationActionButton = ({ request, item, ...look }: Props) => {
  const dispatch = useDispatch();
  // True for both buttons of the notification, whichever was pressed.
  const isRunning = useAppSelector(({ notifications }) =>
    notifications.performingActionIds.some((id) => isSameId(id, item.id)),
  );
  const [isPressed, setIsPressed] = useState(false);
  // Stops the spinner once the store no longer lists the notification. Setting state during
  // rendering makes React render again at once, and the condition is false by then, so it can't
  // loop.
  if (isPressed && !isRunning) setIsPressed(false);
  // Must stay below the hooks, which have to run in the same order at every render.
  if (!request) return null;

  const press = () => {
    // Also blocks Reject while Accept is under way, and a second press of either.
    if (isRunning) return;
    // The last argument is the list in which the row stands: a new notification is among the
    // unread.
    dispatch(notificationActions.notificationActionRequest(item.id, request, item.is_new ? 'unread' : 'read'));
    setIsPressed(true);
  };
  // Uses `isPressed` and not `isRunning`, or both buttons would spin.
  return <AppButton {...look} loading={isPressed} onPress={press} />;
};

/** Accept and Reject, or how the request ended. */
export const CarriedRequest = ({ item, indent }: { item: NotificationRecord; indent: number }) => {
  const { global, colors, t } = useLook({});
  const { status, accept, reject } = item.rest_actions ?? {};
  const button = { item, style: styles.button, labelStyle: styles.label };
  // Any other status is shown in the plain style of small print.
  const outcomes = new Map([
    ['Accepted', global.notificationStatusAccepted],
    ['Rejected', global.notificationStatusRejected],
  ]);
  // A notification without `rest_actions`, or without a status in them, shows nothing here.
  if (!status) return null;

  return (
    <View style={[styles.row, { marginStart: indent }]}>
      {status === 'Pending' ? (
        <>
          <NotificationActionButton
            {...button}
            request={accept}
            label={t('notifications:acceptLabel').toUpperCase()}
            spinnerColor={colors.primaryButtonColor}
          />
          <NotificationActionButton
            {...button}
            isSecondary
            request={reject}
            label={t('notifications:rejectLabel').toUpperCase()}
            spinnerColor={colors.secondaryButtonColor}
          />
        </>
      ) : (
        <Text style={outcomes.get(status) ?? global.itemMeta}>{status}</Text>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10, paddingEnd: 20, paddingBottom: 14 },
  button: { flex: 1, maxWidth: 160, paddingHorizontal: 0 },
  label: { fontSize: 14 },
});
